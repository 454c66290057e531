import { type CSSProperties, useState } from 'react'
import { useApp, useIsHidden, useScreenLook, useShopper } from '../../app-context'
import { choiceOf, listOr, numberOf, recordOr, textOf } from '../../look/saved-values'
import { Button } from '../../parts/button'
import { Icon } from '../../parts/icon'
import { Sheet } from '../../parts/sheet'
import { PageBlocks, Slot } from '../../parts/slot'
import type { Place } from '../../places'
import css from './profile-page.module.css'

const TILE_RADII = { rounded: undefined, square: 2, pill: 99 }
const ICON_SHAPES = { circle: '50%', rounded: '12px', square: '0', none: undefined }

export function ProfilePage() {
  const { facts, go, notify, shopper, texts } = useApp()
  const { account } = useShopper()
  const isHidden = useIsHidden()
  const [isLeaving, setLeaving] = useState(false)
  return (
    <div className={css.page}>
      <Slot name="top" />
      {account ? (
        <header className={css.hello}>
          <i>{account.firstName.charAt(0).toUpperCase()}</i>
          <span>
            <h2 className="type-heading">{account.firstName}</h2>
            {account.email}
          </span>
        </header>
      ) : (
        <section className={css.guest}>
          <h2 className="type-heading">{texts('auth.welcomeBack')}</h2>
          <p>{texts('auth.loginPrompt')}</p>
          <div>
            <Button onClick={() => go({ page: 'login' })}>{texts('auth.login')}</Button>
            <Button kind="secondary" onClick={() => go({ page: 'register' })}>
              {texts('auth.register')}
            </Button>
          </div>
        </section>
      )}
      {!isHidden('quickActions') && <ShortcutTiles />}
      <Slot name="aboveMenu" />
      <ul className={css.menu}>
        {!isHidden('aboutCompany') && (
          <MenuRow
            icon="storefront-outline"
            label={texts('account.about', { store: facts.storeName })}
            route={{ page: 'aboutCompany' }}
          />
        )}
        {account && (
          <>
            <li>
              <button type="button" onClick={shopper.signOut}>
                <Icon name="log-out-outline" size={21} />
                {texts('auth.logout')}
              </button>
            </li>
            <li>
              <button type="button" className={css.danger} onClick={() => setLeaving(true)}>
                <Icon name="trash-outline" size={21} />
                {texts('profile.deleteAccount')}
              </button>
            </li>
          </>
        )}
      </ul>
      <PageBlocks />
      <Slot name="bottom" />
      {!isHidden('appVersion') && (
        <p className={css.version}>
          {facts.storeName} · {texts('profile.versionCurrent', { version: facts.appVersion })}
        </p>
      )}
      {isLeaving && (
        <Sheet title={texts('alerts.deleteAccount')} onClose={() => setLeaving(false)}>
          <p className={css.leaving}>{texts('alerts.deleteAccountMsg')}</p>
          <Button
            onClick={() => {
              shopper.forget()
              setLeaving(false)
              notify(texts('alerts.accountDeleted'))
            }}
          >
            {texts('alerts.deleteAccountConfirm')}
          </Button>
          <Button kind="plain" onClick={() => setLeaving(false)}>
            {texts('common.cancel')}
          </Button>
        </Sheet>
      )}
    </div>
  )
}

/** Shortcut tiles on the Profile page, for example to the shopper's orders and wishlist. */
function ShortcutTiles() {
  const { go, texts } = useApp()
  const isHidden = useIsHidden()
  const look = recordOr(useScreenLook().tiles)
  const order = listOr(look.order).map(textOf)
  const tiles: { id: string; element: string; icon: string; label: string; route: Place }[] = [
    {
      id: 'orders',
      element: 'quickOrders',
      icon: 'receipt-outline',
      label: texts('orders.title'),
      route: { page: 'orders' },
    },
    {
      id: 'wishlist',
      element: 'quickWishlist',
      icon: 'heart-outline',
      label: texts('designer.title.myWishlist'),
      route: { page: 'wishlist' },
    },
    {
      id: 'contact',
      element: 'quickContact',
      icon: 'chatbubbles-outline',
      label: texts('profile.contactUs'),
      route: { page: 'contactUs' },
    },
    {
      id: 'reviews',
      element: 'quickReviews',
      icon: 'star-outline',
      label: texts('profile.myReviews'),
      route: { page: 'orders' },
    },
  ]
  const getPosition = ({ id }: { id: string }) => (order.includes(id) ? order.indexOf(id) : order.length)
  const shown = tiles
    .filter(({ id, element }) => !listOr(look.hidden).includes(id) && !isHidden(element))
    .sort((a, b) => getPosition(a) - getPosition(b))
  const style = { '--columns': numberOf(look.columns) ?? 2 } as CSSProperties
  const shape = choiceOf(look.shape, ['square', 'pill']) ?? 'rounded'
  const iconSize = numberOf(look.iconSize) ?? 21
  const iconShape = choiceOf(look.iconShape, ['circle', 'rounded', 'square', 'none']) ?? 'circle'
  return (
    <div className={css.tiles} style={style} data-layout={look.layout === 'row' ? 'row' : 'stacked'}>
      {shown.map(({ id, icon, label, route }) => (
        <button
          key={id}
          type="button"
          data-shape={shape}
          style={{ borderRadius: TILE_RADII[shape] }}
          onClick={() => go(route)}
        >
          <span data-plain={iconShape === 'none' || undefined} style={{ borderRadius: ICON_SHAPES[iconShape] }}>
            <Icon name={icon} size={iconSize} />
          </span>
          {label}
        </button>
      ))}
    </div>
  )
}

function MenuRow({ icon, label, route }: { icon: string; label: string; route: Place }) {
  const { go } = useApp()
  return (
    <li>
      <button type="button" onClick={() => go(route)}>
        <Icon name={icon} size={21} />
        {label}
        <Icon name="chevron-forward" size={16} />
      </button>
    </li>
  )
}

import { type CSSProperties, useState } from 'react'
import { useApp, useIsElementHidden, useScreenLook, useShopperState } from '../../app-context'
import type { AppRoute } from '../../app-routes'
import { listOrEmpty, parseChoice, parseNumber, parseText, recordOrEmpty } from '../../look/saved-values'
import { Button } from '../../parts/button'
import { Icon } from '../../parts/icon'
import { BottomSheet } from '../../parts/sheet'
import { PageSections, SectionSlot } from '../../parts/slot'
import css from './profile-page.module.css'

const TILE_RADII = { rounded: undefined, square: 2, pill: 99 }
const ICON_SHAPES = { circle: '50%', rounded: '12px', square: '0', none: undefined }

export function ProfilePage() {
  const { facts, go, notify, shopper, texts } = useApp()
  const { account } = useShopperState()
  const isHidden = useIsElementHidden()
  const [isConfirmingDeletion, setConfirmingDeletion] = useState(false)
  return (
    <div className={css.page}>
      <SectionSlot name="top" />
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
      <SectionSlot name="aboveMenu" />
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
              <button type="button" className={css.danger} onClick={() => setConfirmingDeletion(true)}>
                <Icon name="trash-outline" size={21} />
                {texts('profile.deleteAccount')}
              </button>
            </li>
          </>
        )}
      </ul>
      <PageSections />
      <SectionSlot name="bottom" />
      {!isHidden('appVersion') && (
        <p className={css.version}>
          {facts.storeName} · {texts('profile.versionCurrent', { version: facts.appVersion })}
        </p>
      )}
      {isConfirmingDeletion && (
        <BottomSheet title={texts('alerts.deleteAccount')} onClose={() => setConfirmingDeletion(false)}>
          <p className={css.leaving}>{texts('alerts.deleteAccountMsg')}</p>
          <Button
            onClick={() => {
              shopper.forget()
              setConfirmingDeletion(false)
              notify(texts('alerts.accountDeleted'))
            }}
          >
            {texts('alerts.deleteAccountConfirm')}
          </Button>
          <Button kind="plain" onClick={() => setConfirmingDeletion(false)}>
            {texts('common.cancel')}
          </Button>
        </BottomSheet>
      )}
    </div>
  )
}

/** Shortcut tiles on the Profile page, for example to the shopper's orders and wishlist. */
function ShortcutTiles() {
  const { go, texts } = useApp()
  const isHidden = useIsElementHidden()
  const look = recordOrEmpty(useScreenLook().tiles)
  const order = listOrEmpty(look.order).map(parseText)
  const tiles: { id: string; element: string; icon: string; label: string; route: AppRoute }[] = [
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
  const visibleTiles = tiles
    .filter(({ id, element }) => !listOrEmpty(look.hidden).includes(id) && !isHidden(element))
    .sort((a, b) => getPosition(a) - getPosition(b))
  const style = { '--columns': parseNumber(look.columns) ?? 2 } as CSSProperties
  const shape = parseChoice(look.shape, ['square', 'pill']) ?? 'rounded'
  const iconSize = parseNumber(look.iconSize) ?? 21
  const iconShape = parseChoice(look.iconShape, ['circle', 'rounded', 'square', 'none']) ?? 'circle'
  return (
    <div className={css.tiles} style={style} data-layout={look.layout === 'row' ? 'row' : 'stacked'}>
      {visibleTiles.map(({ id, icon, label, route }) => (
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

function MenuRow({ icon, label, route }: { icon: string; label: string; route: AppRoute }) {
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

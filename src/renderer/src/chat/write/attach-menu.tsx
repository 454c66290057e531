import type { RefObject } from 'react'
import { message, type TranslatableMessage, t, tr } from '#i18n/translate'
import type { BrandImages } from '#shared/files'
import { Icon, type IconName, Menu } from '#window/controls'
import { createCachedQuery, useCachedQuery } from '#window/data'
import { RemoteImg } from '../../remote-image/remote-image'
import styles from './attach-menu.module.css'

interface AttachChoice {
  text: TranslatableMessage
  hint: TranslatableMessage
  icon: IconName
  accept: string
  /** Whether the file has a specific purpose, such as a logo, and is sent immediately. */
  isSentImmediately: boolean
}

const CHOICES: readonly AttachChoice[] = [
  {
    text: message('App icon'),
    hint: message('Square, 1024 × 1024, no transparency'),
    icon: 'app',
    accept: 'image/png,image/jpeg',
    isSentImmediately: true,
  },
  {
    text: message('Logo'),
    hint: message('Transparent PNG, for the top bar and sign-in'),
    icon: 'logo',
    accept: 'image/png,image/webp,image/svg+xml',
    isSentImmediately: true,
  },
  {
    text: message('Logo with name'),
    hint: message('A wide logo with your shop name'),
    icon: 'wordmark',
    accept: 'image/png,image/webp,image/svg+xml',
    isSentImmediately: true,
  },
  {
    text: message('Images'),
    hint: message('Banners, product or brand photos'),
    icon: 'image',
    accept: 'image/*',
    isSentImmediately: false,
  },
  {
    text: message('Video'),
    hint: message('A short clip for a banner or background'),
    icon: 'video',
    accept: 'video/*',
    isSentImmediately: false,
  },
  {
    text: message('Document'),
    hint: message('A brand guide, menu or price list'),
    icon: 'document',
    accept: 'application/pdf,.doc,.docx,.rtf,.odt,.pages,.txt,.md,.csv,.json',
    isSentImmediately: false,
  },
]

const BRAND_PICTURES = [
  { name: 'appIcon', caption: message('App icon'), maxEdge: 128 },
  { name: 'logo', caption: message('Logo'), maxEdge: 160 },
  { name: 'loginLogo', caption: message('Sign-in logo'), maxEdge: 160 },
] as const satisfies { name: keyof BrandImages; caption: TranslatableMessage; maxEdge: number }[]

const brandImagesQuery = createCachedQuery((storeId) => window.tessly.attachments.brand(storeId), {
  freshMs: 0,
  dropsOnError: true,
})

interface AttachMenuProps {
  anchor: RefObject<HTMLElement | null>
  /** The menu must not cover this element. */
  composer: RefObject<HTMLElement | null>
  storeId: string | null
  onClose: () => void
  /** Opens the file picker for these types and adds the files to the draft. */
  onAdd: (accept: string) => void
  /** Opens the file picker for a specific purpose, such as "Logo", and sends the chosen file. */
  onPickAndSend: (label: string, accept: string) => void
}

/** A menu of files to add to the app, with the app's current brand images at the top. */
export function AttachMenu({ anchor, composer, storeId, onClose, onAdd, onPickAndSend }: AttachMenuProps) {
  const brandImages: BrandImages = useCachedQuery(brandImagesQuery, storeId).value ?? {}
  const pictures = BRAND_PICTURES.filter(({ name }) => brandImages[name])

  function choose({ text, accept, isSentImmediately }: AttachChoice) {
    onClose()
    if (isSentImmediately) onPickAndSend(tr(text), accept)
    else onAdd(accept)
  }

  return (
    <Menu
      anchor={anchor}
      avoid={composer}
      placement={{ side: 'above', align: 'start', gap: 8 }}
      label={t('Add to your app')}
      className={styles.menu}
      onClose={onClose}
    >
      {pictures.length > 0 && (
        <>
          <h3 role="presentation">{t('In your app now')}</h3>
          <div className={styles.brand}>
            {pictures.map(({ name, caption, maxEdge }) => (
              <p key={name}>
                {/* By the ARIA rules, a menu can't contain images. */}
                <span aria-hidden="true">
                  <RemoteImg url={brandImages[name]} maxEdge={maxEdge} className={styles.picture} addsContrast />
                </span>
                {tr(caption)}
              </p>
            ))}
          </div>
        </>
      )}
      <h3 role="presentation">{t('Add to your app')}</h3>
      {CHOICES.map((choice) => (
        <button
          key={choice.text.key}
          type="button"
          role="menuitem"
          className={styles.choice}
          onClick={() => choose(choice)}
        >
          <Icon name={choice.icon} size={18} />
          <span>
            {tr(choice.text)}
            <small>{tr(choice.hint)}</small>
          </span>
        </button>
      ))}
    </Menu>
  )
}

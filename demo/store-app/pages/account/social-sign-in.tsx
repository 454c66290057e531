import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { parseChoice, parseNumber } from '../../look/saved-values'
import { Icon } from '../../parts/icon'
import css from './social-sign-in.module.css'

/** Buttons to sign in with Apple or WhatsApp. Apple only allows certain styles for its button. */
export function SocialSignIn({ look }: { look: JsonRecord }) {
  const { isDark, notify, texts } = useApp()
  const radius = parseNumber(look.radius)
  const appleStyle = parseChoice(look.apple, ['black', 'white', 'whiteOutline']) ?? (isDark ? 'white' : 'black')
  const showUnavailable = () => notify(texts('preview.thisFeatureDisabled'))
  return (
    <>
      <p className={css.or}>{texts('auth.orContinueWith')}</p>
      <div className={css.social} data-style={look.style === 'filled' ? 'filled' : 'outline'}>
        <button type="button" data-apple={appleStyle} style={{ borderRadius: radius }} onClick={showUnavailable}>
          <Icon name="logo-apple" size={19} />
          {texts('account.apple')}
        </button>
        <button type="button" style={{ borderRadius: radius }} onClick={showUnavailable}>
          <Icon name="logo-whatsapp" size={19} />
          {texts('auth.signInWhatsApp')}
        </button>
      </div>
    </>
  )
}

import { useEffect, useId, useRef, useState } from 'react'
import { t } from '#i18n/translate'
import { AskAi } from '#window/chat'
import { Button, ExternalLink, ExternalLinkArrow } from '#window/controls'
import { appConfig } from '../app-config'
import { reducedMotion } from '../appearance/reduced-motion'
import { useWindowEvent } from '../window-events'
import { ContactForm, type SupportMessage, supportMailto, useSupportMessage } from './contact-form'
import styles from './help-card.module.css'

interface HelpCardProps {
  /** The page that contains this card. */
  area: 'builds' | 'deploy'
}

/** Topics for the assistant, sent in English without translation. */
const TOPICS = {
  builds: 'Getting help with a build that failed or a step I am stuck on',
  deploy: 'Getting help with publishing my app to the stores',
}

/**
 * All ways to contact the support team. A call of `requestHelp` elsewhere on the page opens the contact form with the
 * details of a failure.
 */
export function HelpCard({ area }: HelpCardProps) {
  const card = useRef<HTMLElement>(null)
  const formId = useId()
  const [isOpen, setOpen] = useState(false)
  /** The number of help requests. Each of them scrolls to the form, even if it was already open. */
  const [requestCount, setRequestCount] = useState(0)
  const supportMessage = useSupportMessage(area)

  useWindowEvent('tsl-get-help', (request) => {
    supportMessage.startNewMessage(request)
    setOpen(true)
    setRequestCount((count) => count + 1)
  })
  useEffect(() => {
    if (requestCount > 0 && card.current) scrollToForm(card.current)
  }, [requestCount])

  return (
    <section ref={card} className={styles.card} aria-labelledby={`${formId}-title`}>
      <header className={styles.head}>
        <div>
          <p className={styles.label}>{t('Need help?')}</p>
          <h2 id={`${formId}-title`}>{t("You don't have to work it out alone")}</h2>
        </div>
        <AskAi about={TOPICS[area]} />
      </header>
      <p className={styles.text}>
        {t(
          'When a build or submission fails, we receive the logs automatically and look into it, then email you. Need us sooner, or stuck on a step? Send us a message — we reply within 24 hours.',
        )}
      </p>
      <div className={styles.ways}>
        <Button aria-expanded={isOpen} aria-controls={formId} onClick={() => setOpen(!isOpen)}>
          {isOpen ? t('Hide the message form') : t('Send us a message')}
        </Button>
        <HelpLinks supportMessage={supportMessage.fields} />
      </div>
      <div id={formId} className={styles.letter}>
        {isOpen && <ContactForm supportMessage={supportMessage} />}
      </div>
    </section>
  )
}

/** Scrolls to the contact form and focuses its first empty field. */
function scrollToForm(card: HTMLElement): void {
  card.scrollIntoView({ block: 'start', behavior: reducedMotion() ? 'auto' : 'smooth' })
  const fields = [...card.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>('input, textarea')]
  const field = fields.find(({ value }) => value === '') ?? fields.at(-1)
  field?.focus({ preventScroll: true })
  // Put the cursor after the details of the failure, where the merchant can add their own words.
  if (field instanceof HTMLTextAreaElement) {
    field.setSelectionRange(field.value.length, field.value.length)
    field.scrollTop = field.scrollHeight
  }
}

function HelpLinks({ supportMessage: { subject, message } }: { supportMessage: SupportMessage }) {
  return (
    <>
      <a href={supportMailto(subject || 'Help with my app', subject && `${subject}\n\n${message}`)}>
        {t('Email {address}', { address: appConfig.TSL_SUPPORT_EMAIL })}
        <ExternalLinkArrow />
      </a>
      <span className={styles.guides}>
        <ExternalLink href={appConfig.TSL_PLAY_VIDEO_URL}>{t('Watch: submit your app to Google Play')}</ExternalLink>
        <ExternalLink href={`${appConfig.TSL_WEB_URL}/how-it-works`}>{t('How it works, step by step')}</ExternalLink>
      </span>
    </>
  )
}

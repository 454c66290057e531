import { type ReactNode, useId, useState } from 'react'
import { joinWithDots, t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { Button, TextArea, TextField } from '#window/controls'
import type { QueryState } from '#window/data'
import { formatCount } from './formats'
import { PillRadioGroup } from './pill-radio-group'
import styles from './push-fields.module.css'
import type { CustomerGroup, PushStats } from './push-notification-data'
import type { PushMessage } from './send-push'

const MAX_TITLE_LENGTH = 60
const MAX_BODY_LENGTH = 180
const IMAGE_URL_PATTERN = /^https:\/\/\S+$/i
const LINK_PATTERN = /^https?:\/\/\S+$/i

/** Whether a push can show the image at this URL. An empty string is valid, since the image is optional. */
export const isValidImageUrl = (url: string): boolean => url.trim() === '' || IMAGE_URL_PATTERN.test(url.trim())
export const isValidLink = (url: string): boolean => url.trim() === '' || LINK_PATTERN.test(url.trim())

interface PushFieldsProps {
  store: StoreSummary
  draft: PushMessage
  onChange: (change: Partial<PushMessage>) => void
  stats: QueryState<PushStats>
  groups: QueryState<CustomerGroup[]>
}

/** The fields of a push notification: text, audience, and an optional picture and link. */
export function PushFields({ store, draft, onChange, stats, groups }: PushFieldsProps) {
  const { title, body, imageUrl, link } = draft
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <PushField label={t('Title')} count={`${title.length}/${MAX_TITLE_LENGTH}`}>
        {(id) => (
          <TextField
            id={id}
            maxLength={MAX_TITLE_LENGTH}
            placeholder={t('Weekend sale is on')}
            value={title}
            onChange={(event) => onChange({ title: event.target.value })}
          />
        )}
      </PushField>
      <PushField label={t('Message')} count={`${body.length}/${MAX_BODY_LENGTH}`}>
        {(id) => (
          <TextArea
            id={id}
            rows={3}
            maxLength={MAX_BODY_LENGTH}
            placeholder={t('20% off everything until Sunday night. Tap to shop.')}
            value={body}
            onChange={(event) => onChange({ body: event.target.value })}
          />
        )}
      </PushField>
      <Audience draft={draft} onChange={onChange} stats={stats} groups={groups} />
      <Button variant="link" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        {isOpen ? t('Fewer options') : t('Add an image or link')}
      </Button>
      {isOpen && (
        <>
          <PushField
            label={t('Image (https)')}
            problem={!isValidImageUrl(imageUrl) && t('Images must start with https://.')}
          >
            {(id) => (
              <TextField
                id={id}
                spellCheck={false}
                dir="ltr"
                placeholder={`${storeSiteUrl(store)}/sale.jpg`}
                aria-invalid={!isValidImageUrl(imageUrl)}
                value={imageUrl}
                onChange={(event) => onChange({ imageUrl: event.target.value })}
              />
            )}
          </PushField>
          <PushField
            label={t('Opens this link when tapped')}
            problem={!isValidLink(link) && t('Enter a full web address.')}
          >
            {(id) => (
              <TextField
                id={id}
                spellCheck={false}
                dir="ltr"
                placeholder={`${storeSiteUrl(store)}/sale`}
                aria-invalid={!isValidLink(link)}
                value={link}
                onChange={(event) => onChange({ link: event.target.value })}
              />
            )}
          </PushField>
        </>
      )}
    </>
  )
}

interface PushFieldProps {
  label: string
  /** A character counter, such as "12/60". */
  count?: string
  problem?: string | false
  /** Renders the form control, which must have the given id. */
  children: (id: string) => ReactNode
}

function PushField({ label, count, problem, children }: PushFieldProps) {
  const id = useId()
  return (
    <div className={styles.field}>
      <label htmlFor={id}>{label}</label>
      {count && <span className={styles.count}>{count}</span>}
      {children(id)}
      {problem && <p data-wrong="">{problem}</p>}
    </div>
  )
}

function Audience({ draft, onChange, stats, groups }: Omit<PushFieldsProps, 'store'>) {
  const deviceCount = stats.value?.deviceCount
  return (
    <div className={styles.field}>
      <span className={styles.label}>{t('Audience')}</span>
      <PillRadioGroup
        label={t('Audience')}
        options={[
          {
            id: null,
            label: joinWithDots([t('Everyone'), deviceCount === undefined ? null : formatCount(deviceCount)]),
          },
          ...(groups.value ?? []).map(({ id, name, description, customerCount }) => ({
            id,
            label: joinWithDots([name, formatCount(customerCount)]),
            hint: description,
          })),
        ]}
        value={draft.groupId}
        onChange={(groupId) => onChange({ groupId })}
      />
      {groups.kind === 'failed' && <p>{t('Customer groups could not be loaded.')}</p>}
      {groups.value?.length === 0 && <p>{t('Make customer groups on the Tessaly dashboard to target a segment.')}</p>}
    </div>
  )
}

/** Returns the store's website as an https URL, for the placeholders. */
const storeSiteUrl = ({ url }: StoreSummary) =>
  (url ?? 'https://example.com').replace(/^http:/, 'https:').replace(/\/$/, '')

import { isWholeLink } from '#shared/designer/values'
import { asText, type JsonRecord, textOr } from '#shared/records'
import { type FieldContext, LinkInput } from '../fields'
import styles from './option-control.module.css'
import { useDraft } from './use-draft'

interface TapActionProps {
  id: string
  /** As the design keeps it: `{ type: 'category', id }` or `{ type: 'url', url }`, among others. */
  value: JsonRecord
  context: FieldContext
  onChange: (value: JsonRecord | null) => void
}

/** What a tap opens. Nothing is saved before it is known where it leads. */
export function TapAction({ id: draftId, value: { type, id, url }, context, onChange }: TapActionProps) {
  // A page of the app is none of the choices here, and not nothing either.
  const saved = { linkType: textOr(type) || 'none', linkValue: asText(url ?? id) }
  const [shown, pick] = useDraft(draftId, saved)

  function change(key: string, next: string) {
    pick((now) => ({ ...now, [key]: next }))
    if (key === 'linkType' && next === 'none') onChange(null)
    if (key === 'linkValue' && next !== '' && shown.linkType !== 'url') onChange({ type: shown.linkType, id: next })
  }

  /** A link means nothing half written. */
  function leave() {
    const { linkType, linkValue } = shown
    if (linkType === 'url' && linkValue !== saved.linkValue && isWholeLink(linkValue)) {
      onChange({ type: 'url', url: linkValue })
    }
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it is the field in it that is left
    <div className={styles.tap} onBlur={leave}>
      <LinkInput
        prefix=""
        data={shown}
        context={context}
        onChange={(key, next) => change(key, asText(next(shown[key as keyof typeof shown])))}
      />
    </div>
  )
}

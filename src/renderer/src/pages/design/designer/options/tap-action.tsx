import { isOpenableLink } from '#shared/designer/values'
import { asText, type JsonRecord, textOr } from '#shared/records'
import { type FieldContext, LinkInput } from '../fields'
import styles from './option-control.module.css'
import { useDraft } from './use-draft'

interface TapActionProps {
  /** The saved tap action, such as `{ type: 'category', id }` or `{ type: 'url', url }`. */
  value: JsonRecord
  context: FieldContext
  onChange: (value: JsonRecord | null) => void
}

/** Edits what a tap opens. Nothing is saved until a target is selected. */
export function TapAction({ value: { type, id, url }, context, onChange }: TapActionProps) {
  // Keep a type that this form doesn't offer, such as a page of the app. It must not be shown as "Nothing".
  const saved = { linkType: textOr(type) || 'none', linkValue: asText(url ?? id) }
  const [shown, pick] = useDraft(saved)

  function change(key: string, next: string) {
    pick((now) => ({ ...now, [key]: next }))
    if (key === 'linkType' && next === 'none') onChange(null)
    if (key === 'linkValue' && next !== '' && shown.linkType !== 'url') onChange({ type: shown.linkType, id: next })
  }

  /** Saves a link on blur, as a half-typed link is invalid. */
  function leave() {
    const { linkType, linkValue } = shown
    if (linkType === 'url' && linkValue !== saved.linkValue && isOpenableLink(linkValue)) {
      onChange({ type: 'url', url: linkValue })
    }
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only gets the blur events of its fields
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

import { isOpenableLink } from '#shared/designer/values'
import { asText, type JsonRecord, textOr } from '#shared/records'
import { type FieldContext, LinkInput } from '../fields'
import styles from './option-control.module.css'
import { useDraft } from './use-draft'

interface TapActionProps {
  /** In the design's format: `{ type: 'category', id }` or `{ type: 'url', url }`, among others. */
  value: JsonRecord
  context: FieldContext
  onChange: (value: JsonRecord | null) => void
}

/** Picks what a tap opens. Nothing is saved before the target is known. */
export function TapAction({ value: { type, id, url }, context, onChange }: TapActionProps) {
  // The type may be one without a choice here, such as a page of the app. It must not show as "Nothing".
  const saved = { linkType: textOr(type) || 'none', linkValue: asText(url ?? id) }
  const [shown, pick] = useDraft(saved)

  function change(key: string, next: string) {
    pick((now) => ({ ...now, [key]: next }))
    if (key === 'linkType' && next === 'none') onChange(null)
    if (key === 'linkValue' && next !== '' && shown.linkType !== 'url') onChange({ type: shown.linkType, id: next })
  }

  /** Saves a link only on blur, as a half-typed one makes no sense. */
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

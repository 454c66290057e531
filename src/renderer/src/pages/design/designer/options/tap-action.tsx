import { isOpenableLink } from '#shared/designer/values'
import { type JsonRecord, stringOrEmpty, toComparableText } from '#shared/records'
import { type FieldContext, LinkInput } from '../fields'
import styles from './option-control.module.css'
import { useDraft } from './use-draft'

interface TapActionProps {
  /** The saved tap action, such as `{ type: 'category', id }` or `{ type: 'url', url }`. */
  value: JsonRecord
  context: FieldContext
  onChange: (value: JsonRecord | null) => void
}

/**
 * Selects what opens when a shopper taps an element, such as a category or a web page. Nothing is saved until a target
 * is selected.
 */
export function TapActionInput({ value: { type, id, url }, context, onChange }: TapActionProps) {
  // `LinkInput` edits these two settings. Keep a type that it doesn't offer, such as a page of the app, which must not
  // be shown as "Nothing".
  const saved = { linkType: stringOrEmpty(type) || 'none', linkValue: toComparableText(url ?? id) }
  const [draft, updateDraft] = useDraft(saved)

  /** Changes the draft. Saves a selected product or category at once, but leaves a web page to `saveWebPage`. */
  function change(key: string, next: string) {
    updateDraft((current) => ({ ...current, [key]: next }))
    const isActionRemoved = key === 'linkType' && next === 'none'
    const isItemSelected = key === 'linkValue' && next !== '' && draft.linkType !== 'url'
    if (isActionRemoved) onChange(null)
    if (isItemSelected) onChange({ type: draft.linkType, id: next })
  }

  /** Saves the link to a web page on blur, as a half-typed link is invalid. */
  function saveWebPage() {
    const { linkType, linkValue } = draft
    if (linkType === 'url' && linkValue !== saved.linkValue && isOpenableLink(linkValue)) {
      onChange({ type: 'url', url: linkValue })
    }
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only gets the blur events of its fields
    <div className={styles.tap} onBlur={saveWebPage}>
      <LinkInput
        prefix=""
        data={draft}
        context={context}
        onChange={(key, update) => change(key, toComparableText(update(draft[key as keyof typeof draft])))}
      />
    </div>
  )
}

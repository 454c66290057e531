import { useEffect, useEffectEvent } from 'react'
import { t } from '#i18n/translate'
import { createItemTitleGetter, type ListField, text } from '#shared/designer/fields'
import {
  DEFAULT_TRUST_BADGE_ICON,
  MAX_INFO_PANELS,
  MAX_PRODUCT_TEXT_LENGTHS,
  MAX_TRUST_BADGES,
} from '#shared/looks/product-page'
import { filterRecords, listOrEmpty, nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'
import { type FieldContext, Fields, ListEditor } from '../fields'
import { toComparableJson } from './feature-value'
import { MissingSettingNote } from './missing-setting-note'
import { useKeyedDraft } from './use-draft'

/** The trust badges and the text panels of the product page. */
type ListKind = 'badges' | 'panels'

const ICON_FIELD = { kind: 'icon', key: 'icon', label: 'Icon', set: 'ionicons' } as const

const LIST_FIELDS: Record<ListKind, ListField> = {
  badges: {
    kind: 'list',
    key: 'items',
    label: 'Badges',
    itemLabel: 'Badge',
    addLabel: 'Add',
    max: MAX_TRUST_BADGES,
    newItem: () => ({ icon: DEFAULT_TRUST_BADGE_ICON, text: '' }),
    titleOf: createItemTitleGetter('text'),
    fields: [text('text', 'Text', { maxLength: MAX_PRODUCT_TEXT_LENGTHS.badge }), ICON_FIELD],
  },
  panels: {
    kind: 'list',
    key: 'items',
    label: 'Text',
    itemLabel: 'Text',
    addLabel: 'Add',
    max: MAX_INFO_PANELS,
    newItem: () => ({ id: `text-${crypto.randomUUID().slice(0, 8)}`, title: '', body: '' }),
    titleOf: createItemTitleGetter('title'),
    fields: [
      text('title', 'Title', { maxLength: MAX_PRODUCT_TEXT_LENGTHS.panelTitle }),
      text('body', 'Text', { multiline: true, maxLength: MAX_PRODUCT_TEXT_LENGTHS.panelBody }),
      ICON_FIELD,
    ],
  },
}

const TYPING_PAUSE_MS = 900

interface TextListInputProps {
  id: string
  kind: ListKind
  value: unknown
  context: FieldContext
  /** Called with null if the list was emptied. */
  onChange: (items: unknown[] | null) => void
}

/**
 * Edits a list, and saves it when the merchant pauses or leaves the field. A new item is kept as a draft until its
 * texts are filled in.
 */
export function TextListInput({ kind, id, value, context, onChange }: TextListInputProps) {
  const listField = LIST_FIELDS[kind]
  const saved = listOrEmpty(value)
  const textFields = listField.fields.filter((field) => field.kind === 'text')
  const isFilled = (item: unknown, { key }: { key: string }) => nonEmptyStringOrNull(recordOrEmpty(item)[key]) !== null
  const findMissingField = (item: unknown) => textFields.find((field) => !isFilled(item, field))

  /** Whether an item is new and only partly filled in. Such an item exists only in the draft, which must keep it. */
  function isHalfWritten(item: unknown): boolean {
    const isNew = !filterRecords(saved).some((savedItem) => savedItem.id === recordOrEmpty(item).id)
    return isNew && findMissingField(item) !== undefined && textFields.some((field) => isFilled(item, field))
  }

  // If the saved list changes, the draft becomes the new list, followed by the items that are only partly filled in.
  const [draft, updateDraft] = useKeyedDraft(id, createDraft(saved), ({ items }) => {
    const halfWritten = items.filter(isHalfWritten)
    return createDraft([...saved, ...halfWritten], [...saved.map(() => true), ...halfWritten.map(() => false)])
  })
  const { items } = draft
  const missingField = items.map(findMissingField).find((field) => field !== undefined)

  function save(next = draft): void {
    const isComplete = next.items.map((item) => !findMissingField(item))
    // If a saved item is incomplete, the merchant has emptied its text, probably to rewrite it.
    if (next.isSaved.some((isItemSaved, index) => isItemSaved && !isComplete[index])) return
    const complete = next.items.filter((_, index) => isComplete[index])
    if (toComparableJson(complete) !== toComparableJson(saved)) onChange(complete.length > 0 ? complete : null)
    // Keep the incomplete items in the draft when the complete ones have been saved.
    updateDraft(() => createDraft(next.items, isComplete), createDraft(complete))
  }

  function change(update: (items: unknown) => unknown) {
    const changed = listOrEmpty(update(items))
    const next = createDraft(changed.map(withoutNoIcon), findSavedItems(draft, changed))
    updateDraft(() => next)
    // Save a removal at once: the pressed button is gone, so no blur event follows before the form is closed.
    if (changed.length < items.length) save(next)
  }

  const saveLatest = useEffectEvent(() => save())
  const itemsJson = JSON.stringify(items)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change restarts the timer
  useEffect(() => {
    const timer = setTimeout(() => saveLatest(), TYPING_PAUSE_MS)
    return () => clearTimeout(timer)
  }, [itemsJson])

  // Save on unmount, as an unmounted field sends no blur event.
  useEffect(() => () => saveLatest(), [])

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only gets the blur events of its fields
    <div onBlur={() => save()}>
      <ListEditor field={listField} data={{ items }} context={context} onChange={(_, update) => change(update)}>
        {(item) => <Fields fields={listField.fields} {...item} />}
      </ListEditor>
      {missingField && <MissingSettingNote setting={t(missingField.label)} />}
    </div>
  )
}

/** A list with its unsaved edits. `isSaved` tells for each item whether it was already saved, even if edited since. */
const createDraft = (items: unknown[], isSaved = items.map(() => true)) => ({ items, isSaved })

/** Returns `isSaved` for a changed list. */
function findSavedItems({ items, isSaved }: ReturnType<typeof createDraft>, changed: unknown[]): boolean[] {
  return changed.map((item, index) => {
    // A moved item is the same object, and an edited one is a new object at the same index.
    const previousIndex = items.indexOf(item)
    return isSaved[previousIndex < 0 ? index : previousIndex] ?? false
  })
}

/** Removes an empty `icon`, which means "No icon" in the form. In the design, the setting is missing instead. */
function withoutNoIcon(item: unknown): unknown {
  const { icon, ...others } = recordOrEmpty(item)
  return icon === '' ? others : item
}

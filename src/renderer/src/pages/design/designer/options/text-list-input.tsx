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

const ICON = { kind: 'icon', key: 'icon', label: 'Icon', set: 'ionicons' } as const

const LISTS: Record<ListKind, ListField> = {
  badges: {
    ...{ kind: 'list', key: 'items', label: 'Badges', itemLabel: 'Badge', addLabel: 'Add', max: MAX_TRUST_BADGES },
    newItem: () => ({ icon: DEFAULT_TRUST_BADGE_ICON, text: '' }),
    titleOf: createItemTitleGetter('text'),
    fields: [text('text', 'Text', { maxLength: MAX_PRODUCT_TEXT_LENGTHS.badge }), ICON],
  },
  panels: {
    ...{ kind: 'list', key: 'items', label: 'Text', itemLabel: 'Text', addLabel: 'Add', max: MAX_INFO_PANELS },
    newItem: () => ({ id: `text-${crypto.randomUUID().slice(0, 8)}`, title: '', body: '' }),
    titleOf: createItemTitleGetter('title'),
    fields: [
      text('title', 'Title', { maxLength: MAX_PRODUCT_TEXT_LENGTHS.panelTitle }),
      text('body', 'Text', { multiline: true, maxLength: MAX_PRODUCT_TEXT_LENGTHS.panelBody }),
      ICON,
    ],
  },
}

const TYPING_PAUSE_MS = 900

interface ItemListProps {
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
export function TextListInput({ kind, id, value, context, onChange }: ItemListProps) {
  const list = LISTS[kind]
  const saved = listOrEmpty(value)
  const texts = list.fields.filter((field) => field.kind === 'text')
  const isFilled = (item: unknown, { key }: { key: string }) => nonEmptyStringOrNull(recordOrEmpty(item)[key]) !== null
  const missingIn = (item: unknown) => texts.find((field) => !isFilled(item, field))
  const [draft, write] = useKeyedDraft(id, createDraft(saved), ({ items }) =>
    createDraft([...saved, ...items.filter(isHalfWritten)], saved.length),
  )
  const { items, savedCount } = draft
  const missing = items.map(missingIn).find((field) => field !== undefined)
  const serialized = JSON.stringify(items)

  /** Whether an item is new and only partly filled in. Such an item exists only in the draft, which must keep it. */
  function isHalfWritten(item: unknown): boolean {
    const isNew = !filterRecords(saved).some((savedItem) => savedItem.id === recordOrEmpty(item).id)
    return isNew && missingIn(item) !== undefined && texts.some((field) => isFilled(item, field))
  }

  function save(next = draft): void {
    const complete = next.items.filter((item) => !missingIn(item))
    // If fewer items are complete than were saved, the merchant has emptied a saved text, probably to rewrite it.
    if (complete.length < next.savedCount) return
    if (toComparableJson(complete) !== toComparableJson(saved)) onChange(complete.length > 0 ? complete : null)
    write(() => createDraft(next.items, complete.length), createDraft(complete))
  }

  function change(make: (items: unknown) => unknown) {
    const changed = listOrEmpty(make(items))
    const isRemoval = changed.length < items.length
    // New items are added at the end, so the first `savedCount` items were saved, unless the merchant has moved them.
    const isSavedRemoved = isRemoval && items.findIndex((item, index) => item !== changed[index]) < savedCount
    const next = createDraft(changed.map(withoutNoIcon), isSavedRemoved ? savedCount - 1 : savedCount)
    write(() => next)
    // Save a removal at once: the pressed button is gone, so no blur event follows before the form is closed.
    if (isRemoval) save(next)
  }

  const saveLatest = useEffectEvent(() => save())
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change restarts the timer
  useEffect(() => {
    const timer = setTimeout(() => saveLatest(), TYPING_PAUSE_MS)
    return () => clearTimeout(timer)
  }, [serialized])

  // Save on unmount, as an unmounted field sends no blur event.
  useEffect(() => () => saveLatest(), [])

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only gets the blur events of its fields
    <div onBlur={() => save()}>
      <ListEditor field={list} data={{ items }} context={context} onChange={(_, make) => change(make)}>
        {(item) => <Fields fields={list.fields} {...item} />}
      </ListEditor>
      {missing && <MissingSettingNote setting={t(missing.label)} />}
    </div>
  )
}

/** A list with its unsaved edits. `savedCount` is how many of its items were already saved, even if edited since. */
const createDraft = (items: unknown[], savedCount = items.length) => ({ items, savedCount })

/** Removes an empty `icon`, which means "No icon" in the form. In the design, the setting is missing instead. */
function withoutNoIcon(item: unknown): unknown {
  const { icon, ...others } = recordOrEmpty(item)
  return icon === '' ? others : item
}

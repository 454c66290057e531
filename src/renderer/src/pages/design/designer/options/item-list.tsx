import { useEffect, useEffectEvent } from 'react'
import { type ListField, text, titledBy } from '#shared/designer/fields'
import { BADGE_ICON, MAX_BADGES, MAX_LETTERS, MAX_PANELS } from '#shared/looks/product-page'
import { filledText, listOr, recordOr } from '#shared/records'
import { t } from '../../../../i18n/translate'
import { type FieldContext, Fields, ListEditor } from '../fields'
import { asSaved } from './feature-value'
import styles from './option-control.module.css'
import { useDraft } from './use-draft'

/** A list with words of the merchant's own in each item. */
type ListKind = 'badges' | 'panels'

const ICON = { kind: 'icon', key: 'icon', label: 'Icon', set: 'ionicons' } as const

const LISTS: Record<ListKind, ListField> = {
  badges: {
    ...{ kind: 'list', key: 'items', label: 'Badges', itemLabel: 'Badge', addLabel: 'Add', max: MAX_BADGES },
    newItem: () => ({ icon: BADGE_ICON, text: '' }),
    titleOf: titledBy('text'),
    fields: [text('text', 'Text', { maxLength: MAX_LETTERS.badge }), ICON],
  },
  panels: {
    ...{ kind: 'list', key: 'items', label: 'Text', itemLabel: 'Text', addLabel: 'Add', max: MAX_PANELS },
    newItem: () => ({ id: `text-${crypto.randomUUID().slice(0, 8)}`, title: '', body: '' }),
    titleOf: titledBy('title'),
    fields: [
      text('title', 'Title', { maxLength: MAX_LETTERS.panelTitle }),
      text('body', 'Text', { multiline: true, maxLength: MAX_LETTERS.panelBody }),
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
  /** Null for an emptied list. */
  onChange: (items: unknown[] | null) => void
}

/** Is saved once all words of it are there, and the merchant pauses or goes elsewhere. */
export function ItemList({ kind, id, value, context, onChange }: ItemListProps) {
  const list = LISTS[kind]
  const saved = listOr(value)
  const [items, write, forget] = useDraft(id, saved)
  const words = list.fields.filter((field) => field.kind === 'text')
  const missingIn = (now: unknown[]) => words.find(({ key }) => !now.every((item) => filledText(recordOr(item)[key])))
  const missing = missingIn(items)
  const written = JSON.stringify(items)

  function save(now: unknown[] = items) {
    if (asSaved(now) === asSaved(saved) || missingIn(now)) return
    onChange(now.length > 0 ? now : null)
  }

  function change(make: (items: unknown) => unknown) {
    const next = listOr(make(items)).map(withoutNoIcon)
    write(() => next)
    // The button that was pressed is gone, and so may the form be soon.
    if (next.length < items.length) save(next)
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change begins the pause anew
  useEffect(() => {
    const timer = setTimeout(save, TYPING_PAUSE_MS)
    return () => clearTimeout(timer)
  }, [written])

  // Nothing tells that a field is left which is gone.
  const leave = useEffectEvent(() => {
    if (missing) return
    save()
    forget()
  })
  useEffect(() => () => leave(), [])

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it is a field in it that is left
    <div onBlur={() => save()}>
      <ListEditor field={list} data={{ items }} context={context} onChange={(_, make) => change(make)}>
        {(item) => <Fields fields={list.fields} {...item} />}
      </ListEditor>
      {missing && (
        <p role="status" className={styles.waiting}>
          {t('Saved as soon as “{setting}” is filled in.', { setting: t(missing.label) })}
        </p>
      )}
    </div>
  )
}

/** “No icon” is an empty text in the form, and none at all in the design. */
function withoutNoIcon(item: unknown): unknown {
  const { icon, ...others } = recordOr(item)
  return icon === '' ? others : item
}

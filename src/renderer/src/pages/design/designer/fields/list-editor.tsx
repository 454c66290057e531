import { type ReactNode, useEffect, useRef, useState } from 'react'
import type { ListField } from '#shared/designer/fields'
import { getPath } from '#shared/designer/schema'
import { listOr, recordOr, textOr } from '#shared/records'
import { Button, IconButton, TextArea } from '../../../../controls'
import { t } from '../../../../i18n/translate'
import { RemoteImg } from '../../../../remote-image/remote-image'
import shared from './fields.module.css'
import type { FormProps } from './form'
import styles from './list-editor.module.css'
import { usePictureNames } from './picture-names'
import { useGroupName } from './row'
import { setPath } from './section-fields'

interface ListEditorProps extends FormProps {
  field: ListField
  /** Draws the form of the open item. */
  children: (item: FormProps) => ReactNode
}

/** The items of a list, of which one is open at a time. */
export function ListEditor({ field, data, onChange, context, children }: ListEditorProps) {
  const { disabled, storeId } = context
  const name = useGroupName()
  const items = listOr(getPath(data, field.key))
  const pictureNames = usePictureNames(items.some((item) => pictureOf(item) !== '') ? storeId : null)
  const { keys, newKey } = useItemKeys(items)
  const isGone = useRef(false)
  useEffect(() => {
    isGone.current = false
    return () => {
      isGone.current = true
    }
  }, [])
  /** The key of the open item. */
  const [open, setOpen] = useState<number | null>(null)
  const change = (make: (list: unknown[]) => unknown[]) => onChange(field.key, (list) => make(listOr(list)))

  /** `shown`: the item as it was when the change began, such as an upload. */
  function changeItem(key: number, shown: unknown, make: (item: unknown) => unknown) {
    change((list) => {
      const at = isGone.current ? placeLater(list, key, shown) : keys.indexOf(key)
      return at in list ? list.with(at, make(list[at])) : list
    })
  }

  /** The keys of a form that is gone are moved no more: another one may have changed the list since. */
  function placeLater(list: unknown[], key: number, shown: unknown): number {
    const last = keys.indexOf(key)
    if (last < 0) return last
    const same = list.findIndex((item) => JSON.stringify(item) === JSON.stringify(shown))
    return same < 0 && list.length === keys.length ? last : same
  }

  function move(from: number, to: number) {
    keys.splice(to, 0, ...keys.splice(from, 1))
    setOpen(keys[to] ?? null)
    change((list) => list.toSpliced(from, 1).toSpliced(to, 0, list[from]))
  }

  function remove(at: number) {
    keys.splice(at, 1)
    change((list) => list.toSpliced(at, 1))
  }

  function add() {
    const key = newKey()
    keys.push(key)
    setOpen(key)
    change((list) => [...list, field.newItem()])
  }

  return (
    <fieldset {...name} className={styles.list}>
      {items.map((item, index) => {
        const key = keys[index] ?? -1
        return (
          <div key={key} className={styles.item}>
            <div className={styles.itemHead}>
              <button
                type="button"
                className={shared.itemTitle}
                aria-expanded={key === open}
                onClick={() => setOpen(key === open ? null : key)}
              >
                {pictureOf(item) !== '' && (
                  <span className={shared.thumb} data-wide="">
                    <RemoteImg url={pictureOf(item)} maxEdge={96} isThumbnail />
                  </span>
                )}
                <span className={shared.itemName} dir="auto">
                  {titleOf(item, field, pictureNames) || `${t(field.itemLabel)} ${index + 1}`}
                </span>
              </button>
              <IconButton
                icon="chevron-up"
                size="small"
                label={t('Move up')}
                disabled={disabled || index === 0}
                onClick={() => move(index, index - 1)}
              />
              <IconButton
                icon="chevron-down"
                size="small"
                label={t('Move down')}
                disabled={disabled || index === items.length - 1}
                onClick={() => move(index, index + 1)}
              />
              <IconButton
                icon="close"
                size="small"
                label={t('Remove')}
                disabled={disabled}
                onClick={() => remove(index)}
              />
            </div>
            {key === open && (
              <div className={styles.itemBody}>
                {field.strings ? (
                  <TextArea
                    rows={3}
                    aria-label={t(field.itemLabel)}
                    value={textOr(item)}
                    disabled={disabled}
                    onChange={({ target }) => changeItem(key, item, () => target.value)}
                  />
                ) : (
                  children({
                    data: item,
                    context,
                    onChange: (path, make) =>
                      changeItem(key, item, (now) => setPath(now, path, make(getPath(now, path)))),
                  })
                )}
              </div>
            )}
          </div>
        )
      })}
      <Button size="small" icon="plus" disabled={disabled || items.length >= field.max} onClick={add}>
        {t(field.addLabel)}
      </Button>
    </fieldset>
  )
}

/** One key for each item, which moves with it: what belongs to an item finds it again. */
function useItemKeys(items: readonly unknown[]) {
  const { current } = useRef({ keys: [] as number[], last: 0, items })
  const newKey = () => current.last++
  const { keys } = current
  if (keys.length !== items.length) {
    // Somebody else has put an item in or taken one away: nobody goes on typing in another one.
    const texts = current.items.map((item) => JSON.stringify(item))
    const known = items.map((item) => {
      const at = texts.indexOf(JSON.stringify(item))
      if (at >= 0) texts[at] = ''
      return at >= 0 ? keys[at] : undefined
    })
    keys.splice(0, keys.length, ...known.map((key) => key ?? newKey()))
  }
  current.items = items
  return { keys, newKey }
}

const pictureOf = (item: unknown): string => textOr(recordOr(item).src)

/** Saved lists may hold anything, null among it. */
function titleOf(item: unknown, field: ListField, pictureNames: ReadonlyMap<string, string>): string {
  if (field.strings) return textOr(item)
  if (field.titleOf) return wordsOf(field.titleOf(recordOr(item)), field)
  const picture = pictureOf(item)
  return picture === '' ? '' : pictureNames.get(picture) || t('Picture')
}

/** A title that was picked from a list of choices reads as it does there. */
function wordsOf(title: string, { fields }: ListField): string {
  const choices = fields.flatMap((field) => (field.kind === 'select' ? field.options : []))
  const chosen = choices.find(({ value }) => value === title)
  return chosen ? t(chosen.label) : title
}

import { type ReactNode, useEffect, useRef, useState } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { listOrEmpty, parseNumber, recordOrEmpty } from '../../look/saved-values'
import css from './read-more.module.css'

const DEFAULT_SHORTENED_TEXTS = ['description', 'shortDescription']

/** Parses which texts are shortened, and to how many lines; null when "Read more" is turned off. */
export function parseReadMoreSetting(content: JsonRecord): { lines: number; includes: (id: string) => boolean } | null {
  const saved = recordOrEmpty(content.readMore)
  if (content.readMore !== true && saved.enabled !== true) return null
  const ids = listOrEmpty(saved.sections)
  const included = ids.length > 0 ? ids : DEFAULT_SHORTENED_TEXTS
  return { lines: parseNumber(saved.lines) ?? 4, includes: (id) => included.includes(id) }
}

/** Shows only the first lines of a long text, with a "Read more" button. */
export function ReadMore({ lines, children }: { lines: number; children: ReactNode }) {
  const { texts } = useApp()
  const text = useRef<HTMLDivElement>(null)
  const [isOpen, setOpen] = useState(false)
  const [isTruncated, setTruncated] = useState(false)
  useEffect(() => {
    const element = text.current
    if (element && !isOpen) setTruncated(element.scrollHeight > element.clientHeight + 2)
  }, [isOpen])
  return (
    <>
      <div
        ref={text}
        className={css.text}
        style={isOpen ? undefined : { maxHeight: `${lines}lh` }}
        data-cut={isTruncated && !isOpen}
      >
        {children}
      </div>
      {isTruncated && (
        <button type="button" className={css.more} aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
          {texts(isOpen ? 'product.showLess' : 'product.readMore')}
        </button>
      )}
    </>
  )
}

import { type ReactNode, useEffect, useRef, useState } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { listOr, numberOf, recordOr } from '../../look/saved-values'
import css from './read-more.module.css'

const USUAL = ['description', 'shortDescription']

/** Which texts are cut after a few lines; null leaves them whole. */
export function readMoreOf(content: JsonRecord): { lines: number; includes: (id: string) => boolean } | null {
  const saved = recordOr(content.readMore)
  if (content.readMore !== true && saved.enabled !== true) return null
  const ids = listOr(saved.sections)
  const included = ids.length > 0 ? ids : USUAL
  return { lines: numberOf(saved.lines) ?? 4, includes: (id) => included.includes(id) }
}

/** A long text that shows its first lines, and the rest when somebody wants to know more. */
export function ReadMore({ lines, children }: { lines: number; children: ReactNode }) {
  const { texts } = useApp()
  const text = useRef<HTMLDivElement>(null)
  const [isOpen, setOpen] = useState(false)
  const [isCut, setCut] = useState(false)
  useEffect(() => {
    const element = text.current
    if (element && !isOpen) setCut(element.scrollHeight > element.clientHeight + 2)
  }, [isOpen])
  return (
    <>
      <div
        ref={text}
        className={css.text}
        style={isOpen ? undefined : { maxHeight: `${lines}lh` }}
        data-cut={isCut && !isOpen}
      >
        {children}
      </div>
      {isCut && (
        <button type="button" className={css.more} aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
          {texts(isOpen ? 'product.showLess' : 'product.readMore')}
        </button>
      )}
    </>
  )
}

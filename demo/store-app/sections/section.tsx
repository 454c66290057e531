import { type CSSProperties, useEffect, useRef, useState } from 'react'
import { type JsonRecord, own } from '../../../src/shared/records'
import { Backdrop, hasBackground } from '../look/backdrop'
import { choiceOf, momentOf, numberOf, recordOf, recordsOf, textOf } from '../look/settings'
import { Guard } from '../parts/guard'
import { prefersStill } from '../parts/scroll-row'
import { Effects } from './effects'
import { frameStyle } from './frame-style'
import { SECTIONS } from './kinds'
import css from './section.module.css'
import { SectionContext } from './section-context'

/** A list of sections as a page holds it. */
export function Sections({ blocks }: { blocks: unknown }) {
  return sectionsOnShow(blocks).map((block, index) => <Section key={textOf(block.id) || index} block={block} />)
}

/** What is no section that the app knows, hidden or out of its time is left out. */
export function sectionsOnShow(blocks: unknown): JsonRecord[] {
  const now = Date.now()
  return recordsOf(blocks).filter(
    ({ type, visible, startAt, endAt }) =>
      Object.hasOwn(SECTIONS, textOf(type)) &&
      visible !== false &&
      (momentOf(startAt) ?? now) <= now &&
      (momentOf(endAt) ?? Infinity) > now,
  )
}

function Section({ block }: { block: JsonRecord }) {
  const Draw = own(SECTIONS, textOf(block.type))
  const data = recordOf(block.data)
  const style = recordOf(data.sectionStyle)
  const entrance = useEntrance(style.animation)
  if (!Draw) return null
  return (
    <Guard of={block} name={`The section ${textOf(block.id)}`}>
      <SectionContext value={data}>
        <section
          ref={entrance.ref}
          data-testid={`tsl-block-${textOf(block.id)}`}
          data-scope={Object.keys(recordOf(style.colors)).length > 0 || undefined}
          data-entrance={entrance.type}
          data-glass={choiceOf(style.glass, ['light', 'dark'])}
          className={css.section}
          style={{ ...frameStyle(style), ...entrance.style }}
        >
          {hasBackground(style.background) && <Backdrop background={style.background} />}
          <Draw data={data} id={textOf(block.id)} />
          <Effects effects={style.effects} />
        </section>
      </SectionContext>
    </Guard>
  )
}

/** A section comes in when it is first scrolled into view. */
function useEntrance(animation: unknown) {
  const ref = useRef<HTMLElement>(null)
  const { type, durationMs, delayMs } = recordOf(animation)
  const chosen = choiceOf(type, ['fade', 'slide-up', 'slide-left', 'zoom'])
  const [arrived, setArrived] = useState(false)
  useEffect(() => {
    if (!chosen || !ref.current || prefersStill()) return
    const watcher = new IntersectionObserver((entries) => entries.some((one) => one.isIntersecting) && setArrived(true))
    watcher.observe(ref.current)
    return () => watcher.disconnect()
  }, [chosen])
  const style: CSSProperties = chosen
    ? {
        animationDuration: `${numberOf(durationMs, 100, 1500) ?? 500}ms`,
        animationDelay: `${numberOf(delayMs, 0, 1500) ?? 0}ms`,
        animationPlayState: arrived ? 'running' : 'paused',
      }
    : {}
  return { ref, type: chosen && !prefersStill() ? chosen : undefined, style }
}

import { type CSSProperties, type RefObject, useEffect, useRef, useState } from 'react'
import { SECTION_EFFECT_RULES } from '#shared/looks/section-effects'
import type { JsonRecord } from '#shared/records'
import { parseChoice, parseNumberByRule, parseText } from '../look/saved-values'
import { parseEffectColors, seconds } from './effect-settings'
import css from './effects.module.css'

/** SVG paths of the corner ornaments, drawn for the top left corner in a 38 × 38 view box. */
const CORNER_PATHS: Record<string, string> = {
  ornate:
    'M2 36V16C2 8 8 2 16 2h20M6 30c0-9 1-14 6-18s9-6 18-6M12 12c6-1 9 2 9 6s-5 6-7 3 1-5 3-4M4 24c4 0 6 2 6 5M24 4c0 4 2 6 5 6',
  deco: 'M1 37V1h36M6 32V6h26M11 26V11h15M11 11l7 7M1 20h5M20 1v5',
}

/** A decorative frame around a section, such as string lights or corner ornaments. */
export function SectionFrame({ frame }: { frame: JsonRecord }) {
  const style = parseText(frame.style)
  const colors = parseEffectColors(frame, ['#d4a017', '#f4d58a'])
  const cornerPath = CORNER_PATHS[style]
  const variables = {
    '--light': colors[0],
    '--tail': colors[1] ?? colors[0],
    '--time': seconds(frame.durationMs, 3_000),
    inset: parseNumberByRule(frame.inset, SECTION_EFFECT_RULES.frame.inset) ?? 5,
  } as CSSProperties
  return (
    <span
      className={css.frame}
      data-style={style}
      data-motion={parseChoice(frame.motion, SECTION_EFFECT_RULES.frame.motion.values) ?? 'glow'}
      data-glow={frame.glow !== false || undefined}
      style={variables}
    >
      {style === 'lights' ? (
        <StringLights
          colors={colors}
          spacing={parseNumberByRule(frame.spacing, SECTION_EFFECT_RULES.frame.spacing) ?? 22}
        />
      ) : (
        <i className={css.line} />
      )}
      {style === 'mughal' && <Arch />}
      {cornerPath &&
        [0, 1, 2, 3].map((index) => (
          <svg key={index} className={css.corner} viewBox="0 0 38 38" aria-hidden="true">
            <path d={cornerPath} fill="none" stroke="currentColor" strokeWidth="1.6" strokeLinecap="round" />
          </svg>
        ))}
    </span>
  )
}

/** A pointed arch with a dotted line below it. */
const Arch = () => (
  <svg className={css.arch} viewBox="0 0 200 36" preserveAspectRatio="none" aria-hidden="true">
    <path
      d="M0.7 36V24C22 24 30 16 52 15C78 14 90 10 100 1C110 10 122 14 148 15C170 16 178 24 199.3 24V36"
      fill="none"
      stroke="currentColor"
      strokeWidth="1.6"
      vectorEffect="non-scaling-stroke"
    />
    <path
      d="M6 33C26 31 34 23 54 21C80 19 91 16 100 8C109 16 120 19 146 21C166 23 174 31 194 33"
      fill="none"
      stroke="var(--tail)"
      strokeWidth="3"
      strokeDasharray="1 7"
      strokeLinecap="round"
      vectorEffect="non-scaling-stroke"
    />
  </svg>
)

/** Light bulbs, evenly spaced along all four sides. */
function StringLights({ colors, spacing }: { colors: string[]; spacing: number }) {
  const box = useRef<HTMLSpanElement>(null)
  const { width, height } = useElementSize(box)
  const horizontalCount = Math.max(Math.round(width / spacing), 1)
  const verticalCount = Math.max(Math.round(height / spacing), 1)
  const getOffsets = (count: number) => Array.from({ length: count }, (_, index) => (index / count) * 100)
  const positions = [
    ...getOffsets(horizontalCount).map((x) => ({ left: `${x}%`, top: '0%' })),
    ...getOffsets(verticalCount).map((y) => ({ left: '100%', top: `${y}%` })),
    ...getOffsets(horizontalCount).map((x) => ({ left: `${100 - x}%`, top: '100%' })),
    ...getOffsets(verticalCount).map((y) => ({ left: '0%', top: `${100 - y}%` })),
  ]
  return (
    <span ref={box} className={css.bulbs}>
      {width > 0 &&
        positions.map((position, index) => (
          <i
            key={index}
            className={css.bulb}
            style={{ ...position, color: colors[index % colors.length], animationDelay: `${-(index % 6) * 0.5}s` }}
          />
        ))}
    </span>
  )
}

function useElementSize(box: RefObject<HTMLElement | null>) {
  const [size, setSize] = useState({ width: 0, height: 0 })
  useEffect(() => {
    const element = box.current
    if (!element) return
    const observer = new ResizeObserver(() => setSize({ width: element.offsetWidth, height: element.offsetHeight }))
    observer.observe(element)
    return () => observer.disconnect()
  }, [box])
  return size
}

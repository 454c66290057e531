import type { CSSProperties } from 'react'
import { choiceOf, numberOf, recordOr } from '../look/saved-values'
import css from './animated-text.module.css'

const STYLES = ['fade', 'slide-up', 'typewriter', 'shimmer', 'pulse'] as const

/** Words that come in the way a design asks for; plain words without one. */
export function AnimatedText({ text, animation }: { text: string; animation: unknown }) {
  const { style, durationMs, delayMs } = recordOr(typeof animation === 'string' ? { style: animation } : animation)
  const chosen = choiceOf(style, STYLES)
  if (!chosen) return text
  const duration = numberOf(durationMs, 100, 2000)
  const timing = {
    animationDuration: duration && `${duration}ms`,
    animationDelay: `${numberOf(delayMs, 0, 2000) ?? 0}ms`,
    '--letters': text.length,
  } as CSSProperties
  return (
    <span className={css.text} data-style={chosen} style={timing}>
      {text}
    </span>
  )
}

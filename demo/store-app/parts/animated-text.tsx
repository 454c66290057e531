import type { CSSProperties } from 'react'
import { TEXT_ANIMATION, TEXT_ANIMATIONS } from '#shared/looks/text'
import { choiceOf, recordOr, sizeOf } from '../look/saved-values'
import css from './animated-text.module.css'

/** Renders text with the animation chosen in the design; plain text if there is none. */
export function AnimatedText({ text, animation }: { text: string; animation: unknown }) {
  const { style, durationMs, delayMs } = recordOr(typeof animation === 'string' ? { style: animation } : animation)
  const chosen = choiceOf(style, TEXT_ANIMATIONS)
  if (!chosen) return text
  const duration = sizeOf(durationMs, TEXT_ANIMATION.durationMs)
  const timing = {
    animationDuration: duration && `${duration}ms`,
    animationDelay: `${sizeOf(delayMs, TEXT_ANIMATION.delayMs) ?? 0}ms`,
    '--letters': text.length,
  } as CSSProperties
  return (
    <span className={css.text} data-style={chosen} style={timing}>
      {text}
    </span>
  )
}

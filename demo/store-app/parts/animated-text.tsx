import type { CSSProperties } from 'react'
import { TEXT_ANIMATION_FIELD_RULES, TEXT_ANIMATIONS } from '#shared/looks/text'
import { parseChoice, parseNumberByRule, recordOrEmpty } from '../look/saved-values'
import css from './animated-text.module.css'

/** Renders text with the animation chosen in the design; plain text if there is none. */
export function AnimatedText({ text, animation }: { text: string; animation: unknown }) {
  const { style, durationMs, delayMs } = recordOrEmpty(typeof animation === 'string' ? { style: animation } : animation)
  const animationStyle = parseChoice(style, TEXT_ANIMATIONS)
  if (!animationStyle) return text
  const duration = parseNumberByRule(durationMs, TEXT_ANIMATION_FIELD_RULES.durationMs)
  const timing = {
    animationDuration: duration && `${duration}ms`,
    animationDelay: `${parseNumberByRule(delayMs, TEXT_ANIMATION_FIELD_RULES.delayMs) ?? 0}ms`,
    '--letters': text.length,
  } as CSSProperties
  return (
    <span className={css.text} data-style={animationStyle} style={timing}>
      {text}
    </span>
  )
}

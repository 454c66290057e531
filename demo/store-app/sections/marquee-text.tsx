import type { CSSProperties } from 'react'
import { lookUpByName, parseChoice, parseColorString, parseNumber, parseText } from '../look/saved-values'
import { useSurfaceStyle } from '../look/use-surface'
import { Icon } from '../parts/icon'
import css from './marquee-text.module.css'
import type { SectionProps } from './section-context'

const SPEEDS: Record<string, number> = { slow: 30, medium: 55, fast: 95 }
const LETTER_WIDTH_PX = 8.2

/** Text that scrolls by endlessly. It doesn't move when the phone is set to reduced motion. */
export function MarqueeText({ data }: SectionProps) {
  const getSurfaceStyle = useSurfaceStyle()
  const text = parseText(data.text)
  if (!text) return null
  const pxPerSecond = parseNumber(data.speed, 10, 300) ?? lookUpByName(SPEEDS, data.speed) ?? 55
  const placement = parseChoice(data.iconPlacement, ['both', 'left', 'right', 'none']) ?? 'both'
  const renderIcon = (side: 'left' | 'right', name: unknown) =>
    (placement === 'both' || placement === side) && parseText(name) ? (
      <Icon set="lucide" name={parseText(name)} size={16} color={parseColorString(data.iconColor)} />
    ) : null
  const width = text.length * LETTER_WIDTH_PX + 64
  // Repeats a short text, so that the strip is never empty.
  const copyCount = Math.max(1, Math.ceil(480 / width))
  return (
    <div className={css.strip} dir="auto" style={getSurfaceStyle(data.backgroundColor, data.textColor)}>
      <div className={css.track} style={{ '--turn': `${(width * copyCount) / pxPerSecond}s` } as CSSProperties}>
        {Array.from({ length: copyCount * 2 }, (_, index) => (
          <span key={index} aria-hidden={index > 0 || undefined}>
            {renderIcon('left', data.iconLeft)}
            {text}
            {renderIcon('right', data.iconRight)}
          </span>
        ))}
      </div>
    </div>
  )
}

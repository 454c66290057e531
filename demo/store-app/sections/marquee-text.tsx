import type { CSSProperties } from 'react'
import { lookUpByName, parseChoice, parseColorString, parseNumber, parseText } from '../look/saved-values'
import { useSurfaceStyle } from '../look/use-surface'
import { Icon } from '../parts/icon'
import css from './marquee-text.module.css'
import type { SectionProps } from './section-context'

const SPEEDS: Record<string, number> = { slow: 30, medium: 55, fast: 95 }
const LETTER_WIDTH_PX = 8.2
/** Estimated width of the icons and the gap after the text. */
const TEXT_MARGIN_PX = 64
/** Wider than any phone. */
const MIN_TRACK_WIDTH_PX = 480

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
  const textWidth = text.length * LETTER_WIDTH_PX + TEXT_MARGIN_PX
  // Repeats a short text, so that the strip is never empty.
  const copyCount = Math.max(1, Math.ceil(MIN_TRACK_WIDTH_PX / textWidth))
  const secondsPerTurn = (textWidth * copyCount) / pxPerSecond
  return (
    <div className={css.strip} dir="auto" style={getSurfaceStyle(data.backgroundColor, data.textColor)}>
      <div className={css.track} style={{ '--turn': `${secondsPerTurn}s` } as CSSProperties}>
        {/* The second half replaces the first when the animation starts again. */}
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

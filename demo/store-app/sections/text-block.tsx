import {
  listOrEmpty,
  parseChoice,
  parseColorString,
  parseFontWeight,
  parseNumber,
  parseText,
} from '../look/saved-values'
import { toRem } from '../look/typography'
import { useSurfaceStyle } from '../look/use-surface'
import { AnimatedText } from '../parts/animated-text'
import type { SectionProps } from './section-context'

export function TextBlock({ data }: SectionProps) {
  const getSurfaceStyle = useSurfaceStyle()
  const paragraphs = listOrEmpty(data.paragraphs).map(parseText).filter(Boolean)
  const heading = parseText(data.heading)
  if (!heading && paragraphs.length === 0) return null
  const margin = parseNumber(data.marginHorizontal, 0, 64) ?? 0
  return (
    <div
      style={{
        margin: `0 ${margin}px`,
        padding: `${parseNumber(data.paddingVertical, 0, 64) ?? 16}px ${parseNumber(data.paddingHorizontal, 0, 64) ?? 16}px`,
        borderRadius: parseNumber(data.borderRadius, 0, 40),
        ...getSurfaceStyle(data.backgroundColor),
        textAlign: parseChoice(data.align, ['left', 'center', 'right']),
      }}
    >
      {heading && (
        <h2
          className="type-heading"
          style={{
            color: parseColorString(data.headingColor),
            fontSize: toRem(parseNumber(data.headingFontSize, 12, 40) ?? 20),
            fontWeight: parseFontWeight(data.headingFontWeight),
            lineHeight: 1.25,
          }}
        >
          <AnimatedText text={heading} animation={data.textAnimation} />
        </h2>
      )}
      {paragraphs.map((paragraph, index) => (
        <p
          key={index}
          style={{
            marginTop: index > 0 || heading ? (parseNumber(data.paragraphSpacing, 0, 40) ?? 10) : 0,
            color: parseColorString(data.textColor) ?? 'var(--body-color, var(--muted))',
            fontSize: toRem(parseNumber(data.bodyFontSize, 10, 24) ?? 14),
            lineHeight: parseNumber(data.lineHeight, 1, 2.5) ?? 1.55,
            whiteSpace: 'pre-line',
          }}
        >
          {paragraph}
        </p>
      ))}
    </div>
  )
}

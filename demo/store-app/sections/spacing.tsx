import { parseChoice, parseColorString, parseNumber } from '../look/saved-values'
import type { SectionProps } from './section-context'

export const Spacer = ({ data }: SectionProps) => <div style={{ height: parseNumber(data.height, 0, 200) ?? 20 }} />

/** New dividers are saved with this colour. It counts as not set, so that the app's border colour applies. */
const DEFAULT_LINE_COLOR = '#e5e7eb'

export function Divider({ data }: SectionProps) {
  const above = parseNumber(data.marginTop, 0, 64) ?? 16
  const below = parseNumber(data.marginBottom, 0, 64) ?? 16
  const thickness = parseNumber(data.thickness, 0, 10) ?? 1
  const lineStyle = parseChoice(data.style, ['solid', 'dashed', 'dotted']) ?? 'solid'
  const color = data.color === DEFAULT_LINE_COLOR ? undefined : parseColorString(data.color)
  return (
    <div style={{ padding: `${above}px ${parseNumber(data.inset, 0, 120) ?? 0}px ${below}px` }}>
      <div style={{ borderTop: `${thickness}px ${lineStyle} ${color ?? 'var(--border)'}` }} />
    </div>
  )
}

import { type CSSProperties, type ReactNode, useState } from 'react'
import type { JsonRecord } from '#shared/records'
import { ensureReadableColor, readableOn } from '../../look/palette'
import { parseChoice, parseColorString, parseNumber, recordOrEmpty } from '../../look/saved-values'
import { toRem } from '../../look/typography'
import { useSurfaceStyle } from '../../look/use-surface'
import { Icon } from '../../parts/icon'
import css from './content.module.css'

interface ContentPart {
  id: string
  title: string
  icon: string
  body: ReactNode
}

interface ContentProps {
  parts: ContentPart[]
  look: JsonRecord
  titleStyle: CSSProperties
  /** The page's background colour, if the design sets one. */
  surfaceColor?: string
}

/** Details of a product in tabs or in an accordion, such as its description and reviews. */
export const Content = (props: ContentProps) =>
  props.look.mode === 'tabs' ? <ContentTabs {...props} /> : <Accordion {...props} />

function ContentTabs({ parts, look, surfaceColor }: ContentProps) {
  const [selectedId, setSelectedId] = useState(parts[0]?.id)
  const tabs = recordOrEmpty(look.tabs)
  const selectedPart = parts.find(({ id }) => id === selectedId) ?? parts[0]
  const activeColor = parseColorString(tabs.activeColor)
  const isFilled = tabs.style === 'pills'
  const style = {
    '--active': isFilled ? activeColor : adaptTextColor(activeColor, surfaceColor),
    '--on-active': isFilled && activeColor ? readableOn(activeColor) : undefined,
    '--rest': adaptTextColor(parseColorString(tabs.color), surfaceColor),
  } as CSSProperties
  return (
    <div className={css.content}>
      <div
        className={css.tabs}
        role="tablist"
        data-style={parseChoice(tabs.style, ['pills', 'boxed']) ?? 'underline'}
        style={style}
      >
        {parts.map(({ id, title }) => (
          <button
            key={id}
            type="button"
            role="tab"
            aria-selected={id === selectedPart?.id}
            onClick={() => setSelectedId(id)}
          >
            {title}
          </button>
        ))}
      </div>
      <div key={selectedPart?.id} className={css.tab}>
        {selectedPart?.body}
      </div>
    </div>
  )
}

const ACCORDION_ICONS = { chevron: 'chevron-down', plus: 'add', caret: 'caret-down' }

/** Whether a part is open at first. The setting is a list of ids, "all" or "none"; by default, the first is open. */
function isOpenByDefault(setting: unknown, id: string, index: number): boolean {
  if (Array.isArray(setting)) return setting.includes(id)
  if (setting === 'all') return true
  return setting !== 'none' && index === 0
}

function Accordion({ parts, look, titleStyle, surfaceColor }: ContentProps) {
  const getSurfaceStyle = useSurfaceStyle()
  const accordion = recordOrEmpty(look.accordion)
  const background = parseColorString(accordion.background)
  const toggleIcon = parseChoice(accordion.icon, ['chevron', 'plus', 'caret']) ?? 'chevron'
  const dividerColor = accordion.divider === false ? 'transparent' : parseColorString(accordion.dividerColor)
  const headingStyle = {
    ...titleStyle,
    fontSize: toRem(parseNumber(accordion.headerSize) ?? 15),
    color: adaptTextColor(parseColorString(accordion.headerColor) ?? titleStyle.color, background ?? surfaceColor),
  }
  return (
    <div className={css.content}>
      {parts.map(({ id, title, icon, body }, index) => (
        <details
          key={id}
          open={isOpenByDefault(accordion.openByDefault, id, index)}
          name={accordion.single === true ? 'content' : undefined}
          className={css.fold}
          data-sign={toggleIcon}
          data-first={accordion.iconPosition === 'left' || undefined}
          style={{ ...getSurfaceStyle(background), borderColor: dividerColor }}
        >
          <summary className="type-heading" style={headingStyle}>
            {accordion.sectionIcons === true && <Icon name={icon} size={19} />}
            <span>{title}</span>
            <Icon name={ACCORDION_ICONS[toggleIcon]} size={toggleIcon === 'caret' ? 14 : 18} />
          </summary>
          <div className={css.folded}>{body}</div>
        </details>
      ))}
    </div>
  )
}

/** Returns the chosen text colour, adjusted if it is unreadable on the background. */
const adaptTextColor = (color: string | undefined, surfaceColor: string | undefined) =>
  color && ensureReadableColor(color, surfaceColor)

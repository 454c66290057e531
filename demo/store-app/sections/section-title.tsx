import type { CSSProperties, RefObject } from 'react'
import { useApp } from '../app-context'
import { parseColorString, parseText, recordOrEmpty } from '../look/saved-values'
import { createTextStyle } from '../look/typography'
import { AnimatedText } from '../parts/animated-text'
import { Icon } from '../parts/icon'
import type { ScrollRowControls } from '../parts/scroll-row'
import { useSectionData } from './section-context'
import css from './section-title.module.css'

interface SectionTitleProps {
  text: unknown
  style?: CSSProperties
  /** A link beside the title, such as "See all". */
  more?: { label: string; open: () => void }
  /** The controls of the row below the title. If set, arrow buttons beside the title scroll the row. */
  rowControls?: RefObject<ScrollRowControls | null>
}

/** The heading of a section, with the text style and the animation chosen for the section or the whole app. */
export function SectionTitle({ text, style, more, rowControls }: SectionTitleProps) {
  const { design, texts } = useApp()
  const section = useSectionData()
  const titleStyle = recordOrEmpty(recordOrEmpty(section.sectionStyle).titleStyle)
  const sectionAnimation = titleStyle.animation ?? section.textAnimation
  const title = parseText(text)
  if (!title && !more) return null
  return (
    <header className={css.title}>
      <h2 className="type-heading" style={{ ...style, ...createTextStyle(titleStyle) }}>
        <AnimatedText text={title} animation={sectionAnimation ?? design.textAnimation} />
      </h2>
      {more && (
        <button type="button" className={css.more} onClick={more.open} aria-label={`${more.label}: ${title}`}>
          {more.label}
          <Icon name="chevron-forward" size={14} />
        </button>
      )}
      {rowControls && (
        <span className={css.arrows} style={{ color: parseColorString(section.arrowColor) }}>
          <button type="button" aria-label={texts('row.earlier')} onClick={() => rowControls.current?.turn(-1)}>
            <Icon name="chevron-back" size={16} />
          </button>
          <button type="button" aria-label={texts('row.more')} onClick={() => rowControls.current?.turn(1)}>
            <Icon name="chevron-forward" size={16} />
          </button>
        </span>
      )}
    </header>
  )
}

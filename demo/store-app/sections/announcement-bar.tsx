import { useState } from 'react'
import { choiceOf, numberOf, textOf } from '../look/saved-values'
import { rem } from '../look/typography'
import { useSurface } from '../look/use-surface'
import { Icon } from '../parts/icon'
import css from './announcement-bar.module.css'
import type { SectionProps } from './section-context'

const JUSTIFY = { left: 'flex-start', center: 'center', right: 'flex-end' }

export function AnnouncementBar({ data }: SectionProps) {
  const surface = useSurface()
  const [closed, setClosed] = useState<string | null>(null)
  const text = textOf(data.text)
  if (!text || closed === text) return null
  return (
    <div
      className={css.bar}
      style={{
        ...surface(data.backgroundColor, data.textColor),
        fontSize: rem(numberOf(data.fontSize, 10, 24)),
        justifyContent: JUSTIFY[choiceOf(data.align, ['left', 'center', 'right']) ?? 'center'],
      }}
    >
      {textOf(data.icon) && <Icon name={textOf(data.icon)} size={17} />}
      <span>{text}</span>
      {data.closable === true && (
        <button type="button" aria-label="Close" onClick={() => setClosed(text)}>
          <Icon name="close" size={16} />
        </button>
      )}
    </div>
  )
}

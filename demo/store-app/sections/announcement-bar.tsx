import { useState } from 'react'
import { keptReadable } from '../look/palette'
import { choiceOf, colorOf, numberOf, textOf } from '../look/settings'
import { rem } from '../look/typography'
import { Icon } from '../parts/icon'
import css from './announcement-bar.module.css'
import type { SectionProps } from './section-context'

const JUSTIFY = { left: 'flex-start', center: 'center', right: 'flex-end' }

export function AnnouncementBar({ data }: SectionProps) {
  const [closed, setClosed] = useState<string | null>(null)
  const text = textOf(data.text)
  if (!text || closed === text) return null
  const background = colorOf(data.backgroundColor)
  const words = colorOf(data.textColor)
  return (
    <div
      className={css.bar}
      style={{
        backgroundColor: background,
        color: background ? keptReadable(words, background) : words,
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

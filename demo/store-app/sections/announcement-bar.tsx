import { useApp } from '../app-context'
import { choiceOf, numberOf, textOf } from '../look/saved-values'
import { rem } from '../look/typography'
import { useSurface } from '../look/use-surface'
import { Icon } from '../parts/icon'
import { useClosed } from '../parts/use-closed'
import css from './announcement-bar.module.css'
import type { SectionProps } from './section-context'

const JUSTIFY_CONTENT = { left: 'flex-start', center: 'center', right: 'flex-end' }

export function AnnouncementBar({ data }: SectionProps) {
  const surface = useSurface()
  const { texts } = useApp()
  const text = textOf(data.text)
  const { isClosed, close } = useClosed(`bar ${text}`)
  if (!text || (isClosed && data.closable === true)) return null
  return (
    <div
      className={css.bar}
      style={{
        ...surface(data.backgroundColor, data.textColor),
        fontSize: rem(numberOf(data.fontSize, 10, 24)),
        justifyContent: JUSTIFY_CONTENT[choiceOf(data.align, ['left', 'center', 'right']) ?? 'center'],
      }}
    >
      {textOf(data.icon) && <Icon name={textOf(data.icon)} size={17} />}
      <span>{text}</span>
      {data.closable === true && (
        <button type="button" aria-label={texts('common.close')} onClick={close}>
          <Icon name="close" size={16} />
        </button>
      )}
    </div>
  )
}

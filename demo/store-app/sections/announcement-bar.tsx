import { useApp } from '../app-context'
import { parseChoice, parseNumber, parseText } from '../look/saved-values'
import { toRem } from '../look/typography'
import { useSurfaceStyle } from '../look/use-surface'
import { Icon } from '../parts/icon'
import { useDismissedState } from '../parts/use-closed'
import css from './announcement-bar.module.css'
import type { SectionProps } from './section-context'

const JUSTIFY_CONTENT = { left: 'flex-start', center: 'center', right: 'flex-end' }

export function AnnouncementBar({ data }: SectionProps) {
  const getSurfaceStyle = useSurfaceStyle()
  const { texts } = useApp()
  const text = parseText(data.text)
  const { isClosed, close } = useDismissedState(`bar ${text}`)
  if (!text || (isClosed && data.closable === true)) return null
  return (
    <div
      className={css.bar}
      style={{
        ...getSurfaceStyle(data.backgroundColor, data.textColor),
        fontSize: toRem(parseNumber(data.fontSize, 10, 24)),
        justifyContent: JUSTIFY_CONTENT[parseChoice(data.align, ['left', 'center', 'right']) ?? 'center'],
      }}
    >
      {parseText(data.icon) && <Icon name={parseText(data.icon)} size={17} />}
      <span>{text}</span>
      {data.closable === true && (
        <button type="button" aria-label={texts('common.close')} onClick={close}>
          <Icon name="close" size={16} />
        </button>
      )}
    </div>
  )
}

import { useApp } from '../app-context'
import { keptReadable } from '../look/palette'
import { colorOf, momentOf, numberOf, recordOr, textOf } from '../look/saved-values'
import { textStyle } from '../look/typography'
import { useSurface } from '../look/use-surface'
import { AnimatedText } from '../parts/animated-text'
import { Icon } from '../parts/icon'
import { useTimeLeft } from '../parts/use-time-left'
import css from './countdown-timer.module.css'
import { type SectionProps, useSection } from './section-context'

/** A countdown to the end of a sale, hidden from shoppers once the sale is over. */
export function CountdownTimer({ data }: SectionProps) {
  const surface = useSurface()
  const { isDraft, texts } = useApp()
  const timeLeft = useTimeLeft(momentOf(data.targetDate))
  const titleStyle = textStyle(recordOr(useSection().sectionStyle).titleStyle)
  if (timeLeft.isOver && !isDraft) return null
  const boxColor = colorOf(data.accentColor)
  const units = [
    ['blocks.countdown.days', timeLeft.days],
    ['blocks.countdown.hours', timeLeft.hours],
    ['blocks.countdown.mins', timeLeft.minutes],
    ['blocks.countdown.secs', timeLeft.seconds],
  ] as const
  return (
    <div
      className={css.timer}
      style={{
        ...surface(data.backgroundColor, data.textColor),
        borderColor: data.showBorder === false ? 'transparent' : colorOf(data.borderColor),
      }}
    >
      <h2 className="type-heading" style={titleStyle}>
        <Icon name="time-outline" size={18} />
        <AnimatedText text={textOf(data.title)} animation={data.textAnimation} />
      </h2>
      <div className={css.boxes} role="timer" aria-label={textOf(data.title)}>
        {units.map(([unit, amount]) => (
          <span key={unit}>
            <b
              style={{
                backgroundColor: boxColor,
                color: keptReadable(colorOf(data.digitColor), boxColor),
                borderRadius: numberOf(data.boxRadius, 0, 30),
                borderColor: colorOf(data.boxBorderColor) ?? 'transparent',
              }}
            >
              {String(amount).padStart(2, '0')}
            </b>
            {data.showUnits !== false && <small>{texts(unit)}</small>}
          </span>
        ))}
      </div>
    </div>
  )
}

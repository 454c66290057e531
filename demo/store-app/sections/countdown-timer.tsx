import { useApp } from '../app-context'
import { ensureReadableColor } from '../look/palette'
import { parseColorString, parseNumber, parseText, recordOrEmpty, toEpochMs } from '../look/saved-values'
import { createTextStyle } from '../look/typography'
import { useSurfaceStyle } from '../look/use-surface'
import { AnimatedText } from '../parts/animated-text'
import { Icon } from '../parts/icon'
import { useCountdown } from '../parts/use-time-left'
import css from './countdown-timer.module.css'
import { type SectionProps, useSectionData } from './section-context'

/** A countdown to the end of a sale, hidden from shoppers once the sale is over. */
export function CountdownTimer({ data }: SectionProps) {
  const getSurfaceStyle = useSurfaceStyle()
  const { isDraft, texts } = useApp()
  const timeLeft = useCountdown(toEpochMs(data.targetDate))
  const titleStyle = createTextStyle(recordOrEmpty(useSectionData().sectionStyle).titleStyle)
  if (timeLeft.isOver && !isDraft) return null
  const boxColor = parseColorString(data.accentColor)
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
        ...getSurfaceStyle(data.backgroundColor, data.textColor),
        borderColor: data.showBorder === false ? 'transparent' : parseColorString(data.borderColor),
      }}
    >
      <h2 className="type-heading" style={titleStyle}>
        <Icon name="time-outline" size={18} />
        <AnimatedText text={parseText(data.title)} animation={data.textAnimation} />
      </h2>
      <div className={css.boxes} role="timer" aria-label={parseText(data.title)}>
        {units.map(([unit, amount]) => (
          <span key={unit}>
            <b
              style={{
                backgroundColor: boxColor,
                color: ensureReadableColor(parseColorString(data.digitColor), boxColor),
                borderRadius: parseNumber(data.boxRadius, 0, 30),
                borderColor: parseColorString(data.boxBorderColor) ?? 'transparent',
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

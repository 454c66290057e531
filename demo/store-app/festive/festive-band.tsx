import type { CSSProperties, ReactNode } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../app-context'
import {
  getRecordAtPath,
  parseChoice,
  parseColorString,
  parseFontWeight,
  parseMediaUrl,
  parseNumber,
  parseText,
  recordOrEmpty,
  toEpochMs,
} from '../look/saved-values'
import { lowerCaseForSentence } from '../look/texts'
import { toRem } from '../look/typography'
import { AnimatedText } from '../parts/animated-text'
import { useCountdown } from '../parts/use-time-left'
import { FestiveArt } from './festive-art'
import css from './festive-band.module.css'
import { ConfettiBurst, FestiveParticles } from './particles'
import { getCelebrationYear, getFestiveScene } from './scene'

const COMPOSITIONS = [
  'text-left',
  'text-right',
  'center-stack',
  'center-over-art',
  'split',
  'banner-strip',
  'full-art',
  'ribbon',
] as const
const ANIMATION_SPEEDS = { slow: 1.6, normal: 1, fast: 0.6 }
const CASES = { upper: 'uppercase', lower: 'lowercase', title: 'capitalize', none: undefined } as const
const COUNTDOWN_POSITIONS = [
  'with-text',
  'top-left',
  'top-right',
  'bottom-left',
  'bottom-right',
  'bottom-center',
  'end',
] as const

/** The festive banner below the home page's top bar: headline, countdown and art. `children` is the search bar. */
export function FestiveBand({ festive, children }: { festive: JsonRecord; children: ReactNode }) {
  const { theme } = useApp()
  const { preset, tone, colors, textColor } = getFestiveScene(
    festive,
    getRecordAtPath(theme, 'theme', 'colors').background,
  )
  const layout = recordOrEmpty(festive.layout)
  const composition = getComposition(layout)
  const sceneStyle = {
    '--speed': ANIMATION_SPEEDS[parseChoice(festive.speed, ['slow', 'normal', 'fast']) ?? 'normal'],
    color: textColor,
    backgroundColor: colors[0],
    backgroundImage: `linear-gradient(180deg, ${[...colors, colors.at(-1)].join(', ')})`,
  } as CSSProperties
  return (
    <div className={css.scene} data-stays={festive.collapseOnScroll === false || undefined} style={sceneStyle}>
      <BandBackground festive={festive} />
      {children}
      <div
        className={css.band}
        data-composition={composition}
        data-tone={tone}
        style={{ height: parseNumber(layout.height, 80, 320), padding: parseNumber(layout.padding, 0, 48) }}
      >
        <FestiveParticles festive={festive} defaultKind={preset.particles} tone={tone} />
        <FestiveArt festive={festive} composition={composition} defaultArt={preset.art} />
        {festive.burst === true && <ConfettiBurst />}
        <BandTexts festive={festive} layout={layout} composition={composition} preset={preset} />
      </div>
    </div>
  )
}

/** Returns the layout of a festive band. Older designs only saved a text alignment, which determines the layout. */
function getComposition({ composition, textAlign }: JsonRecord) {
  const compositionByAlignment = { left: 'text-left', center: 'center-stack', right: 'text-right' } as const
  return (
    parseChoice(composition, COMPOSITIONS) ??
    compositionByAlignment[parseChoice(textAlign, ['center', 'right']) ?? 'left']
  )
}

interface BandTextsProps {
  festive: JsonRecord
  layout: JsonRecord
  composition: (typeof COMPOSITIONS)[number]
  preset: ReturnType<typeof getFestiveScene>['preset']
}

function BandTexts({ festive, layout, composition, preset }: BandTextsProps) {
  const countdown = recordOrEmpty(festive.countdown)
  const getTextLook = (name: string) => {
    const settings = recordOrEmpty(layout[name])
    const style: CSSProperties = {
      color: parseColorString(settings.color),
      fontSize: toRem(parseNumber(settings.size, 8, 56)),
    }
    return { isShown: settings.show !== false, style, settings }
  }
  const kicker = getTextLook('kicker')
  const title = getTextLook('title')
  const subtitle = getTextLook('subtitle')
  const countdownLook = getTextLook('countdown')
  const defaultKicker = [preset.name, getCelebrationYear(preset)].filter(Boolean).join(' ')
  const widthPercent = parseNumber(layout.textWidth, 40, 100)
  const defaultPosition = composition === 'banner-strip' ? 'end' : 'with-text'
  const countdownPosition = parseChoice(countdownLook.settings.position, COUNTDOWN_POSITIONS) ?? defaultPosition
  const countdownElement = countdownLook.isShown && toEpochMs(countdown.endsAt) !== undefined && (
    <BandCountdown
      endsAt={toEpochMs(countdown.endsAt) as number}
      label={parseText(countdown.label)}
      position={countdownPosition}
      style={countdownLook.style}
    />
  )
  return (
    <>
      <div
        className={css.words}
        data-vertical={parseChoice(layout.textVAlign, ['top', 'center', 'bottom'])}
        style={{
          width: widthPercent && `${widthPercent}%`,
          textAlign: parseChoice(layout.textAlign, ['left', 'center', 'right']),
        }}
      >
        {festive.showYear !== false && kicker.isShown && (
          <small style={kicker.style}>{parseText(festive.kicker) || defaultKicker}</small>
        )}
        {title.isShown && (
          <strong
            className="type-heading"
            style={{
              ...title.style,
              fontWeight: parseFontWeight(title.settings.weight),
              letterSpacing: parseNumber(title.settings.letterSpacing, -2, 6),
              textTransform: CASES[parseChoice(title.settings.case, ['upper', 'lower', 'title']) ?? 'none'],
            }}
          >
            <AnimatedText
              text={parseText(festive.title) || preset.title}
              animation={parseText(festive.titleAnimation) || 'slide-up'}
            />
          </strong>
        )}
        {parseText(festive.subtitle) && subtitle.isShown && (
          <span style={subtitle.style}>{parseText(festive.subtitle)}</span>
        )}
        {countdownPosition === 'with-text' && countdownElement}
      </div>
      {countdownPosition !== 'with-text' && countdownElement}
    </>
  )
}

interface BandCountdownProps {
  endsAt: number
  label: string
  position: (typeof COUNTDOWN_POSITIONS)[number]
  style: CSSProperties
}

function BandCountdown({ endsAt, label, position, style }: BandCountdownProps) {
  const { texts, language } = useApp()
  const timeLeft = useCountdown(endsAt)
  if (timeLeft.isOver) return null
  const digits = [timeLeft.hours, timeLeft.minutes, timeLeft.seconds]
    .map((amount) => String(amount).padStart(2, '0'))
    .join(':')
  return (
    <span className={css.clock} data-place={position} style={style}>
      {label && <small>{label}</small>}
      {timeLeft.days > 0 && `${timeLeft.days} ${lowerCaseForSentence(texts('blocks.countdown.days'), language)} `}
      {digits}
    </span>
  )
}

function BandBackground({ festive }: { festive: JsonRecord }) {
  const [video, image] = [parseMediaUrl(festive.backgroundVideo), parseMediaUrl(festive.backgroundImage)]
  const style = { objectFit: parseChoice(festive.backgroundFit, ['cover', 'contain', 'fill']) ?? ('cover' as const) }
  const overlay = parseColorString(festive.backgroundOverlay)
  return (
    <>
      {video && <video className={css.fill} style={style} src={video} poster={image} autoPlay loop muted playsInline />}
      {image && !video && <img className={css.fill} style={style} src={image} alt="" />}
      {overlay && <span className={css.fill} style={{ background: overlay }} />}
    </>
  )
}

import type { CSSProperties, ReactNode } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../app-context'
import {
  choiceOf,
  colorOf,
  mediaOf,
  momentOf,
  numberOf,
  recordAt,
  recordOr,
  textOf,
  weightOf,
} from '../look/saved-values'
import { inSentence } from '../look/texts'
import { rem } from '../look/typography'
import { AnimatedText } from '../parts/animated-text'
import { useTimeLeft } from '../parts/use-time-left'
import { FestiveArt } from './festive-art'
import css from './festive-band.module.css'
import { Burst, Particles } from './particles'
import { festiveScene, yearOf } from './scene'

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
  const { preset, tone, colors, textColor } = festiveScene(festive, recordAt(theme, 'theme', 'colors').background)
  const layout = recordOr(festive.layout)
  const composition = compositionOf(layout)
  const scene = {
    '--speed': ANIMATION_SPEEDS[choiceOf(festive.speed, ['slow', 'normal', 'fast']) ?? 'normal'],
    color: textColor,
    backgroundColor: colors[0],
    backgroundImage: `linear-gradient(180deg, ${[...colors, colors.at(-1)].join(', ')})`,
  } as CSSProperties
  return (
    <div className={css.scene} data-stays={festive.collapseOnScroll === false || undefined} style={scene}>
      <BandBackground festive={festive} />
      {children}
      <div
        className={css.band}
        data-composition={composition}
        data-tone={tone}
        style={{ height: numberOf(layout.height, 80, 320), padding: numberOf(layout.padding, 0, 48) }}
      >
        <Particles festive={festive} defaultKind={preset.particles} tone={tone} />
        <FestiveArt festive={festive} composition={composition} defaultArt={preset.art} />
        {festive.burst === true && <Burst />}
        <BandTexts festive={festive} layout={layout} composition={composition} preset={preset} />
      </div>
    </div>
  )
}

/** Returns the layout of a festive band. Older designs only saved a text alignment, from which it is derived. */
function compositionOf({ composition, textAlign }: JsonRecord) {
  const older = { right: 'text-right', center: 'center-stack', left: undefined } as const
  return choiceOf(composition, COMPOSITIONS) ?? older[choiceOf(textAlign, ['right', 'center']) ?? 'left'] ?? 'text-left'
}

interface BandTextsProps {
  festive: JsonRecord
  layout: JsonRecord
  composition: (typeof COMPOSITIONS)[number]
  preset: ReturnType<typeof festiveScene>['preset']
}

function BandTexts({ festive, layout, composition, preset }: BandTextsProps) {
  const countdown = recordOr(festive.countdown)
  const part = (name: string) => {
    const saved = recordOr(layout[name])
    const style: CSSProperties = { color: colorOf(saved.color), fontSize: rem(numberOf(saved.size, 8, 56)) }
    return { isShown: saved.show !== false, style, saved }
  }
  const [kicker, title, subtitle, clock] = [part('kicker'), part('title'), part('subtitle'), part('countdown')]
  const year = [preset.name, yearOf(preset)].filter(Boolean).join(' ')
  const share = numberOf(layout.textWidth, 40, 100)
  const usualPlace = composition === 'banner-strip' ? 'end' : 'with-text'
  const clockPlace = choiceOf(clock.saved.position, COUNTDOWN_POSITIONS) ?? usualPlace
  const time = clock.isShown && momentOf(countdown.endsAt) !== undefined && (
    <BandCountdown
      endsAt={momentOf(countdown.endsAt) as number}
      label={textOf(countdown.label)}
      position={clockPlace}
      style={clock.style}
    />
  )
  return (
    <>
      <div
        className={css.words}
        data-vertical={choiceOf(layout.textVAlign, ['top', 'center', 'bottom'])}
        style={{ width: share && `${share}%`, textAlign: choiceOf(layout.textAlign, ['left', 'center', 'right']) }}
      >
        {festive.showYear !== false && kicker.isShown && (
          <small style={kicker.style}>{textOf(festive.kicker) || year}</small>
        )}
        {title.isShown && (
          <strong
            className="type-heading"
            style={{
              ...title.style,
              fontWeight: weightOf(title.saved.weight),
              letterSpacing: numberOf(title.saved.letterSpacing, -2, 6),
              textTransform: CASES[choiceOf(title.saved.case, ['upper', 'lower', 'title']) ?? 'none'],
            }}
          >
            <AnimatedText
              text={textOf(festive.title) || preset.title}
              animation={textOf(festive.titleAnimation) || 'slide-up'}
            />
          </strong>
        )}
        {textOf(festive.subtitle) && subtitle.isShown && <span style={subtitle.style}>{textOf(festive.subtitle)}</span>}
        {clockPlace === 'with-text' && time}
      </div>
      {clockPlace !== 'with-text' && time}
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
  const timeLeft = useTimeLeft(endsAt)
  if (timeLeft.isOver) return null
  const digits = [timeLeft.hours, timeLeft.minutes, timeLeft.seconds]
    .map((amount) => String(amount).padStart(2, '0'))
    .join(':')
  return (
    <span className={css.clock} data-place={position} style={style}>
      {label && <small>{label}</small>}
      {timeLeft.days > 0 && `${timeLeft.days} ${inSentence(texts('blocks.countdown.days'), language)} `}
      {digits}
    </span>
  )
}

function BandBackground({ festive }: { festive: JsonRecord }) {
  const [video, image] = [mediaOf(festive.backgroundVideo), mediaOf(festive.backgroundImage)]
  const style = { objectFit: choiceOf(festive.backgroundFit, ['cover', 'contain', 'fill']) ?? ('cover' as const) }
  const overlay = colorOf(festive.backgroundOverlay)
  return (
    <>
      {video && <video className={css.fill} style={style} src={video} poster={image} autoPlay loop muted playsInline />}
      {image && !video && <img className={css.fill} style={style} src={image} alt="" />}
      {overlay && <span className={css.fill} style={{ background: overlay }} />}
    </>
  )
}

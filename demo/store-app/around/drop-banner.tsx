import { type CSSProperties, useEffect, useState } from 'react'
import { OFFER_BANNER } from '#shared/looks/offer-banner'
import { useApp } from '../app-context'
import { gradientStyle } from '../look/backdrop'
import { keptReadable } from '../look/palette'
import { choiceOf, colorOf, numberOf, recordAt, recordOr, rowOf, textOf, weightOf } from '../look/saved-values'
import { rem } from '../look/typography'
import { Icon } from '../parts/icon'
import { targetOf } from '../places'
import css from './drop-banner.module.css'

const OPENING_MS: Record<string, number> = { slow: 900, normal: 500, fast: 280 }
/** Marquee speeds in pixels per second. */
const SCROLL_SPEEDS: Record<string, number> = { slow: 35, normal: 60, fast: 110 }
/** Estimates for the duration of the marquee: the text moves by its own width and that of the phone. */
const LETTER_WIDTH_PX = 8
const PHONE_WIDTH_PX = 390

/** An offer banner above the top bar, which closes automatically after a few seconds. */
export function DropBanner({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const { design, go, texts } = useApp()
  const banner = recordAt(design, 'header', 'dropBanner')
  const openMs = numberOf(banner.visibleMs) ?? 4_000
  useEffect(() => {
    if (!isOpen) return
    const timer = setTimeout(onClose, openMs)
    return () => clearTimeout(timer)
  }, [isOpen, openMs, onClose])
  const gradient = recordOr(banner.gradient)
  const fill = gradientStyle({ ...gradient, angle: gradient.direction === 'vertical' ? 180 : 90 })
  const background = fill.backgroundColor ?? colorOf(banner.backgroundColor)
  const icon = recordOr(typeof banner.icon === 'string' ? { name: banner.icon } : banner.icon)
  const edge = choiceOf(banner.edge, OFFER_BANNER.edge.values) ?? 'wave'
  const style = {
    ...fill,
    backgroundColor: background,
    color: keptReadable(colorOf(banner.textColor), background),
    fontSize: rem(numberOf(banner.fontSize)),
    fontWeight: weightOf(banner.fontWeight),
    letterSpacing: numberOf(banner.letterSpacing),
    '--drop-side': `${numberOf(banner.paddingX) ?? 14}px`,
    '--drop-height': `${numberOf(banner.height) ?? 38}px`,
    '--drop-edge': `${edge === 'straight' ? 0 : (numberOf(banner.edgeHeight) ?? 8)}px`,
    transitionDuration: `${numberOf(banner.speed, 120, 2_000) ?? rowOf(OPENING_MS, banner.speed) ?? 500}ms`,
  } as CSSProperties
  const text = textOf(banner.text)
  const passing = recordOr(banner.marquee).speed
  const speed = numberOf(passing, 10, 200) ?? rowOf(SCROLL_SPEEDS, passing) ?? SCROLL_SPEEDS.normal ?? 60
  return (
    <div className={css.shadow} style={{ filter: createDropShadow(banner.shadow) }}>
      <div className={css.banner} data-open={isOpen || undefined} data-edge={edge} style={style} inert={!isOpen}>
        <button type="button" className={css.words} onClick={() => go(targetOf(banner.action))}>
          {textOf(icon.name) && (
            <span className={css.icon} data-motion={choiceOf(icon.animation, ['pulse', 'wiggle', 'bounce', 'spin'])}>
              <Icon name={textOf(icon.name)} size={numberOf(icon.size, 10, 28) ?? 17} color={colorOf(icon.color)} />
            </span>
          )}
          <span className={css.window}>
            <span
              className={css.text}
              data-moving={Boolean(banner.marquee) || undefined}
              style={{ animationDuration: `${(text.length * LETTER_WIDTH_PX + PHONE_WIDTH_PX) / speed}s` }}
            >
              {text}
            </span>
          </span>
        </button>
        {banner.closeButton === true && (
          <button type="button" aria-label={texts('banner.close')} onClick={onClose}>
            <Icon name="close" size={16} />
          </button>
        )}
      </div>
    </div>
  )
}

/** Returns a CSS `drop-shadow`, which follows the banner's cut-out lower edge; a `box-shadow` would be rectangular. */
function createDropShadow(saved: unknown): string | undefined {
  if (saved !== true && Object.keys(recordOr(saved)).length === 0) return undefined
  const { color, opacity, radius } = recordOr(saved)
  const share = (numberOf(opacity, 0, 1) ?? 0.25) * 100
  const ink = `color-mix(in srgb, ${colorOf(color) ?? '#000000'} ${share}%, transparent)`
  return `drop-shadow(0 3px ${(numberOf(radius, 0, 24) ?? 10) / 2}px ${ink})`
}

/** Opens the offer banner after a delay, and repeatedly if the design sets an interval of at least 15 seconds. */
export function useDropBanner({ isQuiet }: { isQuiet: boolean }) {
  const { design } = useApp()
  const [isOpen, setOpen] = useState(false)
  const banner = recordAt(design, 'header', 'dropBanner')
  const isSet = banner.enabled !== false && textOf(banner.text) !== ''
  const delay = numberOf(banner.delayMs) ?? 1_200
  const repeatMs = numberOf(banner.repeatEveryMs) ?? 0
  const saved = JSON.stringify(banner)
  // biome-ignore lint/correctness/useExhaustiveDependencies: a changed banner opens again
  useEffect(() => {
    if (!isSet || isQuiet) return
    const first = setTimeout(() => setOpen(true), delay)
    const next = repeatMs >= 15_000 ? setInterval(() => setOpen(true), repeatMs) : undefined
    return () => {
      clearTimeout(first)
      clearInterval(next)
      setOpen(false)
    }
  }, [isSet, isQuiet, delay, repeatMs, saved])
  return { isSet, isOpen: isOpen && isSet, setOpen }
}

import { type CSSProperties, useEffect, useState } from 'react'
import { OFFER_BANNER_RULES } from '#shared/looks/offer-banner'
import { useApp } from '../app-context'
import { targetOf } from '../app-routes'
import { createGradientStyle } from '../look/backdrop'
import { ensureReadableColor } from '../look/palette'
import {
  getRecordAtPath,
  lookUpByName,
  parseChoice,
  parseColorString,
  parseFontWeight,
  parseNumber,
  parseText,
  recordOrEmpty,
} from '../look/saved-values'
import { toRem } from '../look/typography'
import { Icon } from '../parts/icon'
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
  const banner = getRecordAtPath(design, 'header', 'dropBanner')
  const openMs = parseNumber(banner.visibleMs) ?? 4_000
  useEffect(() => {
    if (!isOpen) return
    const timer = setTimeout(onClose, openMs)
    return () => clearTimeout(timer)
  }, [isOpen, openMs, onClose])
  const gradient = recordOrEmpty(banner.gradient)
  const fill = createGradientStyle({ ...gradient, angle: gradient.direction === 'vertical' ? 180 : 90 })
  const background = fill.backgroundColor ?? parseColorString(banner.backgroundColor)
  const icon = recordOrEmpty(typeof banner.icon === 'string' ? { name: banner.icon } : banner.icon)
  const edge = parseChoice(banner.edge, OFFER_BANNER_RULES.edge.values) ?? 'wave'
  const style = {
    ...fill,
    backgroundColor: background,
    color: ensureReadableColor(parseColorString(banner.textColor), background),
    fontSize: toRem(parseNumber(banner.fontSize)),
    fontWeight: parseFontWeight(banner.fontWeight),
    letterSpacing: parseNumber(banner.letterSpacing),
    '--drop-side': `${parseNumber(banner.paddingX) ?? 14}px`,
    '--drop-height': `${parseNumber(banner.height) ?? 38}px`,
    '--drop-edge': `${edge === 'straight' ? 0 : (parseNumber(banner.edgeHeight) ?? 8)}px`,
    transitionDuration: `${parseNumber(banner.speed, 120, 2_000) ?? lookUpByName(OPENING_MS, banner.speed) ?? 500}ms`,
  } as CSSProperties
  const text = parseText(banner.text)
  const saved = recordOrEmpty(banner.marquee).speed
  const speed = parseNumber(saved, 10, 200) ?? lookUpByName(SCROLL_SPEEDS, saved) ?? SCROLL_SPEEDS.normal ?? 60
  return (
    <div className={css.shadow} style={{ filter: createDropShadow(banner.shadow) }}>
      <div className={css.banner} data-open={isOpen || undefined} data-edge={edge} style={style} inert={!isOpen}>
        <button type="button" className={css.words} onClick={() => go(targetOf(banner.action))}>
          {parseText(icon.name) && (
            <span className={css.icon} data-motion={parseChoice(icon.animation, ['pulse', 'wiggle', 'bounce', 'spin'])}>
              <Icon
                name={parseText(icon.name)}
                size={parseNumber(icon.size, 10, 28) ?? 17}
                color={parseColorString(icon.color)}
              />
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
  if (saved !== true && Object.keys(recordOrEmpty(saved)).length === 0) return undefined
  const { color, opacity, radius } = recordOrEmpty(saved)
  const share = (parseNumber(opacity, 0, 1) ?? 0.25) * 100
  const ink = `color-mix(in srgb, ${parseColorString(color) ?? '#000000'} ${share}%, transparent)`
  return `drop-shadow(0 3px ${(parseNumber(radius, 0, 24) ?? 10) / 2}px ${ink})`
}

/** Opens the offer banner after a delay, and repeatedly if the design sets an interval of at least 15 seconds. */
export function useDropBanner({ isQuiet }: { isQuiet: boolean }) {
  const { design } = useApp()
  const [isOpen, setOpen] = useState(false)
  const banner = getRecordAtPath(design, 'header', 'dropBanner')
  const isSet = banner.enabled !== false && parseText(banner.text) !== ''
  const delay = parseNumber(banner.delayMs) ?? 1_200
  const repeatMs = parseNumber(banner.repeatEveryMs) ?? 0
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

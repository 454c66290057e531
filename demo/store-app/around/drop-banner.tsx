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
  const visibleMs = parseNumber(banner.visibleMs) ?? 4_000
  useEffect(() => {
    if (!isOpen) return
    const timer = setTimeout(onClose, visibleMs)
    return () => clearTimeout(timer)
  }, [isOpen, visibleMs, onClose])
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
  const savedSpeed = recordOrEmpty(banner.marquee).speed
  const scrollSpeed =
    parseNumber(savedSpeed, 10, 200) ?? lookUpByName(SCROLL_SPEEDS, savedSpeed) ?? SCROLL_SPEEDS.normal ?? 60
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
              style={{ animationDuration: `${(text.length * LETTER_WIDTH_PX + PHONE_WIDTH_PX) / scrollSpeed}s` }}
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
  const opacityPercent = (parseNumber(opacity, 0, 1) ?? 0.25) * 100
  const shadowColor = `color-mix(in srgb, ${parseColorString(color) ?? '#000000'} ${opacityPercent}%, transparent)`
  return `drop-shadow(0 3px ${(parseNumber(radius, 0, 24) ?? 10) / 2}px ${shadowColor})`
}

/** Opens the offer banner after a delay, and repeatedly if the design sets an interval of at least 15 seconds. */
export function useDropBanner({ opensAutomatically }: { opensAutomatically: boolean }) {
  const { design } = useApp()
  const [isOpen, setOpen] = useState(false)
  const banner = getRecordAtPath(design, 'header', 'dropBanner')
  const hasBanner = banner.enabled !== false && parseText(banner.text) !== ''
  const delayMs = parseNumber(banner.delayMs) ?? 1_200
  const repeatMs = parseNumber(banner.repeatEveryMs) ?? 0
  const serializedBanner = JSON.stringify(banner)
  // biome-ignore lint/correctness/useExhaustiveDependencies: a changed banner opens again
  useEffect(() => {
    if (!hasBanner || !opensAutomatically) return
    const firstTimer = setTimeout(() => setOpen(true), delayMs)
    const repeatTimer = repeatMs >= 15_000 ? setInterval(() => setOpen(true), repeatMs) : undefined
    return () => {
      clearTimeout(firstTimer)
      clearInterval(repeatTimer)
      setOpen(false)
    }
  }, [hasBanner, opensAutomatically, delayMs, repeatMs, serializedBanner])
  return { hasBanner, isOpen: isOpen && hasBanner, setOpen }
}

import type { CSSProperties } from 'react'
import { parseColor } from '#shared/colors'
import { BACKGROUND_RULES } from '#shared/looks/background'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import css from './backdrop.module.css'
import { addDefaultColors, getNestedColors } from './palette'
import {
  getRecordAtPath,
  listOrEmpty,
  parseChoice,
  parseColorString,
  parseMediaUrl,
  parseNumber,
  parseNumberByRule,
  recordOrEmpty,
} from './saved-values'

/** Renders a saved background behind its parent's content: a colour, a gradient, a picture or a muted video. */
export function BackgroundLayer({ background, fixed }: { background: unknown; fixed?: boolean }) {
  const { type, uri, poster, fit, overlayColor, overlayOpacity } = recordOrEmpty(background)
  const source = parseMediaUrl(uri)
  const style = { objectFit: parseChoice(fit, ['cover', 'contain', 'fill']) }
  const overlay = parseColorString(overlayColor)
  return (
    <div
      className={css.backdrop}
      data-fixed={fixed || undefined}
      style={createFillStyle(background)}
      aria-hidden="true"
    >
      {source && type === 'video' && (
        <video src={source} poster={parseMediaUrl(poster)} style={style} autoPlay muted loop playsInline />
      )}
      {source && (type === 'image' || type === 'gif') && <img src={source} alt="" style={style} />}
      {overlay && (
        <span
          style={{
            background: overlay,
            opacity: parseNumberByRule(overlayOpacity, BACKGROUND_RULES.overlayOpacity) ?? 0.35,
          }}
        />
      )}
    </div>
  )
}

/** Returns the colour or the gradient of a background as CSS. */
export function createFillStyle(background: unknown): CSSProperties {
  const { type, color, gradient } = recordOrEmpty(background)
  if (type !== 'gradient') return { backgroundColor: parseColorString(color) }
  return createGradientStyle(gradient ?? background)
}

/** Returns a single background colour, for choosing readable text; undefined for a picture without a strong overlay. */
export function getPlainBackgroundColor(background: unknown): string | undefined {
  const { uri, overlayColor, overlayOpacity } = recordOrEmpty(background)
  if (!parseMediaUrl(uri)) return createFillStyle(background).backgroundColor
  return (parseNumber(overlayOpacity) ?? 0) >= 0.5 ? parseColorString(overlayColor) : undefined
}

export function createGradientStyle(saved: unknown): CSSProperties {
  const gradient = recordOrEmpty(saved)
  const savedStops = [gradient.stops, gradient.colors].find(Array.isArray)
  const stops = listOrEmpty(savedStops).flatMap((stop, index, all) => {
    const color = parseColorString(recordOrEmpty(stop).color ?? stop)
    const position =
      recordOrEmpty(stop).at ?? listOrEmpty(gradient.locations)[index] ?? index / Math.max(all.length - 1, 1)
    return color ? [{ color, at: parseNumber(position, 0, 1) ?? 0 }] : []
  })
  const firstStop = stops[0]
  if (!firstStop) return {}
  const cssStops = stops.map(({ color, at }) => `${color} ${Math.round(at * 1000) / 10}%`).join(', ')
  return {
    backgroundColor: parseColor(firstStop.color)?.alpha === 1 ? firstStop.color : undefined,
    backgroundImage: `linear-gradient(${parseNumber(gradient.angle, 0, 360) ?? 180}deg, ${cssStops}, ${stops.at(-1)?.color})`,
  }
}

/** Returns the background of a page: from the page's own settings, else from the Designer, else that of the app. */
export function pageBackground(theme: StoreTheme, page: string): unknown {
  const design = recordOrEmpty(theme.design)
  const productPageColor = page === 'productDetails' && getRecordAtPath(design, 'screens', page).background
  return [
    { type: 'color', color: productPageColor },
    getRecordAtPath(design, 'pages', page).background,
    { type: 'color', color: getRecordAtPath(design, 'pages', page, 'colors').background },
    { type: 'color', color: getRecordAtPath(theme, 'screens', page).backgroundColor },
    design.background,
  ].find(isBackgroundSet)
}

/** Returns the app's colours, including those of its text roles, such as `headingColor`. */
export function getAppColors(theme: StoreTheme): JsonRecord {
  const roles = Object.entries(getRecordAtPath(theme.design, 'typography', 'roles'))
  const roleColors = roles.map(([role, look]) => [`${role}Color`, recordOrEmpty(look).color])
  return addDefaultColors({ ...getRecordAtPath(theme, 'theme', 'colors'), ...Object.fromEntries(roleColors) })
}

/** Returns the colours of a page: the app's colours, overridden by the page's own. */
export function pageColors(theme: StoreTheme, page: string): JsonRecord {
  const own = getRecordAtPath(theme.design, 'pages', page, 'colors')
  return getNestedColors(getAppColors(theme), getPlainBackgroundColor(pageBackground(theme, page)), own)
}

export const isBackgroundSet = (background: unknown): boolean => {
  const { type, color, uri } = recordOrEmpty(background)
  return type === 'gradient' || parseColorString(color) !== undefined || parseMediaUrl(uri) !== undefined
}

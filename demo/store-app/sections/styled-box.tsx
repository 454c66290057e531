import { type ComponentProps, type CSSProperties, useContext, useEffect, useMemo, useRef, useState } from 'react'
import type { JsonRecord } from '#shared/records'
import { blend } from '#theme/looks/rules/readability'
import { BackgroundLayer, getPlainBackgroundColor, isBackgroundSet } from '../look/backdrop'
import { getNestedColors } from '../look/palette'
import { parseChoice, parseColorString, parseNumber, recordOrEmpty } from '../look/saved-values'
import { ColorsContext, createSurfaceTextStyle } from '../look/use-surface'
import { reducedMotion } from '../parts/scroll-row'
import { SectionEffects } from './effects'
import { createSectionStyle } from './section-css'
import css from './styled-box.module.css'

interface StyledBoxProps extends ComponentProps<'section'> {
  /** The style settings that sections and the parts of the product page have in common. */
  look: JsonRecord
}

/** A container with its own background, border, colours and animations. */
export function StyledBox({ look, className = '', style, children, ...rest }: StyledBoxProps) {
  const entrance = useEntrance(look.animation)
  const glass = parseChoice(look.glass, ['light', 'dark'])
  const { surfaceColor, colors } = useBoxColors(look, glass)
  const { float } = recordOrEmpty(look.effects)
  const { distance, durationMs } = recordOrEmpty(float)
  const floatStyle = {
    '--float': `${parseNumber(distance, 2, 10) ?? 5}px`,
    '--float-time': `${parseNumber(durationMs, 2_000, 8_000) ?? 4_000}ms`,
  }
  return (
    <section
      {...rest}
      ref={entrance.ref}
      data-scope={Object.keys(recordOrEmpty(look.colors)).length > 0 || undefined}
      data-glass={glass}
      data-entrance={entrance.type}
      data-float={Boolean(float) || undefined}
      className={`${css.box} ${className}`}
      style={
        {
          ...createSectionStyle(look),
          ...createSurfaceTextStyle(surfaceColor, colors),
          '--glass': glass && GLASS_COLORS[glass],
          ...entrance.style,
          ...(Boolean(float) && floatStyle),
          ...style,
        } as CSSProperties
      }
    >
      {isBackgroundSet(look.background) && <BackgroundLayer background={look.background} />}
      <ColorsContext value={colors}>{children}</ColorsContext>
      <SectionEffects effects={look.effects} />
    </section>
  )
}

const GLASS_COLORS = { light: '#ffffff', dark: '#0f0f14' }
/** The same value as in the stylesheet. */
const GLASS_OPACITY = 0.45

/** Returns the background colour of a box, if it has one, and colours that are readable on it. */
function useBoxColors({ background, colors: customColors }: JsonRecord, glass: keyof typeof GLASS_COLORS | undefined) {
  const outerColors = useContext(ColorsContext)
  const pageColor = parseColorString(outerColors.background) ?? '#ffffff'
  const glassColor = glass && blend(GLASS_COLORS[glass], pageColor, GLASS_OPACITY)
  const hasBackground = isBackgroundSet(background)
  const surfaceColor = hasBackground ? getPlainBackgroundColor(background) : glassColor
  const colors = useMemo(() => {
    // The brightness of a picture is unknown, so colours on it aren't adapted to the page's background.
    const outer = hasBackground && !surfaceColor ? { ...outerColors, background: undefined } : outerColors
    return getNestedColors(outer, surfaceColor, customColors)
  }, [outerColors, surfaceColor, hasBackground, customColors])
  return { surfaceColor, colors }
}

/** Animates a box when it is first scrolled into view, unless the phone is set to reduced motion. */
function useEntrance(animation: unknown) {
  const ref = useRef<HTMLElement>(null)
  const { type, durationMs, delayMs } = recordOrEmpty(animation)
  const savedType = parseChoice(type, ['fade', 'slide-up', 'slide-left', 'zoom'])
  const entranceType = savedType && !reducedMotion() ? savedType : undefined
  const [hasAppeared, setAppeared] = useState(false)
  useEffect(() => {
    if (!entranceType || !ref.current) return
    const observer = new IntersectionObserver(
      (entries) => entries.some((entry) => entry.isIntersecting) && setAppeared(true),
    )
    observer.observe(ref.current)
    return () => observer.disconnect()
  }, [entranceType])
  const style: CSSProperties = entranceType
    ? {
        animationDuration: `${parseNumber(durationMs, 100, 1500) ?? 500}ms`,
        animationDelay: `${parseNumber(delayMs, 0, 1500) ?? 0}ms`,
        animationPlayState: hasAppeared ? 'running' : 'paused',
      }
    : {}
  return { ref, type: entranceType, style }
}

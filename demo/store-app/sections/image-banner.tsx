import { parseColor } from '#shared/colors'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../app-context'
import { targetOf } from '../app-routes'
import { createGradientStyle } from '../look/backdrop'
import {
  parseChoice,
  parseColorString,
  parseMediaUrl,
  parseNumber,
  parseText,
  recordOrEmpty,
} from '../look/saved-values'
import { toRem } from '../look/typography'
import { Button } from '../parts/button'
import { EmptySectionHint } from '../parts/hint'
import { Picture } from '../parts/picture'
import css from './image-banner.module.css'
import { parseAspectRatio } from './ratio'
import type { SectionProps } from './section-context'

/** A picture with text and a button on it. */
export function ImageBanner({ data }: SectionProps) {
  const { go, texts } = useApp()
  const imageUrl = parseMediaUrl(data.imageUrl)
  const title = parseText(data.title)
  const subtitle = parseText(data.subtitle)
  const buttonText = parseText(data.ctaText)
  const target = targetOf(data)
  if (!imageUrl && !title && !subtitle) {
    return <EmptySectionHint icon="image-outline" text="A picture banner will be here. Give it a picture or a title." />
  }
  const ratio = parseAspectRatio(data.aspectRatio)
  const isFullWidth = data.fullWidth === true
  return (
    <div
      style={{
        padding: `8px ${isFullWidth ? 0 : (parseNumber(data.paddingHorizontal, 0, 64) ?? 16)}px`,
        marginTop: parseNumber(data.marginTop, 0, 64),
        marginBottom: parseNumber(data.marginBottom, 0, 64),
      }}
    >
      <div
        className={css.banner}
        data-plain={!imageUrl || undefined}
        data-align={parseChoice(data.textAlign, ['left', 'center', 'right']) ?? 'center'}
        data-position={parseChoice(data.textPosition, ['top', 'center', 'bottom']) ?? 'center'}
        style={{
          borderRadius: isFullWidth ? 0 : parseNumber(data.borderRadius, 0, 40),
          color: parseColorString(data.textColor),
          ...(ratio ? { aspectRatio: ratio } : { minHeight: parseNumber(data.height, 80, 600) ?? 220 }),
        }}
      >
        {imageUrl && <Picture src={imageUrl} alt={title} className={css.picture} />}
        {imageUrl && <span className={css.shade} style={createOverlayStyle(data, Boolean(title || subtitle))} />}
        {target && (
          <button
            type="button"
            className={css.cover}
            aria-label={title || buttonText || texts('banner.open')}
            onClick={() => go(target)}
          />
        )}
        <div className={css.words}>
          {title && (
            <strong className="type-heading" style={{ fontSize: toRem(parseNumber(data.titleFontSize, 12, 48)) }}>
              {title}
            </strong>
          )}
          {subtitle && <span style={{ fontSize: toRem(parseNumber(data.subtitleFontSize, 10, 30)) }}>{subtitle}</span>}
          {buttonText && (title || target) && (
            <Button
              className={css.action}
              data-size={parseChoice(data.ctaSize, ['sm', 'lg'])}
              look={{
                style: data.ctaVariant === 'outline' ? 'outline' : 'filled',
                radius: data.ctaRadius,
                backgroundColor: data.ctaBackgroundColor,
                textColor: data.ctaColor,
              }}
              onClick={() => go(target)}
            >
              {buttonText}
            </Button>
          )}
        </div>
      </div>
    </div>
  )
}

/**
 * Returns the style of the overlay: the design's gradient, else a colour that is only used if there is text on it. The
 * saved `overlayGradient` is a gradient, or true for the default colour.
 */
function createOverlayStyle(data: JsonRecord, hasText: boolean) {
  const gradient = recordOrEmpty(data.overlayGradient)
  if (Array.isArray(gradient.colors))
    return { ...createGradientStyle(gradient), opacity: parseNumber(gradient.opacity, 0, 1) }
  const color = parseColorString(data.overlayColor)
  const isVisible = data.overlayGradient === true || (parseColor(color)?.alpha ?? 0) > 0
  return hasText && isVisible ? { '--shade': color ?? 'rgba(0,0,0,0.35)' } : { background: 'none' }
}

import type { CSSProperties } from 'react'
import { parseColor } from '#shared/colors'
import type { JsonRecord } from '#shared/records'
import { useApp, useRoute } from '../app-context'
import { targetOf } from '../app-routes'
import { createGradientStyle } from '../look/backdrop'
import { ensureReadableColor } from '../look/palette'
import {
  listOrEmpty,
  parseChoice,
  parseColorString,
  parseMediaUrl,
  parseNumber,
  parseText,
  recordOrEmpty,
  toEpochMs,
} from '../look/saved-values'
import { EmptySectionHint } from '../parts/hint'
import { Icon } from '../parts/icon'
import { Picture } from '../parts/picture'
import { useDismissedState } from '../parts/use-closed'
import type { SectionProps } from './section-context'
import css from './sponsor-banner.module.css'

/** A paid ad for another brand. It is always labelled as sponsored, and shoppers can usually close it. */
export function SponsorBanner({ data, id }: SectionProps) {
  const { go, texts } = useApp()
  const { page } = useRoute()
  const creative = recordOrEmpty(data.creative)
  const mediaUrl = parseMediaUrl(creative.uri)
  const title = parseText(data.title)
  const subtitle = parseText(data.subtitle)
  const buttonText = parseText(data.cta)
  const frequency = recordOrEmpty(data.frequency)
  const { isClosed, close } = useDismissedState(
    ['ad', id, parseText(data.campaignId), title, mediaUrl].join(' '),
    parseNumber(frequency.dismissForHours, 1, 720),
  )
  if (!mediaUrl && !title && !subtitle) {
    return <EmptySectionHint icon="megaphone-outline" text="A partner’s banner will stand here, marked as sponsored." />
  }
  if (isClosed || !isRunning(data, page)) return null
  const tag = recordOrEmpty(data.tag)
  const target = targetOf(data.action)
  return (
    <div
      className={css.banner}
      data-align={parseChoice(data.align, ['left', 'center', 'right']) ?? 'left'}
      style={createBannerStyle(data, creative, mediaUrl)}
    >
      <SponsorMedia creative={creative} />
      {mediaUrl && (title || subtitle) && <span className={css.shade} />}
      <button
        type="button"
        className={css.cover}
        aria-label={title || parseText(data.sponsor) || texts('banner.open')}
        onClick={() => go(target)}
      />
      <span
        className={css.tag}
        data-corner={parseChoice(tag.position, ['top-left', 'top-right', 'bottom-left', 'bottom-right']) ?? 'top-left'}
        style={createTagStyle(tag)}
      >
        {[parseText(tag.text) || texts('blocks.sponsored'), parseText(data.sponsor)].filter(Boolean).join(' · ')}
      </span>
      {title && <strong className="type-heading">{title}</strong>}
      {subtitle && <span>{subtitle}</span>}
      {buttonText && <span className={css.action}>{buttonText}</span>}
      {frequency.dismissible !== false && (
        <button type="button" className={css.close} aria-label={texts('banner.closeAd')} onClick={close}>
          <Icon name="close" size={15} />
        </button>
      )}
    </div>
  )
}

function SponsorMedia({ creative }: { creative: JsonRecord }) {
  const url = parseMediaUrl(creative.uri)
  if (!url) return null
  if (creative.type !== 'video') return <Picture className={css.media} src={url} />
  return (
    <video className={css.media} src={url} poster={parseMediaUrl(creative.poster)} autoPlay loop muted playsInline />
  )
}

function createBannerStyle(data: JsonRecord, creative: JsonRecord, mediaUrl: string | undefined): CSSProperties {
  const gradient = createGradientStyle({ angle: 135, ...creative })
  // A picture is darkened behind the text.
  const surfaceColor = mediaUrl ? '#3a3a3a' : gradient.backgroundColor
  return {
    minHeight: parseNumber(data.height, 60, 480) ?? 160,
    margin: `${parseNumber(data.marginVertical, 0, 32) ?? 8}px ${parseNumber(data.marginHorizontal, 0, 32) ?? 16}px`,
    borderRadius: parseNumber(data.radius, 0, 32) ?? 12,
    ...(!mediaUrl && gradient),
    backgroundColor: parseColorString(creative.backgroundColor) ?? gradient.backgroundColor,
    color: ensureReadableColor(parseColorString(data.textColor), surfaceColor, 4.5),
  }
}

/** Returns the colours of the "Sponsored" label. They are kept readable: shoppers must be able to recognise an ad. */
function createTagStyle({ color, backgroundColor }: JsonRecord): CSSProperties {
  const fill = parseColorString(backgroundColor)
  const opaqueFill = (parseColor(fill)?.alpha ?? 0) >= 0.5 ? fill : undefined
  const textColor = (parseColor(color)?.alpha ?? 0) >= 0.5 ? parseColorString(color) : undefined
  return { backgroundColor: opaqueFill, color: ensureReadableColor(textColor, opaqueFill ?? '#333333') }
}

function isRunning({ startAt, endAt, pages }: JsonRecord, page: string): boolean {
  const now = Date.now()
  const isOnThisPage = listOrEmpty(pages).length === 0 || listOrEmpty(pages).includes(page)
  return isOnThisPage && (toEpochMs(startAt) ?? now) <= now && (toEpochMs(endAt) ?? Infinity) > now
}

import type { CSSProperties } from 'react'
import { parseColor } from '#shared/colors'
import type { JsonRecord } from '#shared/records'
import { useApp, usePlace } from '../app-context'
import { gradientStyle } from '../look/backdrop'
import { keptReadable } from '../look/palette'
import { choiceOf, colorOf, listOr, mediaOf, momentOf, numberOf, recordOr, textOf } from '../look/saved-values'
import { Hint } from '../parts/hint'
import { Icon } from '../parts/icon'
import { Picture } from '../parts/picture'
import { useClosed } from '../parts/use-closed'
import { targetOf } from '../places'
import type { SectionProps } from './section-context'
import css from './sponsor-banner.module.css'

/** A paid ad for another brand. It is always labelled as sponsored, and shoppers can usually close it. */
export function SponsorBanner({ data, id }: SectionProps) {
  const { go, texts } = useApp()
  const { page } = usePlace()
  const creative = recordOr(data.creative)
  const source = mediaOf(creative.uri)
  const [title, subtitle, action] = [textOf(data.title), textOf(data.subtitle), textOf(data.cta)]
  const frequency = recordOr(data.frequency)
  const { isClosed, close } = useClosed(
    ['ad', id, textOf(data.campaignId), title, source].join(' '),
    numberOf(frequency.dismissForHours, 1, 720),
  )
  if (!source && !title && !subtitle) {
    return <Hint icon="megaphone-outline" text="A partner’s banner will stand here, marked as sponsored." />
  }
  if (isClosed || !isRunning(data, page)) return null
  const tag = recordOr(data.tag)
  const target = targetOf(data.action)
  return (
    <div
      className={css.banner}
      data-align={choiceOf(data.align, ['left', 'center', 'right']) ?? 'left'}
      style={bannerStyle(data, creative, source)}
    >
      <SponsorMedia creative={creative} />
      {source && (title || subtitle) && <span className={css.shade} />}
      <button
        type="button"
        className={css.cover}
        aria-label={title || textOf(data.sponsor) || texts('banner.open')}
        onClick={() => go(target)}
      />
      <span
        className={css.tag}
        data-corner={choiceOf(tag.position, ['top-left', 'top-right', 'bottom-left', 'bottom-right']) ?? 'top-left'}
        style={tagStyle(tag)}
      >
        {[textOf(tag.text) || texts('blocks.sponsored'), textOf(data.sponsor)].filter(Boolean).join(' · ')}
      </span>
      {title && <strong className="type-heading">{title}</strong>}
      {subtitle && <span>{subtitle}</span>}
      {action && <span className={css.action}>{action}</span>}
      {frequency.dismissible !== false && (
        <button type="button" className={css.close} aria-label={texts('banner.closeAd')} onClick={close}>
          <Icon name="close" size={15} />
        </button>
      )}
    </div>
  )
}

function SponsorMedia({ creative }: { creative: JsonRecord }) {
  const source = mediaOf(creative.uri)
  if (!source) return null
  if (creative.type !== 'video') return <Picture className={css.media} src={source} />
  return <video className={css.media} src={source} poster={mediaOf(creative.poster)} autoPlay loop muted playsInline />
}

function bannerStyle(data: JsonRecord, creative: JsonRecord, source: string | undefined): CSSProperties {
  const gradient = gradientStyle({ angle: 135, ...creative })
  const surfaceColor = source ? '#3a3a3a' : (gradient.backgroundColor as string)
  return {
    minHeight: numberOf(data.height, 60, 480) ?? 160,
    margin: `${numberOf(data.marginVertical, 0, 32) ?? 8}px ${numberOf(data.marginHorizontal, 0, 32) ?? 16}px`,
    borderRadius: numberOf(data.radius, 0, 32) ?? 12,
    ...(!source && gradient),
    backgroundColor: colorOf(creative.backgroundColor) ?? gradient.backgroundColor,
    color: keptReadable(colorOf(data.textColor), surfaceColor, 4.5),
  }
}

/** Returns the colours of the "Sponsored" label. They are kept readable: shoppers must be able to recognise an ad. */
function tagStyle({ color, backgroundColor }: JsonRecord): CSSProperties {
  const fill = colorOf(backgroundColor)
  const surface = (parseColor(fill)?.alpha ?? 0) >= 0.5 ? fill : undefined
  const textColor = (parseColor(color)?.alpha ?? 0) >= 0.5 ? colorOf(color) : undefined
  return { backgroundColor: surface, color: keptReadable(textColor, surface ?? '#333333') }
}

function isRunning({ startAt, endAt, pages }: JsonRecord, page: string): boolean {
  const now = Date.now()
  const isHere = listOr(pages).length === 0 || listOr(pages).includes(page)
  return isHere && (momentOf(startAt) ?? now) <= now && (momentOf(endAt) ?? Infinity) > now
}

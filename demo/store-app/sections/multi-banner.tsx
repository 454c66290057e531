import { useApp } from '../app-context'
import { targetOf } from '../app-routes'
import { filterRecords, parseMediaUrl, parseNumber, parseText } from '../look/saved-values'
import { EmptySectionHint } from '../parts/hint'
import { Picture } from '../parts/picture'
import css from './multi-banner.module.css'
import type { SectionProps } from './section-context'
import { SectionTitle } from './section-title'

/** Older designs saved this aspect ratio even if none was chosen, so it counts as not set. */
const OLD_DEFAULT_RATIO = 1.3

export function MultiBanner({ data }: SectionProps) {
  const { catalogue, go, texts } = useApp()
  const banners = filterRecords(data.banners).filter(({ src }) => parseMediaUrl(src))
  const columns = parseNumber(data.columns, 2, 3) === 3 ? 3 : 2
  const savedRatio = parseNumber(data.aspectRatio, 0.3, 3)
  const defaultRatio = columns === 2 ? 1.25 : 1
  const heightRatio = savedRatio && savedRatio !== OLD_DEFAULT_RATIO ? savedRatio : defaultRatio
  if (banners.length === 0)
    return <EmptySectionHint icon="grid-outline" text="Two or three banners will stand here side by side." />
  return (
    <div className={css.section}>
      {data.showTitle !== false && <SectionTitle text={data.title} />}
      <div className={css.banners} style={{ gap: parseNumber(data.gap, 0, 40), '--columns': columns } as object}>
        {banners.map((banner, index) => (
          <button
            key={index}
            type="button"
            className={css.banner}
            aria-label={
              catalogue?.category(parseText(banner.linkValue))?.name ?? texts('banner.numbered', { number: index + 1 })
            }
            style={{ aspectRatio: 1 / heightRatio, borderRadius: parseNumber(data.borderRadius, 0, 60) }}
            onClick={() => go(targetOf(banner))}
          >
            <Picture src={parseMediaUrl(banner.src)} className={css.picture} />
          </button>
        ))}
      </div>
    </div>
  )
}

import { useApp } from '../app-context'
import { filterRecords, parseIds, parseMediaUrl, parseNumber } from '../look/saved-values'
import { EmptySectionHint } from '../parts/hint'
import { Picture } from '../parts/picture'
import { ScrollRow } from '../parts/scroll-row'
import type { SectionProps } from './section-context'
import { SectionTitle } from './section-title'
import css from './shoppable-video.module.css'

/** A row of short videos, each with a link to the product that it shows. */
export function ShoppableVideo({ data }: SectionProps) {
  const { catalogue, go, texts } = useApp()
  const videos = filterRecords(data.videos).filter(({ videoUrl }) => parseMediaUrl(videoUrl))
  const columns = parseNumber(data.columns, 2, 4) ?? 2
  // Leaves part of the next video visible, as a hint that the row scrolls. There are 10 pixels between the videos.
  const videoWidth = `calc((100% + var(--edge) - ${columns * 10}px) / ${columns + 0.15})`
  if (videos.length === 0)
    return <EmptySectionHint icon="film-outline" text="Short videos will play here, each with its product." />
  return (
    <div className={css.section}>
      <SectionTitle text={data.title} />
      <ScrollRow className={css.row}>
        {videos.map((video, index) => {
          const product = catalogue?.product(parseIds(video.linkValue)[0] ?? '')
          return (
            <button
              key={index}
              type="button"
              className={css.reel}
              aria-label={
                product ? texts('video.shop', { name: product.name }) : texts('video.numbered', { number: index + 1 })
              }
              style={{ width: videoWidth }}
              onClick={() => go(product ? { page: 'productDetails', id: product.id } : null)}
            >
              <video src={parseMediaUrl(video.videoUrl)} autoPlay loop muted playsInline preload="metadata" />
              {product && (
                <span className={css.product}>
                  <Picture src={product.images[0]?.src} className={css.picture} />
                  <span>
                    {product.name}
                    <b className="type-price">{catalogue?.money(product.price)}</b>
                  </span>
                </span>
              )}
            </button>
          )
        })}
      </ScrollRow>
    </div>
  )
}

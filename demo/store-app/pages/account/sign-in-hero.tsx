import type { CSSProperties } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import {
  parseChoice,
  parseColorString,
  parseMediaUrl,
  parseNumber,
  parseText,
  recordOrEmpty,
} from '../../look/saved-values'
import css from './sign-in-hero.module.css'

/** The picture, the video or the wall of moving product pictures above or behind the sign-in form. */
export function SignInHero({ hero }: { hero: JsonRecord }) {
  const source = parseMediaUrl(hero.uri)
  const isWall = hero.kind === 'wall'
  if (!source && !isWall) return null
  const isBehind = hero.position === 'behind'
  const overlay = parseColorString(hero.overlayColor)
  const overlayOpacity = parseNumber(hero.overlayOpacity)
  const fit: CSSProperties = { objectFit: hero.fit === 'contain' ? 'contain' : 'cover' }
  return (
    <div
      className={css.hero}
      data-behind={isBehind || undefined}
      data-fade={(!isBehind && hero.fade !== false) || undefined}
      style={{
        height: isBehind ? undefined : (parseNumber(hero.height) ?? 240),
        borderRadius: parseNumber(hero.radius),
      }}
      aria-hidden="true"
    >
      {isWall ? (
        <ProductWall wall={recordOrEmpty(hero.wall)} fillsScreen={isBehind} />
      ) : hero.type === 'video' ? (
        <video src={source} style={fit} autoPlay loop muted playsInline />
      ) : (
        <img src={source} alt="" style={fit} />
      )}
      {(overlay || isBehind) && (
        <span className={css.shade} style={{ background: overlay ?? '#000000', opacity: overlayOpacity ?? 0.45 }} />
      )}
    </div>
  )
}

const SCROLL_SECONDS = { slow: 90, normal: 55, fast: 30 }
const TILES_PER_ROW = 12
/** The height to fill with rows: a tall phone, plus a margin for the corners that tilted rows leave empty. */
const WALL_HEIGHT_PX = 1_080

/** Tilted, endlessly scrolling rows of product pictures. Every other row moves in the opposite direction. */
function ProductWall({ wall, fillsScreen }: { wall: JsonRecord; fillsScreen: boolean }) {
  const { catalogue } = useApp()
  const category = catalogue?.category(parseText(wall.categoryId))
  const products = (category && catalogue?.inCategory(category.id)) ?? catalogue?.products ?? []
  const pictures = products.flatMap(({ images }) => images[0]?.src ?? [])
  const [size, gap] = [parseNumber(wall.size) ?? 78, parseNumber(wall.gap) ?? 10]
  const savedRows = parseNumber(wall.rows) ?? 4
  const rows = fillsScreen ? Math.max(savedRows, Math.ceil(WALL_HEIGHT_PX / (size + gap))) : savedRows
  const style = {
    '--tile': `${size}px`,
    '--gap': `${gap}px`,
    '--round': `${parseNumber(wall.radius) ?? 16}px`,
    '--time': `${SCROLL_SECONDS[parseChoice(wall.speed, ['slow', 'normal', 'fast']) ?? 'normal']}s`,
    opacity: parseNumber(wall.opacity),
    rotate: `${parseNumber(wall.tilt) ?? -8}deg`,
  } as CSSProperties
  return (
    <div className={css.wall} data-still={wall.twinkle === false || undefined} style={style}>
      {Array.from({ length: rows }, (_, row) => {
        const tiles = Array.from({ length: TILES_PER_ROW }, (_, tile) => pictures[(row * 5 + tile) % pictures.length])
        return (
          <div key={row}>
            {[...tiles, ...tiles].map((src, index) => (
              <img key={index} src={src} alt="" style={{ animationDelay: `${-((index * 7 + row * 3) % 11)}s` }} />
            ))}
          </div>
        )
      })}
    </div>
  )
}

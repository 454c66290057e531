import type { CSSProperties } from 'react'
import { useApp } from '../app-context'
import css from './rating.module.css'

interface StarRatingProps {
  rating: number
  /** Height in CSS pixels. By default, the stars are as high as the surrounding text. */
  size?: number
  color?: string
  emptyColor?: string
}

/** Five stars, filled up to the rating. */
export function StarRating({ rating, size, color, emptyColor }: StarRatingProps) {
  const style = {
    '--star-size': size && `${size}px`,
    '--full': `${rating * 20}%`,
    '--star': color,
    '--star-empty': emptyColor,
  }
  return (
    <span
      className={css.stars}
      role="img"
      aria-label={useApp().texts('product.stars', { rating })}
      style={{ ...style, maskImage: `url("${new URL('icons/ionicons/star.svg', document.baseURI)}")` } as CSSProperties}
    />
  )
}

interface RatingSummaryProps {
  average: string
  count: number
  style?: CSSProperties
  color?: string
  emptyColor?: string
}

/** The average rating on a card, with the number of ratings. */
export const RatingSummary = ({ average, count, style, color, emptyColor }: RatingSummaryProps) => (
  <span className={css.rating} style={style}>
    <StarRating rating={Number(average)} color={color} emptyColor={emptyColor} />
    <span className={css.count}>({count})</span>
  </span>
)

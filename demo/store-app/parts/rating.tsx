import { Icon } from './icon'
import css from './rating.module.css'

/** Five stars, filled up to the rating. */
export function Stars({ rating, size = 14, color }: { rating: number; size?: number; color?: string }) {
  return (
    <span className={css.stars} role="img" aria-label={`${rating} of 5 stars`} style={{ color }}>
      {[1, 2, 3, 4, 5].map((star) => (
        <Icon
          key={star}
          size={size}
          name={rating >= star - 0.25 ? 'star' : rating >= star - 0.75 ? 'star-half' : 'star-outline'}
        />
      ))}
    </span>
  )
}

/** One star with the average beside it, for small cards. */
export function Rating({ average, count }: { average: string; count?: number }) {
  return (
    <span className={css.rating}>
      <Icon name="star" size={11} />
      {average}
      {count !== undefined && <span className={css.count}>({count})</span>}
    </span>
  )
}

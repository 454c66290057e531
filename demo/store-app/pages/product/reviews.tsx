import { useEffect, useState } from 'react'
import { useApp, useShopperState } from '../../app-context'
import { lowerCaseForSentence } from '../../look/texts'
import { Button } from '../../parts/button'
import { Icon } from '../../parts/icon'
import { StarRating } from '../../parts/rating'
import { BottomSheet } from '../../parts/sheet'
import { Skeleton } from '../../parts/skeleton'
import type { Product, Review } from '../../service'
import css from './reviews.module.css'

/** The reviews of a product, with a button to write one. */
export function Reviews({ product, canWrite }: { product: Product; canWrite: boolean }) {
  const { language, texts } = useApp()
  const reviews = useReviews(product.id)
  const [isWriting, setWriting] = useState(false)
  return (
    <div className={css.reviews} aria-busy={!reviews}>
      <p className={css.average}>
        <b>{product.average_rating}</b>
        <span>
          <StarRating rating={Number(product.average_rating)} size={17} />
          <small>
            {product.rating_count} {lowerCaseForSentence(texts('product.reviews'), language)}
          </small>
        </span>
      </p>
      {reviews?.length === 0 && <p>{texts('product.noReviewsYet')}</p>}
      {reviews?.map(({ id, author, rating, text, date }) => (
        <article key={id}>
          <header>
            <b>{author || texts('product.anonymous')}</b>
            <time dateTime={date}>
              {new Date(date).toLocaleDateString(language, { day: 'numeric', month: 'short' })}
            </time>
          </header>
          <StarRating rating={rating} size={12} />
          <p>{text}</p>
        </article>
      )) ?? <Skeleton style={{ height: 80 }} />}
      {canWrite && (
        <Button kind="secondary" icon="create-outline" onClick={() => setWriting(true)}>
          {texts('product.writeReview')}
        </Button>
      )}
      {isWriting && <ReviewForm product={product} onClose={() => setWriting(false)} />}
    </div>
  )
}

function ReviewForm({ product, onClose }: { product: Product; onClose: () => void }) {
  const { go, notify, texts } = useApp()
  const { account } = useShopperState()
  const [rating, setRating] = useState(0)
  const [text, setText] = useState('')
  const [problem, setProblem] = useState('')
  if (!account) {
    return (
      <BottomSheet title={texts('reviews.title')} onClose={onClose}>
        <p>{texts('product.loginToReview')}</p>
        <Button onClick={() => go({ page: 'login' })}>{texts('auth.login')}</Button>
      </BottomSheet>
    )
  }
  const send = () => {
    if (rating === 0) return setProblem(texts('alerts.selectRating'))
    if (!text.trim()) return setProblem(texts('alerts.writeReview'))
    notify(texts('alerts.reviewSubmitted'))
    onClose()
  }
  return (
    <BottomSheet title={texts('reviews.title')} onClose={onClose}>
      <p className={css.about}>{texts('reviews.reviewingProduct', { name: product.name })}</p>
      <fieldset className={css.choose} aria-label={texts('reviews.yourRating')}>
        {[1, 2, 3, 4, 5].map((star) => (
          <button
            key={star}
            type="button"
            aria-label={texts('product.stars', { rating: star })}
            aria-pressed={star === rating}
            onClick={() => setRating(star)}
          >
            <Icon name={star <= rating ? 'star' : 'star-outline'} size={34} />
          </button>
        ))}
      </fieldset>
      <textarea
        className={css.words}
        aria-label={texts('reviews.yourReview')}
        placeholder={texts('reviews.reviewPlaceholder')}
        rows={4}
        value={text}
        onChange={({ target }) => setText(target.value)}
      />
      <small>{texts('reviews.reviewingAs', { name: account.firstName })}</small>
      {problem && (
        <p className={css.problem} role="alert">
          {problem}
        </p>
      )}
      <Button onClick={send}>{texts('reviews.submit')}</Button>
    </BottomSheet>
  )
}

function useReviews(productId: string): Review[] | null {
  const { service } = useApp()
  const [reviews, setReviews] = useState<Review[] | null>(null)
  useEffect(() => {
    let isCurrent = true // ignores a late response for the previous product
    service.reviews(productId).then(
      (response) => isCurrent && setReviews(response),
      () => isCurrent && setReviews([]),
    )
    return () => {
      isCurrent = false
    }
  }, [service, productId])
  return reviews
}

import type { CSSProperties } from 'react'
import css from './skeleton.module.css'

export const Skeleton = ({ style }: { style?: CSSProperties }) => <span className={css.skeleton} style={style} />

export function CardSkeleton() {
  return (
    <div className={css.card}>
      <Skeleton style={{ aspectRatio: 1 }} />
      <Skeleton style={{ height: 12, width: '80%' }} />
      <Skeleton style={{ height: 12, width: '40%' }} />
    </div>
  )
}

import styles from './skeleton.module.css'

/** Shimmering lines while texts are loading, with a label for screen readers. */
export function Skeleton({ lines = 2, label }: { lines?: number; label: string }) {
  return (
    <div role="status" className={styles.skeleton} data-loading="">
      {Array.from({ length: lines }, (_, line) => (
        <i key={line} aria-hidden="true" />
      ))}
      <p>{label}</p>
    </div>
  )
}

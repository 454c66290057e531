import styles from './skeleton.module.css'

/** A loading placeholder of shimmering lines, with a label for screen readers. */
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

import styles from './spinner.module.css'

/** A loading spinner. It is hidden from screen readers, so the text next to it has to say what is in progress. */
export function Spinner({ size = 14 }: { size?: number }) {
  return <span className={styles.spinner} style={{ width: size, height: size }} aria-hidden="true" />
}

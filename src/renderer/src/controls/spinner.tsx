import styles from './spinner.module.css'

/** A spinning ring. The text beside it has to say what is in progress. */
export function Spinner({ size = 14 }: { size?: number }) {
  return <span className={styles.spinner} style={{ width: size, height: size }} aria-hidden="true" />
}

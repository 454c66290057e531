import styles from './spinner.module.css'

/** A turning ring. Whoever shows it names what is under way beside it. */
export function Spinner({ size = 14 }: { size?: number }) {
  return <span className={styles.spinner} style={{ width: size, height: size }} aria-hidden="true" />
}

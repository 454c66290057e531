import logoMark from '../assets/brand/logo-mark.svg'
import styles from './logo-mark.module.css'

export function LogoMark({ size }: { size: number }) {
  return <img className={styles.mark} src={logoMark} width={size} height={size} alt="" draggable={false} />
}

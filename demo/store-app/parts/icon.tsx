import type { CSSProperties } from 'react'
import css from './icon.module.css'

interface IconProps {
  name: string
  /** In points. */
  size?: number
  set?: 'ionicons' | 'lucide'
  color?: string
}

/** One of the icons that a design may name, in the colour of the text around it. A name without icon draws nothing. */
export function Icon({ name, size = 20, set = 'ionicons', color }: IconProps) {
  const known = /^[a-z\d-]+$/.test(name)
  const style: CSSProperties = { width: size, height: size, color }
  if (known) style.maskImage = `url("${new URL(`icons/${set}/${name}.svg`, document.baseURI)}")`
  return <span aria-hidden="true" className={css.icon} style={style} hidden={!known} />
}

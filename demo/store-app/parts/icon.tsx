import type { CSSProperties } from 'react'
import { own } from '#shared/records'
import { ICON_LETTERS } from '../look/icon-letters'
import css from './icon.module.css'

interface IconProps {
  name: string
  /** In points. */
  size?: number
  set?: 'ionicons' | 'lucide'
  color?: string
  /** The buttons of an app's bars are boxes in boxes. */
  tag?: 'span' | 'div'
}

/** One of the icons that a design may name, in the colour of the text around it. A name without icon draws nothing. */
export function Icon({ name, size = 20, set = 'ionicons', color, tag: Tag = 'span' }: IconProps) {
  const letter = set === 'ionicons' ? own(ICON_LETTERS, name) : undefined
  const style: CSSProperties = { width: size, height: size, color }
  if (letter) {
    return (
      <Tag aria-hidden="true" className={css.letter} style={{ ...style, fontSize: size }}>
        {String.fromCodePoint(letter)}
      </Tag>
    )
  }
  const isKnown = /^[a-z\d-]+$/.test(name)
  if (isKnown) style.maskImage = `url("${new URL(`icons/${set}/${name}.svg`, document.baseURI)}")`
  return <Tag aria-hidden="true" className={css.icon} style={style} hidden={!isKnown} />
}

import type { CSSProperties } from 'react'
import { own } from '#shared/records'
import { ICON_LETTERS } from '../look/icon-letters'
import css from './icon.module.css'

interface IconProps {
  name: string
  /** In CSS pixels. */
  size?: number
  set?: 'ionicons' | 'lucide'
  color?: string
  /** `div` is for the buttons in the app's bars, which are nested boxes. */
  tag?: 'span' | 'div'
}

/** An icon that a design can name, in the colour of the text around it. An invalid name renders nothing. */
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

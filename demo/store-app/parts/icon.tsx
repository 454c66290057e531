import type { CSSProperties } from 'react'
import { getOwn } from '#shared/records'
import { ICON_CODE_POINTS } from '../look/icon-letters'
import css from './icon.module.css'

interface IconProps {
  name: string
  /** Width and height in CSS pixels. */
  size?: number
  set?: 'ionicons' | 'lucide'
  color?: string
  /** The HTML element. The application's page checks only recognise a back arrow in a `div`. */
  tag?: 'span' | 'div'
}

/** Renders an icon by name, such as "heart-outline", in the surrounding text colour. Invalid names render nothing. */
export function Icon({ name, size = 20, set = 'ionicons', color, tag: Tag = 'span' }: IconProps) {
  const codePoint = set === 'ionicons' ? getOwn(ICON_CODE_POINTS, name) : undefined
  const style: CSSProperties = { width: size, height: size, color }
  if (codePoint) {
    return (
      <Tag aria-hidden="true" className={css.letter} style={{ ...style, fontSize: size }}>
        {String.fromCodePoint(codePoint)}
      </Tag>
    )
  }
  const isValidName = /^[a-z\d-]+$/.test(name)
  if (isValidName) style.maskImage = `url("${new URL(`icons/${set}/${name}.svg`, document.baseURI)}")`
  return <Tag aria-hidden="true" className={css.icon} style={style} hidden={!isValidName} />
}

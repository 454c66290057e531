import { getOwn } from '#shared/records'
import { parseColorString } from '../look/saved-values'
import { FESTIVE_DRAWINGS } from './drawings'

/** Renders a festive drawing by its name, with an optional colour: "holi.splash:#ec4899". */
export function FestiveDrawing({ art, size }: { art: string; size: number }) {
  const [name = '', tint] = art.split(':')
  const draw = getOwn(FESTIVE_DRAWINGS, name)
  if (!draw) return null
  return (
    <svg width={size} height={size} viewBox="0 0 64 64" aria-hidden="true">
      {draw(parseColorString(tint) ?? '')}
    </svg>
  )
}

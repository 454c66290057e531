import type { ReactNode } from 'react'

/** Returns SVG content for a 64 × 64 view box. The tint replaces the main colour of the drawing, unless it is empty. */
type DrawingRenderer = (tint: string) => ReactNode

const GOLD = '#f5b82e'
const FLAME = '#ffd45e'

/** Repeats a shape in a circle around the centre of the drawing. */
const repeatInCircle = (count: number, shape: (index: number) => ReactNode, startAngle = 0) =>
  Array.from({ length: count }, (_, index) => (
    <g key={index} transform={`rotate(${startAngle + (index * 360) / count} 32 32)`}>
      {shape(index)}
    </g>
  ))

const flame = (x: number, y: number, size = 1) => (
  <g transform={`translate(${x} ${y}) scale(${size})`}>
    <path d="M0-16C6-8 7-4 7 0A7 7 0 0 1-7 0C-7-4-6-8 0-16Z" fill="#ff9a2e" />
    <path d="M0-9C3-5 4-2 4 1A4 4 0 0 1-4 1C-4-2-3-5 0-9Z" fill={FLAME} />
  </g>
)

const flower = (x: number, y: number, size: number, color: string) => (
  <g transform={`translate(${x - 32 * size} ${y - 32 * size}) scale(${size})`}>
    {repeatInCircle(12, () => (
      <circle cx="32" cy="12" r="9" fill={color} />
    ))}
    {repeatInCircle(
      8,
      () => (
        <circle cx="32" cy="20" r="8" fill={color} stroke="#00000018" />
      ),
      20,
    )}
    <circle cx="32" cy="32" r="9" fill="#d9731a" />
  </g>
)

const rangoli =
  (petalColor: string, innerColor: string): DrawingRenderer =>
  (tint) => (
    <>
      {repeatInCircle(8, () => (
        <path d="M32 2C39 11 39 18 32 25C25 18 25 11 32 2Z" fill={tint || petalColor} />
      ))}
      {repeatInCircle(
        8,
        () => (
          <circle cx="32" cy="9" r="3" fill={innerColor} />
        ),
        22.5,
      )}
      <circle cx="32" cy="32" r="10" fill={innerColor} />
      <circle cx="32" cy="32" r="5" fill={GOLD} />
    </>
  )

/** The festive drawings available to designs, keyed by name. */
export const FESTIVE_DRAWINGS: Readonly<Record<string, DrawingRenderer>> = {
  'diwali.diya': (tint) => (
    <>
      {flame(32, 27, 1.15)}
      <path d="M6 34C14 39 50 39 58 34C56 50 45 58 32 58S8 50 6 34Z" fill={tint || '#b5532a'} />
      <path d="M6 34C14 39 50 39 58 34C54 30 10 30 6 34Z" fill="#7d3517" />
      <path d="M18 47h28M24 53h16" stroke={GOLD} strokeWidth="2.5" strokeDasharray="1 4" strokeLinecap="round" />
    </>
  ),
  'diwali.lantern': (tint) => (
    <>
      <path d="M32 0v9" stroke={GOLD} strokeWidth="2" />
      <path d="M32 8L52 26L42 44H22L12 26Z" fill={tint || '#e2483d'} />
      <path d="M32 8L40 26L36 44H28L24 26Z" fill={FLAME} />
      <path d="M12 26H52" stroke={GOLD} strokeWidth="2.5" />
      <path d="M24 44v14M32 44v18M40 44v14" stroke={tint || '#e2483d'} strokeWidth="3" strokeLinecap="round" />
    </>
  ),
  'diwali.rangoli': rangoli('#e2483d', '#8e44ad'),
  'diwali.firework': (tint) =>
    repeatInCircle(12, (index) => (
      <>
        <path d="M32 24V10" stroke={index % 2 ? GOLD : tint || '#ff5e7e'} strokeWidth="2.5" strokeLinecap="round" />
        <circle cx="32" cy="4" r="2.4" fill={index % 2 ? GOLD : tint || '#ff5e7e'} />
      </>
    )),
  'diwali.marigold': (tint) => flower(32, 32, 1, tint || '#f6a21e'),
  'diwali.toran': (tint) => (
    <>
      <path d="M0 6C16 16 48 16 64 6" fill="none" stroke="#7a9a3a" strokeWidth="2.5" />
      {[6, 19, 32, 45, 58].map((x, index) => (
        <g key={x}>
          <path d={`M${x} 12c5 8 5 16 0 24c-5-8-5-16 0-24Z`} fill="#6f9b3c" />
          {flower(x, index % 2 ? 12 : 10, 0.2, tint || '#f6a21e')}
          {flower(x, 42 - Math.abs(x - 32) / 4, 0.16, '#e8662a')}
        </g>
      ))}
    </>
  ),
  'diwali.sparkler': (tint) => (
    <>
      <path d="M34 34L56 62" stroke="#8a8f98" strokeWidth="2.5" strokeLinecap="round" />
      {repeatInCircle(14, (index) => (
        <path d={`M32 27V${index % 2 ? 8 : 14}`} stroke={tint || FLAME} strokeWidth="2" strokeLinecap="round" />
      ))}
      <circle cx="32" cy="32" r="5" fill="#fff6d8" />
    </>
  ),
  'diwali.coin': (tint) => (
    <>
      <circle cx="32" cy="32" r="27" fill={tint || '#e0a21b'} />
      <circle cx="32" cy="32" r="21" fill={FLAME} />
      {repeatInCircle(4, () => (
        <path d="M32 14C37 20 37 25 32 30C27 25 27 20 32 14Z" fill={tint || '#e0a21b'} />
      ))}
    </>
  ),
  'diwali.lights': (tint) => (
    <>
      <path d="M0 14C16 28 48 28 64 14" fill="none" stroke="#6b5a3a" strokeWidth="2" />
      {[6, 19, 32, 45, 58].map((x, index) => (
        <path
          key={x}
          d={`M${x} ${24 - Math.abs(x - 32) / 4}c6 7 5 14 0 17c-5-3-6-10 0-17Z`}
          fill={index % 2 ? FLAME : tint || '#ff7a59'}
        />
      ))}
    </>
  ),
  'holi.pichkari': (tint) => (
    <g transform="rotate(-32 32 32)">
      <rect x="14" y="25" width="34" height="14" rx="6" fill={tint || '#2f9edb'} />
      <rect x="2" y="29" width="14" height="6" rx="3" fill="#f2b632" />
      <rect x="0" y="23" width="5" height="18" rx="2.5" fill="#e0457b" />
      <path d="M48 28l7 2v4l-7 2Z" fill="#f2b632" />
      <circle cx="59" cy="28" r="2.5" fill="#e0457b" />
      <circle cx="62" cy="34" r="2" fill="#35b57c" />
      <path d="M22 25v14M30 25v14" stroke="#ffffff88" strokeWidth="3" />
    </g>
  ),
  'holi.cloud': (tint) => (
    <>
      <path d="M12 46a12 12 0 0 1 2-23a16 16 0 0 1 30-4a14 14 0 0 1 8 27Z" fill={tint || '#ec4899'} opacity="0.85" />
      <path d="M20 50a9 9 0 0 1 3-17a12 12 0 0 1 22 0a9 9 0 0 1 2 17Z" fill="#ffffff" opacity="0.35" />
    </>
  ),
  'holi.bowl': (tint) => (
    <>
      <path d="M10 34C16 14 26 12 32 20C38 10 50 14 54 34Z" fill={tint || '#ec4899'} />
      <path d="M6 34H58C57 50 46 58 32 58S7 50 6 34Z" fill="#c98a3a" />
      <path d="M12 42H52" stroke={FLAME} strokeWidth="2.5" strokeDasharray="2 4" />
    </>
  ),
  'holi.splash': (tint) => (
    <>
      <path
        d="M32 8c6 5 8 8 15 6c6-1 8 4 4 9c-4 6 2 8 6 12c3 4-1 8-7 6c-7-1-7 5-8 11c-1 6-7 6-10 0c-3-5-7-4-12-1c-5 2-9-2-6-7c3-6 0-8-6-11c-5-3-3-8 3-8c7 0 7-5 7-10c0-7 8-11 14-7Z"
        fill={tint || '#8b5cf6'}
      />
      <circle cx="56" cy="10" r="4" fill={tint || '#8b5cf6'} />
      <circle cx="7" cy="54" r="3" fill={tint || '#8b5cf6'} />
    </>
  ),
  'holi.rangoli': rangoli('#ec4899', '#2f9edb'),
  'holi.petal': (tint) => (
    <>
      <path d="M14 54C6 30 26 8 54 8C56 36 36 58 14 54Z" fill={tint || '#f472b6'} />
      <path d="M16 52C26 38 36 26 50 14" stroke="#ffffff88" strokeWidth="2.5" fill="none" strokeLinecap="round" />
    </>
  ),
  'christmas.tree': (tint) => (
    <>
      <rect x="28" y="52" width="8" height="10" fill="#8a5a34" />
      <path d="M32 6L46 24H39L52 40H43L56 54H8L21 40H12L25 24H18Z" fill={tint || '#2d7d55'} />
      <circle cx="26" cy="36" r="3" fill="#e2483d" />
      <circle cx="40" cy="46" r="3" fill={GOLD} />
      <circle cx="33" cy="22" r="2.6" fill={FLAME} />
    </>
  ),
  'christmas.gift': (tint) => (
    <>
      <rect x="8" y="26" width="48" height="34" rx="3" fill={tint || '#c8393b'} />
      <rect x="5" y="19" width="54" height="11" rx="3" fill={tint || '#c8393b'} stroke="#00000022" />
      <rect x="28" y="19" width="8" height="41" fill={GOLD} />
      <path d="M32 19C22 2 8 10 32 19C56 10 42 2 32 19Z" fill="none" stroke={GOLD} strokeWidth="4" />
    </>
  ),
  'christmas.bauble': (tint) => (
    <>
      <path d="M32 0V12" stroke="#c9a24a" strokeWidth="2" />
      <rect x="27" y="10" width="10" height="7" rx="2" fill={GOLD} />
      <circle cx="32" cy="38" r="22" fill={tint || '#c8393b'} />
      <path d="M11 34C22 42 42 42 53 34" stroke="#ffffffaa" strokeWidth="3" fill="none" />
      <circle cx="24" cy="28" r="4" fill="#ffffff77" />
    </>
  ),
  'christmas.star': (tint) => (
    <path d="M32 3L40 23L61 25L45 39L50 60L32 48L14 60L19 39L3 25L24 23Z" fill={tint || GOLD} stroke="#ffffff66" />
  ),
  'christmas.snowflake': (tint) =>
    repeatInCircle(6, () => (
      <path
        d="M32 32V5M32 14l-6-6M32 14l6-6M32 22l-5-5M32 22l5-5"
        stroke={tint || '#a9d6f5'}
        strokeWidth="3"
        strokeLinecap="round"
        fill="none"
      />
    )),
  'christmas.candycane': (tint) => (
    <>
      <path d="M42 60V22a11 11 0 0 0-22 0v4" fill="none" stroke="#ffffff" strokeWidth="10" strokeLinecap="round" />
      <path
        d="M42 60V22a11 11 0 0 0-22 0v4"
        fill="none"
        stroke={tint || '#d8363a'}
        strokeWidth="10"
        strokeDasharray="7 7"
      />
    </>
  ),
}

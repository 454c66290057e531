import type { ReactNode } from 'react'

/** The illustrations of the tour: SVG drawings of the application's own screens, without text. */
export const TOUR_ILLUSTRATIONS = { designer: Designer, 'live-preview': LivePreview, preview: GoLive }

export type TourIllustrationName = keyof typeof TOUR_ILLUSTRATIONS

const INK = '#2b2a3a'
const GREY = '#e3e1ec'
const PALE = '#f4f3f9'
const INDIGO = '#4f46e5'
const LILAC = '#e4e2ff'
const CLAY = '#d98f6c'
const SAND = '#f3dfcc'
const LEAF = '#5d8f78'
const MINT = '#dcebe2'

/** Illustration of the Design tab: the merchant describes a look in the chat, and the phone shows it. */
function Designer() {
  return (
    <Illustration>
      <AppWindow>
        <ChatBubble x={100} y={66} width={128} lineWidths={[96, 64]} />
        <Line x={100} y={128} width={118} />
        <Line x={100} y={141} width={88} />
        {[0, 1, 2].map((row) => (
          <g key={row} transform={`translate(100 ${160 + row * 24})`}>
            <CheckMark />
            <Line x={20} y={4} width={[84, 66, 92][row] ?? 0} />
          </g>
        ))}
        <rect x="96" y="300" width="152" height="34" rx="12" fill="#fff" stroke={GREY} strokeWidth="1.5" />
        <Line x={108} y={313.5} width={62} />
        <circle cx="231" cy="317" r="10" fill={INDIGO} />
        <path
          d="M231 321.5v-8.5m-3.8 3.7 3.8-3.8 3.8 3.8"
          fill="none"
          stroke="#fff"
          strokeWidth="1.8"
          strokeLinecap="round"
          strokeLinejoin="round"
        />
        <path d="M265 44v337" stroke={GREY} strokeWidth="1.5" />
      </AppWindow>
      <Phone x={352} y={52} height={296}>
        <ShopHome />
      </Phone>
      <g transform="translate(528 128)">
        <FloatingCard width={86} height={112}>
          {[CLAY, LEAF, INDIGO, SAND, INK, '#f0b94d'].map((colour, index) => (
            <circle key={colour} cx={24 + (index % 2) * 38} cy={24 + Math.floor(index / 2) * 32} r="11" fill={colour} />
          ))}
          <circle cx="24" cy="24" r="14.5" fill="none" stroke={INDIGO} strokeWidth="2" />
        </FloatingCard>
      </g>
    </Illustration>
  )
}

/** Illustration of an update: one phone shows the change, and the customers' phones receive it. */
function LivePreview() {
  return (
    <Illustration>
      <circle cx="232" cy="200" r="142" fill={LILAC} opacity=".45" />
      <circle cx="232" cy="200" r="196" fill={LILAC} opacity=".28" />
      <g fill="none" stroke={INDIGO} strokeWidth="2" strokeLinecap="round" strokeDasharray="1 8" opacity=".7">
        <path d="M312 150c50-46 92-56 130-50" />
        <path d="M314 200h190" />
        <path d="M312 250c50 46 92 56 130 50" />
      </g>
      <Phone x={150} y={34} height={332}>
        <ShopHome />
      </Phone>
      {[
        { x: 456, y: 32, look: 'clay' as const },
        { x: 520, y: 140, look: 'leaf' as const },
        { x: 456, y: 248, look: 'clay' as const },
      ].map(({ x, y, look }) => (
        <g key={y}>
          <Phone x={x} y={y} height={122}>
            <ShopHome look={look} />
          </Phone>
          <g transform={`translate(${x + 46} ${y + 96}) scale(1.5)`}>
            <circle cx="6.5" cy="6.5" r="9" fill="#fff" />
            <CheckMark />
          </g>
        </g>
      ))}
    </Illustration>
  )
}

/** Illustration of the finished app between its pages in the two app stores. */
function GoLive() {
  return (
    <Illustration>
      <circle cx="340" cy="200" r="170" fill={LILAC} opacity=".4" />
      <AppStorePage x={66} y={76} colour={INDIGO} />
      <AppStorePage x={452} y={112} colour={LEAF} />
      <Phone x={262} y={26} height={348}>
        <ShopHome />
      </Phone>
    </Illustration>
  )
}

function AppStorePage({ x, y, colour }: { x: number; y: number; colour: string }) {
  return (
    <g transform={`translate(${x} ${y})`}>
      <FloatingCard width={164} height={212}>
        <rect x="16" y="16" width="44" height="44" rx="11" fill={INK} />
        <path d={AWNING} transform="translate(25 25.5) scale(.82)" fill="#fff" />
        <Line x={72} y={22} width={62} dark />
        <Line x={72} y={36} width={42} />
        <rect x="72" y="46" width="40" height="15" rx="7.5" fill={colour} />
        {[0, 1, 2, 3, 4].map((star) => (
          <path key={star} d={STAR} transform={`translate(${16 + star * 15} 74)`} fill="#f0b94d" />
        ))}
        <Line x={102} y={77} width={30} />
        {[0, 1, 2].map((shot) => (
          <g key={shot} transform={`translate(${16 + shot * 46} 100)`}>
            <rect width="40" height="76" rx="7" fill={[SAND, MINT, LILAC][shot]} />
            <rect x="9" y="20" width="22" height="56" rx="4" fill="#fff" />
            <rect x="12" y="25" width="16" height="16" rx="3" fill={[CLAY, LEAF, INDIGO][shot]} opacity=".75" />
            <Line x={12} y={47} width={16} thin />
            <Line x={12} y={53} width={10} thin />
            <Line x={10} y={9} width={20} thin />
          </g>
        ))}
        <Line x={16} y={190} width={110} />
      </FloatingCard>
    </g>
  )
}

const AWNING =
  'M6 3h5.2v7.6a4.1 4.1 0 0 1-8.2 0V6a3 3 0 0 1 3-3ZM20.8 3H26a3 3 0 0 1 3 3v4.6a4.1 4.1 0 0 1-8.2 0ZM12.4 3h7.2v23a3 3 0 0 1-3 3h-1.2a3 3 0 0 1-3-3Z'
const STAR = 'm5.5 0 1.7 3.6 3.9.5L8.2 6.8l.8 3.9-3.5-1.9L2 10.7l.8-3.9L0 4.1l3.9-.5Z'

function Illustration({ children }: { children: ReactNode }) {
  return (
    <svg viewBox="0 0 680 400" aria-hidden="true">
      {children}
    </svg>
  )
}

function AppWindow({ children }: { children: ReactNode }) {
  return (
    <g>
      <rect x="14" y="22" width="652" height="372" rx="22" fill={INK} opacity=".035" />
      <rect x="19" y="17" width="642" height="370" rx="18" fill={INK} opacity=".035" />
      <rect x="22" y="12" width="636" height="370" rx="16" fill="#fff" stroke={GREY} strokeWidth="1.5" />
      <path d="M265 44h392v322a15 15 0 0 1-15 15H265Z" fill={PALE} />
      <path d="M80 13v368M22.5 44H657" stroke={GREY} strokeWidth="1.5" />
      <path d={AWNING} transform="translate(41 18) scale(.66)" fill={INK} />
      {[0, 1, 2, 3, 4, 5, 6].map((tab) => (
        <rect key={tab} x="38" y={62 + tab * 30} width="26" height="18" rx="6" fill={tab === 0 ? LILAC : PALE} />
      ))}
      {children}
    </g>
  )
}

function FloatingCard({ width, height, children }: { width: number; height: number; children: ReactNode }) {
  return (
    <g>
      <rect x="-2" y="8" width={width + 4} height={height} rx="18" fill={INK} opacity=".07" />
      <rect width={width} height={height} rx="16" fill="#fff" stroke={GREY} strokeWidth="1.5" />
      {children}
    </g>
  )
}

function ChatBubble({ x, y, width, lineWidths }: { x: number; y: number; width: number; lineWidths: number[] }) {
  return (
    <g transform={`translate(${x} ${y})`}>
      <rect width={width + 16} height={lineWidths.length * 13 + 17} rx="12" fill={LILAC} />
      {lineWidths.map((lineWidth, index) => (
        <Line key={lineWidth} x={13} y={12 + index * 13} width={lineWidth} colour={INDIGO} />
      ))}
    </g>
  )
}

interface LineProps {
  x: number
  y: number
  width: number
  dark?: boolean
  thin?: boolean
  colour?: string
}

function Line({ x, y, width, dark, thin, colour }: LineProps) {
  const height = thin ? 3 : 6
  const fill = colour ?? (dark ? INK : '#d9d7e4')
  return <rect x={x} y={y} width={width} height={height} rx={height / 2} fill={fill} opacity={colour ? 0.5 : 1} />
}

function CheckMark() {
  return (
    <g>
      <circle cx="6.5" cy="6.5" r="6.5" fill={LEAF} />
      <path
        d="m3.7 6.7 2 2 3.7-3.9"
        fill="none"
        stroke="#fff"
        strokeWidth="1.5"
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </g>
  )
}

function Phone({ x, y, height, children }: { x: number; y: number; height: number; children: ReactNode }) {
  const scale = height / 320
  return (
    <g transform={`translate(${x} ${y}) scale(${scale})`}>
      <rect x="-3" y="10" width="160" height="320" rx="30" fill={INK} opacity=".1" />
      <rect width="154" height="320" rx="28" fill={INK} />
      <rect x="5" y="5" width="144" height="310" rx="23.5" fill="#fff" />
      {children}
      <rect x="56" y="12" width="42" height="11" rx="5.5" fill={INK} />
    </g>
  )
}

/** The home page of an example shop, which sells pots and plants. */
function ShopHome({ look = 'clay' }: { look?: 'clay' | 'leaf' }) {
  const [strong, soft] = look === 'clay' ? [CLAY, SAND] : [LEAF, MINT]
  return (
    <g>
      <Line x={18} y={38} width={52} dark />
      <circle cx="131" cy="41" r="6" fill={soft} />
      <rect x="15" y="56" width="124" height="20" rx="10" fill={PALE} />
      <Line x={26} y={63.5} width={44} thin />
      <rect x="15" y="86" width="124" height="74" rx="13" fill={soft} />
      <circle cx="108" cy="112" r="15" fill="#fff" opacity=".65" />
      <path d="M92 160c0-8 1-12 4-16 2-3 2-6 1-9h20c-1 3-1 6 1 9 3 4 4 8 4 16Z" fill={strong} />
      <path d="M107 135c-1-12-6-18-13-20 0 9 4 16 13 20Zm0 0c0-14 5-21 13-24 1 11-3 19-13 24Z" fill={LEAF} />
      <Line x={26} y={104} width={48} dark />
      <Line x={26} y={117} width={34} dark />
      <rect x="26" y="133" width="36" height="14" rx="7" fill={strong} />
      {[SAND, MINT, LILAC, '#fbe9c5'].map((colour, index) => (
        <circle key={colour} cx={29 + index * 32} cy="181" r="12.5" fill={colour} />
      ))}
      <ShopItem x={15} colour={MINT}>
        <path d="M20 47c-4 0-7-2-7-6V30h26v11c0 4-3 6-7 6Z" fill={CLAY} />
        <path d="M26 30c-2-9-7-12-13-12 1 8 5 12 13 12Zm0 0c0-11 4-16 11-18 1 10-3 16-11 18Z" fill={LEAF} />
      </ShopItem>
      <ShopItem x={81} colour={SAND}>
        <path d="M19 47c-5-5-6-13-2-18 3-4 4-7 3-13h18c-1 6 0 9 3 13 4 5 3 13-2 18Z" fill="#fff" />
        <path d="M15.5 35h27" stroke={strong} strokeWidth="3" />
      </ShopItem>
      <path d="M5 284h144" stroke={GREY} strokeWidth="1.5" />
      {[0, 1, 2, 3].map((tab) => (
        <rect key={tab} x={24 + tab * 32} y="292" width="11" height="11" rx="4" fill={tab === 0 ? strong : GREY} />
      ))}
    </g>
  )
}

function ShopItem({ x, colour, children }: { x: number; colour: string; children: ReactNode }) {
  return (
    <g transform={`translate(${x} 205)`}>
      <rect width="58" height="52" rx="10" fill={colour} />
      {children}
      <Line x={2} y={59} width={38} thin />
      <Line x={2} y={66} width={22} thin dark />
    </g>
  )
}

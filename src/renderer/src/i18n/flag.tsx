import type { ReactNode } from 'react'
import type { LanguageCode } from '#shared/languages'

const STAR = 'm0-2.6.6 1.8h1.9L1 .3l.6 1.8L0 1-1.6 2.1-1 .3-2.5-.8h1.9Z'

/** SVGs instead of flag emoji, which Windows shows as two letters. */
const FLAGS: Record<LanguageCode, ReactNode> = {
  en: (
    <>
      <path fill="#223d7c" d="M0 0h21v15H0Z" />
      <path stroke="#fff" strokeWidth="3.2" d="m0 0 21 15M21 0 0 15" />
      <path stroke="#c8293a" strokeWidth="1.1" d="m0 0 21 15M21 0 0 15" />
      <path stroke="#fff" strokeWidth="5" d="M10.5 0v15M0 7.5h21" />
      <path stroke="#c8293a" strokeWidth="2.8" d="M10.5 0v15M0 7.5h21" />
    </>
  ),
  es: horizontalStripes('#c8293a', '#f3c03c', '#c8293a', 4, 7),
  fr: verticalStripes('#2a4a9b', '#fff', '#d8303f'),
  de: horizontalStripes('#222', '#d8303f', '#f3c03c'),
  pt: (
    <>
      <path fill="#1d7a48" d="M0 0h8.5v15H0Z" />
      <path fill="#d8303f" d="M8.5 0H21v15H8.5Z" />
      <circle cx="8.5" cy="7.5" r="3" fill="#f3c03c" />
      <circle cx="8.5" cy="7.5" r="1.4" fill="#fff" />
    </>
  ),
  it: verticalStripes('#27905a', '#fff', '#d8303f'),
  nl: horizontalStripes('#b92637', '#fff', '#2a4a9b'),
  hi: (
    <>
      {horizontalStripes('#f19a3e', '#fff', '#27855a')}
      <circle cx="10.5" cy="7.5" r="1.7" fill="none" stroke="#2a4a9b" strokeWidth=".8" />
    </>
  ),
  ar: (
    <>
      <path fill="#1d7a48" d="M0 0h21v15H0Z" />
      <path
        stroke="#fff"
        strokeWidth="1"
        strokeLinecap="round"
        d="M5.5 10.5h10M6 6.5c1 1.2 2 .2 2.6-.8.3 1.8 2.3 1.7 2.7 0 .4 1.6 2.2 1.7 3.7-.2"
        fill="none"
      />
    </>
  ),
  ja: (
    <>
      <path fill="#fff" d="M0 0h21v15H0Z" />
      <circle cx="10.5" cy="7.5" r="4" fill="#c8293a" />
    </>
  ),
  zh: (
    <>
      <path fill="#d8303f" d="M0 0h21v15H0Z" />
      <path fill="#f8d34c" d={STAR} transform="translate(5 5) scale(1.1)" />
      <g fill="#f8d34c">
        <circle cx="9.7" cy="2.4" r=".7" />
        <circle cx="11.2" cy="4.2" r=".7" />
        <circle cx="11.2" cy="6.5" r=".7" />
        <circle cx="9.7" cy="8.3" r=".7" />
      </g>
    </>
  ),
  ro: verticalStripes('#2a4a9b', '#f3c03c', '#d8303f'),
  tr: (
    <>
      <path fill="#d8303f" d="M0 0h21v15H0Z" />
      <circle cx="8" cy="7.5" r="3.6" fill="#fff" />
      <circle cx="9" cy="7.5" r="2.9" fill="#d8303f" />
      <path fill="#fff" d={STAR} transform="translate(12.8 7.5) rotate(-18) scale(.7)" />
    </>
  ),
}

export function Flag({ code }: { code: LanguageCode }) {
  return (
    <svg width="18" height="13" viewBox="0 0 21 15" aria-hidden="true" style={{ flex: 'none', borderRadius: 3 }}>
      {FLAGS[code]}
      <rect x=".5" y=".5" width="20" height="14" rx="3" fill="none" stroke="#000" opacity=".12" />
    </svg>
  )
}

function horizontalStripes(top: string, middle: string, bottom: string, from = 5, height = 5): ReactNode {
  return (
    <>
      <path fill={top} d="M0 0h21v15H0Z" />
      <path fill={middle} d={`M0 ${from}h21v${height}H0Z`} />
      <path fill={bottom} d={`M0 ${from + height}h21V15H0Z`} />
    </>
  )
}

function verticalStripes(start: string, middle: string, end: string): ReactNode {
  return (
    <>
      <path fill={start} d="M0 0h7v15H0Z" />
      <path fill={middle} d="M7 0h7v15H7Z" />
      <path fill={end} d="M14 0h7v15h-7Z" />
    </>
  )
}

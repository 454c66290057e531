import type { CSSProperties } from 'react'

/** Line drawings on a 24-unit square with rounded ends, in the colour of the text beside them. */
const DRAWINGS = {
  attach:
    'M19.5 11.2 12 18.7a4.6 4.6 0 0 1-6.5-6.5l7.8-7.8a3.1 3.1 0 0 1 4.4 4.4l-7.6 7.6a1.5 1.5 0 0 1-2.2-2.2l6.9-6.9',
  back: 'M19 12H5m6-6.5L4.5 12 11 18.5',
  bell: 'M6.5 10a5.5 5.5 0 0 1 11 0c0 4.5 2 6 2 6h-15s2-1.5 2-6Zm3.6 9.3a2.2 2.2 0 0 0 3.8 0',
  camera:
    'M8 4.5h8A3.5 3.5 0 0 1 19.5 8v8a3.5 3.5 0 0 1-3.5 3.5H8A3.5 3.5 0 0 1 4.5 16V8A3.5 3.5 0 0 1 8 4.5ZM12 8.7a3.3 3.3 0 1 1 0 6.6 3.3 3.3 0 0 1 0-6.6ZM16.2 7.7v.01',
  check: 'm5 12.8 4.5 4.5L19 7.5',
  'chevron-down': 'm6.5 9.5 5.5 5.5 5.5-5.5',
  'chevron-end': 'm9.5 6.5 5.5 5.5-5.5 5.5',
  clock: 'M12 3.5a8.5 8.5 0 1 1 0 17 8.5 8.5 0 0 1 0-17ZM12 7.5V12l3 2',
  close: 'm6.5 6.5 11 11m0-11-11 11',
  copy: 'M10.5 8.5h7a2 2 0 0 1 2 2v7a2 2 0 0 1-2 2h-7a2 2 0 0 1-2-2v-7a2 2 0 0 1 2-2ZM5.5 15.5a1 1 0 0 1-1-1v-8a2 2 0 0 1 2-2h8a1 1 0 0 1 1 1',
  download: 'M12 4v11m-4.5-4.2L12 15.3l4.5-4.5M4.5 19.5h15',
  edit: 'm4.5 19.5.9-4L15.9 5a1.9 1.9 0 0 1 2.7 0l.4.4a1.9 1.9 0 0 1 0 2.7L8.5 18.6l-4 .9ZM14 7l3 3',
  external: 'M13.5 4.5h6v6m0-6-8.5 8.5M10 5.5H6.5a2 2 0 0 0-2 2v10a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2V14',
  eye: 'M2.8 12S6 5.8 12 5.8 21.2 12 21.2 12 18 18.2 12 18.2 2.8 12 2.8 12Zm9.2-2.7a2.7 2.7 0 1 1 0 5.4 2.7 2.7 0 0 1 0-5.4Z',
  globe:
    'M12 3.5a8.5 8.5 0 1 1 0 17 8.5 8.5 0 0 1 0-17ZM3.8 12h16.4M12 3.5c2.3 2.4 3.4 5.2 3.4 8.5s-1.1 6.1-3.4 8.5c-2.3-2.4-3.4-5.2-3.4-8.5s1.1-6.1 3.4-8.5Z',
  help: 'M12 3.5a8.5 8.5 0 1 1 0 17 8.5 8.5 0 0 1 0-17ZM9.7 9.6c.2-1.2 1.1-2 2.4-2 1.4 0 2.4.9 2.4 2.1 0 1.8-2.4 2-2.4 3.8M12.1 16.4v.1',
  image:
    'M6 4.5h12a1.5 1.5 0 0 1 1.5 1.5v12a1.5 1.5 0 0 1-1.5 1.5H6A1.5 1.5 0 0 1 4.5 18V6A1.5 1.5 0 0 1 6 4.5Zm2.8 3.3a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3ZM4.7 16.8l4-3.7 2.8 2.5 4-4.1 3.9 3.8',
  info: 'M12 3.5a8.5 8.5 0 1 1 0 17 8.5 8.5 0 0 1 0-17ZM12 11.2v5M12 7.8v.1',
  link: 'M10 14a3.8 3.8 0 0 0 5.4 0l3-3A3.8 3.8 0 0 0 13 5.6l-1 1M14 10a3.8 3.8 0 0 0-5.4 0l-3 3a3.8 3.8 0 0 0 5.4 5.4l1-1',
  lock: 'M7 10.5h10a1.5 1.5 0 0 1 1.5 1.5v6a1.5 1.5 0 0 1-1.5 1.5H7A1.5 1.5 0 0 1 5.5 18v-6A1.5 1.5 0 0 1 7 10.5Zm1.2 0V8.3a3.8 3.8 0 0 1 7.6 0v2.2',
  mail: 'M5.5 5.5h13a1.5 1.5 0 0 1 1.5 1.5v10a1.5 1.5 0 0 1-1.5 1.5h-13A1.5 1.5 0 0 1 4 17V7a1.5 1.5 0 0 1 1.5-1.5Zm-1.1 1.7 7.6 5.8 7.6-5.8',
  minus: 'M5.5 12h13',
  more: 'M6 12h.01M12 12h.01M18 12h.01',
  plus: 'M12 5.5v13M5.5 12h13',
  refresh: 'M19.5 5v4.5H15M4.5 19v-4.5H9M5.2 9.5a7.3 7.3 0 0 1 12-2.7l2.3 2.7M18.8 14.5a7.3 7.3 0 0 1-12 2.7l-2.3-2.7',
  search: 'M10.8 4.5a6.3 6.3 0 1 1 0 12.6 6.3 6.3 0 0 1 0-12.6Zm4.6 10.9 4.1 4.1',
  send: 'M12 19V5.5M6 11l6-6 6 6',
  sidebar: 'M6 5h12a2 2 0 0 1 2 2v10a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2V7a2 2 0 0 1 2-2Zm3.5 0v14',
  'sign-out': 'M10 19.5H6.5a2 2 0 0 1-2-2v-11a2 2 0 0 1 2-2H10M15.5 8l4 4-4 4M19 12H9.5',
  sparkle:
    'M11 4.5c.6 4.2 2.3 5.9 6.5 6.5-4.2.6-5.9 2.3-6.5 6.5-.6-4.2-2.3-5.9-6.5-6.5 4.2-.6 5.9-2.3 6.5-6.5ZM18.3 15.5c.2 1.5.8 2.1 2.2 2.3-1.4.2-2 .8-2.2 2.2-.2-1.4-.8-2-2.2-2.2 1.4-.2 2-.8 2.2-2.3Z',
  store:
    'M5 10.5v7A1.5 1.5 0 0 0 6.5 19h11a1.5 1.5 0 0 0 1.5-1.5v-7M5.8 5h12.4l1.8 4a2.4 2.4 0 0 1-4 1.6 2.9 2.9 0 0 1-4 0 2.9 2.9 0 0 1-4 0A2.4 2.4 0 0 1 4 9l1.8-4ZM10 19v-4h4v4',
  trash:
    'M4.5 7h15M9.5 7V5.5a1 1 0 0 1 1-1h3a1 1 0 0 1 1 1V7m3 0-.7 11a1.5 1.5 0 0 1-1.5 1.5H8.7A1.5 1.5 0 0 1 7.2 18L6.5 7M10.2 10.8l.3 5M13.8 10.8l-.3 5',
  undo: 'M8.5 5 4.5 9l4 4M4.5 9H14a5 5 0 0 1 0 10h-3.5',
  user: 'M12 4.5a3.7 3.7 0 1 1 0 7.4 3.7 3.7 0 0 1 0-7.4ZM4.8 19.5c.8-3.3 3.5-5 7.2-5s6.4 1.7 7.2 5',
  warning:
    'M10.7 5.3 3.7 17.4A1.5 1.5 0 0 0 5 19.6h14a1.5 1.5 0 0 0 1.3-2.2l-7-12.1a1.5 1.5 0 0 0-2.6 0ZM12 10v4M12 16.7v.1',
} as const

export type IconName = keyof typeof DRAWINGS

// These point along the line of text, so they turn round in a right-to-left language.
const DIRECTED: ReadonlySet<IconName> = new Set(['back', 'chevron-end', 'sign-out', 'undo', 'sidebar'])

export function Icon({ name, size = 16, className }: { name: IconName; size?: number; className?: string }) {
  return (
    <svg
      className={className}
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth={name === 'more' ? 2.6 : 1.75}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
      data-directed={DIRECTED.has(name) || undefined}
      style={{ flex: 'none' } satisfies CSSProperties}
    >
      <path d={DRAWINGS[name]} />
    </svg>
  )
}

import type { ReactNode } from 'react'
import type { TabId } from '#shared/tabs'

/** Line icons for the tabs, on a 24-unit grid. */
const ICONS: Record<TabId, ReactNode> = {
  // A painter's palette with three dots
  simulator: (
    <>
      <path d="M12 3.5c-5 0-8.8 3.7-8.8 8.5s3.8 8.5 8.6 8.5c1.3 0 2-.8 2-1.8 0-1.4-1.1-1.7-1.1-2.9 0-1 .8-1.7 1.9-1.7h2.3c2.3 0 3.9-1.5 3.9-3.7 0-4-3.9-6.9-8.8-6.9Z" />
      <path d="M7.7 12.1v.01M10.3 8.1v.01M14.9 8v.01" strokeWidth="2.3" />
    </>
  ),
  // A clock face inside an arrow turning back
  backup: (
    <>
      <path d="M4.2 9.3A8.4 8.4 0 1 1 3.6 12.6" />
      <path d="M3.7 4.8v4.7h4.7" />
      <path d="M12 7.9v4.4l2.9 1.7" />
    </>
  ),
  // A framed picture with a sun and a slope
  media: (
    <>
      <rect x="3.5" y="4.5" width="17" height="15" rx="2.8" />
      <circle cx="8.5" cy="9.4" r="1.5" />
      <path d="m4 17 4.6-3.9 3 2.5 4-4.2 4.7 4.5" />
    </>
  ),
  // A phone with a square on its screen
  appdetails: (
    <>
      <rect x="6.5" y="3" width="11" height="18" rx="2.6" />
      <rect x="9.6" y="7.2" width="4.8" height="4.8" rx="1.3" />
      <path d="M11 17.6h2" />
    </>
  ),
  // Three slider lines with knobs
  storesettings: (
    <>
      <path d="M3.5 6.5h9.7m4.6 0h2.7M3.5 12h2.7m4.6 0h9.7M3.5 17.5h8.2m4.6 0h4.2" />
      <circle cx="15.5" cy="6.5" r="2.2" />
      <circle cx="8.5" cy="12" r="2.2" />
      <circle cx="14" cy="17.5" r="2.2" />
    </>
  ),
  // A hammer
  builds: (
    <>
      <path d="m13.1 10.9-7.6 7.7a1.9 1.9 0 0 1-2.7-2.7l7.7-7.6" transform="translate(.6 .5)" />
      <path d="M9.3 6.9 12 4.2c1.9-1.3 4.3-1.1 6 .5l.7.8-.3 2 1.6 1.5 1.4 1.5-3.2 3.2-1.5-1.5-2.1.2-1.6-1.6-.3-2.2-3.4-1.7Z" />
    </>
  ),
  // A laboratory flask
  testing: (
    <>
      <path d="M9.7 3.5v5.7l-5.3 8.5c-.9 1.4.1 2.8 1.6 2.8h12c1.5 0 2.5-1.4 1.6-2.8l-5.3-8.5V3.5" />
      <path d="M8.2 3.5h7.6M7.1 14.8h9.8" />
    </>
  ),
  // A phone inside four corner marks
  screenshots: (
    <>
      <path d="M3.5 7.3V5.5a2 2 0 0 1 2-2h1.8M16.7 3.5h1.8a2 2 0 0 1 2 2v1.8M20.5 16.7v1.8a2 2 0 0 1-2 2h-1.8M7.3 20.5H5.5a2 2 0 0 1-2-2v-1.8" />
      <rect x="8.5" y="6.3" width="7" height="11.4" rx="1.7" />
    </>
  ),
  // A rocket
  deploy: (
    <>
      <path d="M9.4 14.9c.6-4.8 3.9-9.7 10.9-11.2-.2 7.3-5.7 10.6-10.4 11.6l-1.2-1.2Z" transform="translate(-.2 .2)" />
      <path d="M10.1 9.4c-2.6-.3-4.7.7-6.3 3.1l4 .9M14.7 13.9c.3 2.6-.7 4.7-3.1 6.3l-1-4.1M6.7 16.1c-1.7.7-2.5 2.3-2.7 4.2 1.9-.2 3.5-1 4.2-2.7" />
      <circle cx="15.1" cy="8.8" r="1.4" />
    </>
  ),
  // Two arrows turning in a circle
  updates: (
    <>
      <path d="M4.3 10.3A8 8 0 0 1 18 6.7l2 2.2M20 4.3v4.6h-4.6" />
      <path d="M19.7 13.7A8 8 0 0 1 6 17.3l-2-2.2M4 19.7v-4.6h4.6" />
    </>
  ),
  // A rising trend arrow
  marketing: (
    <>
      <path d="m3.5 16.8 5.7-5.7 3.7 3.7 7.6-7.6" />
      <path d="M15.3 7.2h5.2v5.2" />
    </>
  ),
  // An open book
  learn: (
    <>
      <path d="M12 6.7C10.3 5.2 7.6 4.5 4.5 4.5a1 1 0 0 0-1 1v11.7a1 1 0 0 0 1 1c3.1 0 5.8.7 7.5 2.1 1.7-1.4 4.4-2.1 7.5-2.1a1 1 0 0 0 1-1V5.5a1 1 0 0 0-1-1c-3.1 0-5.8.7-7.5 2.2Z" />
      <path d="M12 6.7v13.6" />
    </>
  ),
  // A cog
  settings: (
    <>
      <path d="M10.54 3.22A8.9 8.9 0 0 1 13.46 3.22L13.69 5.62A6.6 6.6 0 0 1 15.31 6.29L17.17 4.76A8.9 8.9 0 0 1 19.24 6.83L17.71 8.69A6.6 6.6 0 0 1 18.38 10.31L20.78 10.54A8.9 8.9 0 0 1 20.78 13.46L18.38 13.69A6.6 6.6 0 0 1 17.71 15.31L19.24 17.17A8.9 8.9 0 0 1 17.17 19.24L15.31 17.71A6.6 6.6 0 0 1 13.69 18.38L13.46 20.78A8.9 8.9 0 0 1 10.54 20.78L10.31 18.38A6.6 6.6 0 0 1 8.69 17.71L6.83 19.24A8.9 8.9 0 0 1 4.76 17.17L6.29 15.31A6.6 6.6 0 0 1 5.62 13.69L3.22 13.46A8.9 8.9 0 0 1 3.22 10.54L5.62 10.31A6.6 6.6 0 0 1 6.29 8.69L4.76 6.83A8.9 8.9 0 0 1 6.83 4.76L8.69 6.29A6.6 6.6 0 0 1 10.31 5.62Z" />
      <circle cx="12" cy="12" r="3" />
    </>
  ),
}

export function TabIcon({ tab }: { tab: TabId }) {
  return (
    <svg
      width="17"
      height="17"
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth="1.7"
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
    >
      {ICONS[tab]}
    </svg>
  )
}

/** SVG paths of the platform logos, on a 256 × 256 grid. */
const LOGO_PATHS = {
  IOS: 'M128.23 30A40 40 0 0 1 167 0h1a8 8 0 0 1 0 16h-1a24 24 0 0 0-23.24 18a8 8 0 1 1-15.5-4Zm95.07 139.59a8.07 8.07 0 0 0-2.8-3.4C203.53 154.53 200 134.64 200 120c0-17.67 13.47-33.06 21.5-40.67a8 8 0 0 0 0-11.62C208.82 55.74 187.82 48 168 48a72.23 72.23 0 0 0-40 12.13a71.56 71.56 0 0 0-90.71 9.09A74.63 74.63 0 0 0 16 123.4a127 127 0 0 0 40.14 89.73A39.8 39.8 0 0 0 83.59 224h87.68a39.84 39.84 0 0 0 29.12-12.57a125 125 0 0 0 17.82-24.6c7.02-12.83 6.12-14.83 5.09-17.24',
  ANDROID:
    'M207.06 80.67c-.74-.74-1.49-1.46-2.24-2.17l24.84-24.84a8 8 0 0 0-11.32-11.32l-26 26a111.43 111.43 0 0 0-128.55.19L37.66 42.34a8 8 0 0 0-11.32 11.32L51.4 78.72A113.38 113.38 0 0 0 16 161.13V184a16 16 0 0 0 16 16h192a16 16 0 0 0 16-16v-24a111.25 111.25 0 0 0-32.94-79.33M92 160a12 12 0 1 1 12-12a12 12 0 0 1-12 12m72 0a12 12 0 1 1 12-12a12 12 0 0 1-12 12',
} as const

export type MobilePlatform = keyof typeof LOGO_PATHS

/** The logo of a platform, to show next to its name. `ALL` shows both logos. */
export function PlatformIcon({ platform, size }: { platform: MobilePlatform | 'ALL'; size: number }) {
  if (platform === 'ALL') {
    return (
      <span style={{ display: 'inline-flex', flex: 'none', gap: size / 4 }}>
        <PlatformIcon platform="ANDROID" size={size} />
        <PlatformIcon platform="IOS" size={size} />
      </span>
    )
  }
  return (
    <svg
      width={size}
      height={size}
      viewBox="0 0 256 256"
      fill="currentColor"
      aria-hidden="true"
      style={{ flex: 'none' }}
    >
      <path d={LOGO_PATHS[platform]} />
    </svg>
  )
}

const UNITS = ['KB', 'MB', 'GB', 'TB']

/** Formats a size for display, such as "1.5 KB". Returns an empty string if the size is invalid. */
export function formatBytes(bytes: unknown): string {
  if (typeof bytes !== 'number' || !Number.isFinite(bytes) || bytes < 0) return ''
  if (bytes < 1024) return `${Math.round(bytes)} B`
  let size = bytes / 1024
  let unitIndex = 0
  while (size >= 1024 && unitIndex < UNITS.length - 1) {
    size /= 1024
    unitIndex += 1
  }
  return `${size >= 10 ? Math.round(size) : Math.round(size * 10) / 10} ${UNITS[unitIndex]}`
}

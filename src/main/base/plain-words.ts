/** By its code, or in the words of another program. */
const FULL_DISK = /ENOSPC|EDQUOT|no space left on device/i

export const isFullDisk = (error: unknown): boolean => FULL_DISK.test((error as Error).message)

/** What went wrong, for the merchant. Of a lost connection `fetch` itself says only "fetch failed" or "terminated". */
export function plainWords(error: unknown): string {
  const { name, message, cause } = error as Error
  if (isFullDisk(error)) return "This computer's disk is full. Make some room and try again."
  const isLost = name === 'TimeoutError' || (error instanceof TypeError && cause !== undefined)
  return isLost ? 'The connection was lost. Check your internet connection and try again.' : message
}

/** What went wrong, for the merchant. Of a lost connection `fetch` itself says only "fetch failed" or "terminated". */
export function connectionWords(error: unknown): string {
  const { name, message, cause } = error as Error
  const isLost = name === 'TimeoutError' || (error instanceof TypeError && cause !== undefined)
  return isLost ? 'The connection was lost. Check your internet connection and try again.' : message
}

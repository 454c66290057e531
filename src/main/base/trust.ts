import tls from 'node:tls'
import { isWindows } from './computer'
import { logger } from './log'

/** What newer versions of Node.js have than the least that we run on. */
interface Trust {
  getCACertificates?(store: 'default' | 'system'): string[]
  setDefaultCACertificates?(certificates: string[]): void
}

/**
 * Trusts whom the computer trusts. On Windows many a virus scanner and company network reads along, and signs with a name
 * that only the system knows: without it the service would seem to be out of reach.
 */
export function trustLikeTheSystem(): void {
  const { getCACertificates, setDefaultCACertificates } = tls as Trust
  if (!isWindows || !getCACertificates || !setDefaultCACertificates) return
  try {
    setDefaultCACertificates([...getCACertificates('default'), ...getCACertificates('system')])
  } catch (error) {
    logger.warn('The certificates of the system could not be read:', error)
  }
}

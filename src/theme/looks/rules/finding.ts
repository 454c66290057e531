/** A problem in a saved design, and how to fix it. */
export interface ReviewFinding {
  /** An error prevents shoppers from reading or using the app; a warning is a weakness of the design. */
  severity: 'error' | 'warn'
  /** The key of a page, `all` for the whole app, or `theme` for the app's colours. */
  page: string
  blockId?: string
  problem: string
  /** How to fix the problem, with the tool call if there is a tool for it. */
  fix: string
}

/** The location of a problem: the key of a page, or a section on that page. */
export type FindingLocation = string | Pick<ReviewFinding, 'page' | 'blockId'>

export function createFinding(
  severity: ReviewFinding['severity'],
  location: FindingLocation,
  problem: string,
  fix: string,
): ReviewFinding {
  const { page, blockId } = typeof location === 'string' ? { page: location } : location
  return { severity, page, ...(blockId !== undefined && { blockId }), problem, fix }
}

export const createErrorFinding = (location: FindingLocation, problem: string, fix: string) =>
  createFinding('error', location, problem, fix)
export const createWarningFinding = (location: FindingLocation, problem: string, fix: string) =>
  createFinding('warn', location, problem, fix)

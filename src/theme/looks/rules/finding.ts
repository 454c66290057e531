/** A problem in a saved design, and how to fix it. */
export interface ReviewFinding {
  /** An error breaks reading or using the app; a warning is a weakness of the design. */
  severity: 'error' | 'warn'
  /** A page's key, `all` for something app-wide, `theme` for the app's colours. */
  page: string
  blockId?: string
  problem: string
  /** What to do, with the tool and its arguments where there is one. */
  fix: string
}

/** Where a problem is: a page, or one of its sections. */
export type FindingPlace = string | Pick<ReviewFinding, 'page' | 'blockId'>

export function finding(
  severity: ReviewFinding['severity'],
  place: FindingPlace,
  problem: string,
  fix: string,
): ReviewFinding {
  const { page, blockId } = typeof place === 'string' ? { page: place } : place
  return { severity, page, ...(blockId !== undefined && { blockId }), problem, fix }
}

export const error = (place: FindingPlace, problem: string, fix: string) => finding('error', place, problem, fix)
export const warning = (place: FindingPlace, problem: string, fix: string) => finding('warn', place, problem, fix)

/** One problem of a saved design, and what puts it right. */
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

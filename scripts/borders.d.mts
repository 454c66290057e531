/**
 * Gives TypeScript the signature of the import check in `borders.mjs`.
 */
export function refusal(file: string, imported: string): string | null

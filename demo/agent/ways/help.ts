import type { Ways } from './ways'

/** How Tessaly works, undo and backups, complaints, and what is said in any conversation. */
export const helpWays: Ways = {}

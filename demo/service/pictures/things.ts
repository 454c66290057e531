import * as coffee from './coffee-things'
import * as home from './home-things'
import * as kids from './kids-things'

/** The functions that draw objects, by name. */
export const OBJECT_DRAWINGS = { ...home, ...coffee, ...kids }

export type DrawnObjectName = keyof typeof OBJECT_DRAWINGS

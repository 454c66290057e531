import * as coffee from './coffee-things'
import * as home from './home-things'
import * as kids from './kids-things'

/** The functions that draw objects, by name. */
export const THINGS = { ...home, ...coffee, ...kids }

export type ThingName = keyof typeof THINGS

import * as coffee from './coffee-things'
import * as home from './home-things'
import * as kids from './kids-things'

/** Everything that can be drawn, by its name. */
export const THINGS = { ...home, ...coffee, ...kids }

export type ThingName = keyof typeof THINGS

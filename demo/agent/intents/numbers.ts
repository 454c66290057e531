const NUMBER_WORDS = ['one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten']
export const PLACES = ['first', 'second', 'third', 'fourth', 'fifth', 'sixth']

/** Matches a number of things: "three", "12". */
export const COUNT_PATTERN = `(?:${NUMBER_WORDS.join('|')}|\\d{1,2})`
export const parseCount = (said: string) => NUMBER_WORDS.indexOf(said.toLowerCase()) + 1 || Number(said)

/** Matches a position: "third", "last". */
export const POSITION_PATTERN = `(?:${PLACES.join('|')}|last)`
export const getItemAtPosition = <Item>(items: readonly Item[], place: string): Item | undefined =>
  /^last$/i.test(place) ? items.at(-1) : items[PLACES.indexOf(place.toLowerCase())]

const NUMBER_WORDS = ['one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten']
export const PLACES = ['first', 'second', 'third', 'fourth', 'fifth', 'sixth']

/** Matches a number of things: "three", "12". */
export const COUNT_PATTERN = `(?:${NUMBER_WORDS.join('|')}|\\d{1,2})`
export const parseCount = (count: string) => NUMBER_WORDS.indexOf(count.toLowerCase()) + 1 || Number(count)

/** Matches a position: "third", "last". */
export const POSITION_PATTERN = `(?:${PLACES.join('|')}|last)`
export const getItemAtPosition = <Item>(items: readonly Item[], position: string): Item | undefined =>
  /^last$/i.test(position) ? items.at(-1) : items[PLACES.indexOf(position.toLowerCase())]

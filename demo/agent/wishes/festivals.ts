/** How the words and the drawings of each festive header lie: the tool refuses to repeat the layout that is there. */
export const COMPOSITIONS: Readonly<Record<string, string>> = {
  diwali: 'center-over-art',
  holi: 'text-right',
  christmas: 'center-stack',
  sparkle: 'split',
}

/** The festivals that have a header of their own, as they are called in a sentence. */
export const FESTIVAL = '(diwali|holi|christmas)'

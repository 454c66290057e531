/** The mark of a link that leaves the window. It points away from the text, whichever way that runs. */
export function Away() {
  return (
    <span aria-hidden="true" style={{ whiteSpace: 'nowrap' }}>
      {/* Holds the mark to the last word: it never stands alone on a line. */}
      {'\u2060'}
      <span data-directed>↗</span>
    </span>
  )
}

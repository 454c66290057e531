/** The mark of a link that leaves the window. It points away from the text, whichever way that runs. */
export function Away() {
  return (
    <span aria-hidden="true" data-directed>
      ↗
    </span>
  )
}

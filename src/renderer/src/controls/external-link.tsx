import type { ReactNode } from 'react'

/** A link that opens in the merchant's browser. */
export function ExternalLink({ href, children }: { href: string; children: ReactNode }) {
  return (
    <a
      href={href}
      onClick={(event) => {
        event.preventDefault()
        void window.tessly.openExternal(href)
      }}
    >
      {children}
      <ExternalLinkArrow />
    </a>
  )
}

/** The arrow of a link that opens in the browser. Mirrored in right-to-left languages. */
export function ExternalLinkArrow() {
  return (
    // Keeps the arrow on the same line as the last word.
    <span aria-hidden="true" style={{ whiteSpace: 'nowrap' }}>
      {' '}
      <span data-directed>↗</span>
    </span>
  )
}

import { type RefCallback, useCallback, useState } from 'react'

/** Measures whether an element is narrower than `minWidth` pixels. Set the returned `ref` on the element. */
export function useNarrow<Measured extends HTMLElement>(
  minWidth: number,
): [isNarrow: boolean, ref: RefCallback<Measured>] {
  const [isNarrow, setNarrow] = useState(false)
  const ref = useCallback(
    (element: Measured) => {
      const measure = () => setNarrow(element.clientWidth > 0 && element.clientWidth < minWidth)
      measure()
      const observer = new ResizeObserver(measure)
      observer.observe(element)
      return () => observer.disconnect()
    },
    [minWidth],
  )
  return [isNarrow, ref]
}

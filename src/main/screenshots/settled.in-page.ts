// Each of these functions runs whole inside the page of the store's app, so it uses nothing from outside itself.

/** The app can be steered from now on. */
export function canOpenPages(): boolean {
  return typeof (window as { __tslGoTo?: unknown }).__tslGoTo === 'function'
}

/** Nothing is on its way any more. */
export function hasSettled(): boolean {
  return [...document.images].every(({ complete }) => complete) && !document.querySelector('[aria-busy="true"]')
}

/** No banner is just sliding on to the next one. What moves without an end, such as a ticker, doesn't count. */
export async function standsStill(): Promise<boolean> {
  const places = () => [...document.querySelectorAll('*')].map(({ scrollLeft }) => scrollLeft).join()
  const before = places()
  await new Promise((resolve) => setTimeout(resolve, 100))
  const isSliding = ({ playState, effect }: Animation) =>
    playState === 'running' && effect?.getComputedTiming().endTime !== Number.POSITIVE_INFINITY
  return places() === before && !document.getAnimations().some(isSliding)
}

// Each of these functions runs whole inside the page of the store's app, so it uses nothing from outside itself.

/** The app can be steered from now on. */
export function canOpenPages(): boolean {
  return typeof (window as { __tslGoTo?: unknown }).__tslGoTo === 'function'
}

/** Nothing is on its way any more. */
export function hasSettled(): boolean {
  return [...document.images].every(({ complete }) => complete) && !document.querySelector('[aria-busy="true"]')
}

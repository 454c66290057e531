/** Returns the route that the app reports, with the title. Some builds report only the title. */
export function routeOfPage(): object {
  const { __tslRoute: route } = window as { __tslRoute?: unknown }
  return { ...(typeof route === 'object' ? route : null), title: document.title }
}

/** What the app says of the page that it is on. Its build may tell nothing but the title. */
export function routeOfPage(): object {
  const { __tslRoute: route } = window as { __tslRoute?: unknown }
  return { ...(typeof route === 'object' ? route : null), title: document.title }
}

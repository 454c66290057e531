/** Returns the app's current route and the document title. Some builds report only the title. */
export function getPageRoute(): object {
  const { __tslRoute: route } = window as { __tslRoute?: unknown }
  return { ...(typeof route === 'object' ? route : null), title: document.title }
}

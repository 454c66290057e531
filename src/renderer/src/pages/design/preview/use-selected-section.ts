import { useEffect, useEffectEvent } from 'react'
import type { ViewingContext } from '#shared/assistant'
import { isRecord } from '#shared/records'
import type { GuestViewHandle } from '../../../phone/guest-view'
import { setViewingReader } from '../../../phone/preview-viewing'
import { usePerStoreState } from '../../../stores/use-store-state'
import { getPageRoute } from './preview-route.in-page'
import { installPreviewSelection } from './preview-selection'

/**
 * Returns the id of the section selected in the Designer, and a function that selects another. With `followsTaps`,
 * tapping a section on the phone also selects it.
 */
export function useSelectedSection(
  storeId: string | null,
  view: GuestViewHandle | null,
  { followsTaps }: { followsTaps: boolean },
) {
  const [blockId, select] = usePerStoreState<string | null>(storeId, null)
  const onTap = useEffectEvent(select)

  useEffect(() => {
    if (followsTaps && view) return installPreviewSelection(view, (tapped) => onTap(tapped))
  }, [followsTaps, view])

  // Add the page on the phone and the selected section to each message to the assistant.
  useEffect(
    () =>
      setViewingReader(async (requestedStoreId) => {
        if (requestedStoreId !== storeId) return null
        const route = await readPreviewRoute(view)
        return blockId !== null ? { ...route, blockId } : route
      }),
    [storeId, view, blockId],
  )
  return [blockId, select] as const
}

/** Returns the route of the page that the store's app is showing; null if it can't be read. */
async function readPreviewRoute(view: GuestViewHandle | null): Promise<ViewingContext | null> {
  const route = await view?.run(getPageRoute)
  return isRecord(route) ? route : null
}

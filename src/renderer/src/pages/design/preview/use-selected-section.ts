import { useEffect, useEffectEvent } from 'react'
import type { GuestHandle } from '../../../phone/guest-view'
import { setViewingReader } from '../../../phone/preview-viewing'
import { useStoreState } from '../use-store-state'
import { readPreviewRoute } from './preview-route'
import { installPreviewSelection } from './preview-selection'

interface Options {
  /** The Designer opens the section that is tapped on the phone. */
  hearsTaps: boolean
}

/** The section that the merchant works on. The assistant is told of it, and of the page that the phone shows. */
export function useSelectedSection(storeId: string | null, view: GuestHandle | null, { hearsTaps }: Options) {
  const [blockId, select] = useStoreState<string | null>(storeId, null)
  const onTap = useEffectEvent(select)

  useEffect(() => {
    if (hearsTaps && view) return installPreviewSelection(view, (tapped) => onTap(tapped))
  }, [hearsTaps, view])

  useEffect(
    () =>
      setViewingReader(async (askedFor) => {
        if (askedFor !== storeId) return null
        const route = await readPreviewRoute(view)
        return blockId === null ? route : { ...route, blockId }
      }),
    [storeId, view, blockId],
  )
  return [blockId, select] as const
}

import { useEffect, useState } from 'react'
import { useChatOpen } from '../../chat'
import { useNarrow } from '../../controls'
import { useDesignerOpen } from './designer/designer-open'
import type { useCompare } from './preview/use-compare'

const PHONE_WIDTH = 380
const DESIGNER_WIDTH = 340
/** The chat, the phone and the column beside it, each as narrow as one can work with it. */
const WIDTH_FOR_ALL = 1020

/** The merchant left the page with the chat in the column's place, and finds it there again. */
let wasCovered = false

interface DesignRoomOptions extends Pick<ReturnType<typeof useCompare>, 'isComparing' | 'toggleCompare'> {
  /** There is a design to change by hand. */
  canDesign: boolean
}

/**
 * How the chat, the phone and the column beside it share the window: the Designer, or the history while it is open. The
 * chat gives way to that column, and rests where there is no room for all three; asked for, it takes the column's place.
 * While designs are compared it always rests.
 */
export function useDesignRoom({ canDesign, isComparing, toggleCompare }: DesignRoomOptions) {
  const [isNarrow, page] = useNarrow<HTMLDivElement>(WIDTH_FOR_ALL)
  const [isDesignerOpen, toggleDesigner] = useDesignerOpen()
  const [isHistoryOpen, setHistoryOpen] = useState(false)
  const hasColumn = isHistoryOpen || (canDesign && isDesignerOpen)
  const isTight = hasColumn && isNarrow
  const chat = useChatOpen('tsl_ai_chat_hidden', { isTight, wasDemanded: wasCovered })
  const showsChat = chat.isOpen && !isComparing
  const isCovered = isTight && showsChat
  useEffect(() => {
    wasCovered = isCovered
  }, [isCovered])

  return {
    /** The `ref` of the page. */
    page,
    contentWidth: hasColumn && !isCovered ? PHONE_WIDTH + DESIGNER_WIDTH : PHONE_WIDTH,
    chat: {
      isShown: showsChat,
      toggle() {
        if (!isComparing) return chat.toggle()
        toggleCompare()
        chat.demand(true)
      },
    },
    designer: {
      isOpen: isDesignerOpen,
      /** False also while the chat or the history stands in its place. */
      isShown: isDesignerOpen && !isHistoryOpen && !isCovered,
      toggle() {
        // One that is open in vain only comes forward.
        if (!isDesignerOpen || !(isHistoryOpen || isCovered)) toggleDesigner()
        setHistoryOpen(false)
        chat.demand(false)
      },
    },
    history: {
      isShown: isHistoryOpen && !isCovered,
      toggle() {
        setHistoryOpen(!isHistoryOpen || isCovered)
        chat.demand(false)
      },
    },
  }
}

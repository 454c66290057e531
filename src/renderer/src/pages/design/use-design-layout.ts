import { useEffect, useState } from 'react'
import { useChatOpen } from '#window/chat'
import { useNarrow } from '#window/controls'
import { useDesignerOpen } from './designer/designer-open'
import type { useCompare } from './preview/use-compare'

const PHONE_WIDTH = 380
const DESIGNER_WIDTH = 340
/** Minimum width for the chat, the phone and the column beside it together. */
const WIDTH_FOR_ALL = 1020

/** Whether the chat was in the column's place when the merchant left the page. It is there again when they return. */
let wasCovered = false

interface DesignLayoutOptions extends Pick<ReturnType<typeof useCompare>, 'isComparing' | 'toggleCompare'> {
  /** Whether there is a design to edit. */
  canDesign: boolean
}

/**
 * Decides how the chat, the phone and the column beside it share the window. The column is the Designer, or the history
 * while that is open. When there is no room for all three, the chat is hidden; if the merchant opens it, it takes the
 * column's place. While designs are compared, the chat is always hidden.
 */
export function useDesignLayout({ canDesign, isComparing, toggleCompare }: DesignLayoutOptions) {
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
      /** Also false while the chat or the history is in its place. */
      isShown: isDesignerOpen && !isHistoryOpen && !isCovered,
      toggle() {
        // If the Designer is open but covered, this only uncovers it.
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

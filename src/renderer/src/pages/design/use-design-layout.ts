import { useEffect, useState } from 'react'
import { useChatOpen } from '#window/chat'
import { useNarrow } from '#window/controls'
import { useDesignerOpenState } from './designer/designer-open'
import type { useDesignComparison } from './preview/use-compare'

const PHONE_WIDTH = 380
const DESIGNER_WIDTH = 340
/** Minimum width for the chat, the phone and the side column together. */
const MIN_WIDTH_FOR_ALL = 1020

/** Whether the chat covered the side column when the merchant left the page. If so, it does again when they return. */
let wasColumnCovered = false

interface DesignLayoutOptions extends Pick<ReturnType<typeof useDesignComparison>, 'isComparing' | 'toggleCompare'> {
  /** Whether a connected store is selected, so that there is a design to edit. */
  canDesign: boolean
}

/**
 * Decides how the chat, the phone and the side column share the window. The side column is the Designer, or the history
 * while that is open. If the window is too narrow for all three, the chat only opens on demand, and then covers the
 * side column. The chat is always hidden while designs are compared.
 */
export function useDesignLayout({ canDesign, isComparing, toggleCompare }: DesignLayoutOptions) {
  const [isNarrow, page] = useNarrow<HTMLDivElement>(MIN_WIDTH_FOR_ALL)
  const [isDesignerOpen, toggleDesigner] = useDesignerOpenState()
  const [isHistoryOpen, setHistoryOpen] = useState(false)
  const hasColumn = isHistoryOpen || (canDesign && isDesignerOpen)
  const hasNoRoom = hasColumn && isNarrow
  const chat = useChatOpen('tsl_ai_chat_hidden', { hasNoRoom, wasOpenOnDemand: wasColumnCovered })
  const showsChat = chat.isOpen && !isComparing
  const isColumnCovered = hasNoRoom && showsChat
  // Remember this for the merchant's return to the page.
  useEffect(() => {
    wasColumnCovered = isColumnCovered
  }, [isColumnCovered])
  const isHistoryShown = isHistoryOpen && !isColumnCovered
  const isDesignerShown = isDesignerOpen && !isHistoryOpen && !isColumnCovered

  return {
    /** Ref for the page element, whose width is measured. */
    page,
    contentWidth: hasColumn && !isColumnCovered ? PHONE_WIDTH + DESIGNER_WIDTH : PHONE_WIDTH,
    chat: {
      isShown: showsChat,
      toggle() {
        if (!isComparing) return chat.toggle()
        // The comparison hides the chat, even if it is open.
        toggleCompare()
        if (!chat.isOpen) chat.toggle()
        chat.setOpenOnDemand(true)
      },
    },
    designer: {
      isOpen: isDesignerOpen,
      /** False while the chat or the history covers the Designer. */
      isShown: isDesignerShown,
      toggle() {
        // An open but covered Designer is uncovered, not closed.
        if (isDesignerShown || !isDesignerOpen) toggleDesigner()
        setHistoryOpen(false)
        chat.setOpenOnDemand(false)
      },
    },
    history: {
      isShown: isHistoryShown,
      toggle() {
        setHistoryOpen(!isHistoryShown)
        chat.setOpenOnDemand(false)
      },
    },
  }
}

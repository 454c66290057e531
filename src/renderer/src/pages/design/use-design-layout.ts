import { useEffect, useState } from 'react'
import { useChatOpen } from '#window/chat'
import { useNarrow } from '#window/controls'
import { getStoredValue, setStoredValue } from '../../storage'
import type { useDesignComparison } from './preview/use-compare'

const DESIGNER_HIDDEN_KEY = 'tsl_ai_designer_hidden'
const PHONE_WIDTH = 380
const DESIGNER_WIDTH = 340
/** Minimum width for the chat, the phone and a side column together. */
const MIN_WIDTH_FOR_ALL = 1020
/** Minimum width for a small phone, the history and the Designer together. */
const MIN_WIDTH_FOR_BOTH_COLUMNS = 912

/** Whether the chat covered the side column when the merchant left the page. If so, it does again when they return. */
let wasColumnCovered = false

interface DesignLayoutOptions extends Pick<ReturnType<typeof useDesignComparison>, 'isComparing' | 'toggleCompare'> {
  /** Whether a connected store is selected, so that there is a design to edit. */
  canDesign: boolean
}

/**
 * Decides how the chat, the phone and the side columns (the history and the Designer) share the window. If it is too
 * narrow for all of them, the open history covers the Designer, and the chat only opens on demand, and then covers both.
 * The chat is always hidden while designs are compared.
 */
export function useDesignLayout({ canDesign, isComparing, toggleCompare }: DesignLayoutOptions) {
  const [isNarrow, page] = useNarrow<HTMLDivElement>(MIN_WIDTH_FOR_ALL)
  const [hasRoomForOneColumn, body] = useNarrow<HTMLDivElement>(MIN_WIDTH_FOR_BOTH_COLUMNS)
  const [isDesignerOpen, toggleDesigner] = useDesignerOpenState()
  const [isHistoryOpen, setHistoryOpen] = useState(false)
  const hasColumn = isHistoryOpen || (canDesign && isDesignerOpen)
  const hasNoRoom = hasColumn && isNarrow
  const [isChatOpen, toggleChat, setChatOnDemand] = useChatOpen('tsl_ai_chat_hidden', true, {
    hasNoRoom,
    wasOpenOnDemand: wasColumnCovered,
  })
  const showsChat = isChatOpen && !isComparing
  const isColumnCovered = hasNoRoom && showsChat
  // Remember this for the merchant's return to the page.
  useEffect(() => {
    wasColumnCovered = isColumnCovered
  }, [isColumnCovered])
  const isHistoryShown = isHistoryOpen && !isColumnCovered
  const isDesignerShown = isDesignerOpen && !isColumnCovered && !(isHistoryOpen && hasRoomForOneColumn)

  return {
    /** Ref for the page element, whose width is measured. */
    page,
    /** Ref for the element that contains the phone and the side columns. */
    body,
    contentWidth: hasColumn && !isColumnCovered ? PHONE_WIDTH + DESIGNER_WIDTH : PHONE_WIDTH,
    chat: {
      isShown: showsChat,
      toggle() {
        // The comparison hides the chat, even if it is open.
        if (isComparing) toggleCompare()
        else toggleChat()
      },
    },
    designer: {
      isOpen: isDesignerOpen,
      /** False while the chat or the history covers the Designer. */
      isShown: isDesignerShown,
      toggle() {
        // An open but covered Designer is uncovered, not closed.
        if (isDesignerShown || !isDesignerOpen) toggleDesigner()
        if (hasRoomForOneColumn) setHistoryOpen(false)
        setChatOnDemand(false)
      },
    },
    history: {
      isShown: isHistoryShown,
      toggle() {
        setHistoryOpen(!isHistoryShown)
        setChatOnDemand(false)
      },
    },
  }
}

/** Returns whether the Designer is open, and a function to toggle it. Closed until the merchant first opens it. */
function useDesignerOpenState(): [open: boolean, toggle: () => void] {
  const [isOpen, setOpen] = useState(() => getStoredValue(DESIGNER_HIDDEN_KEY) === '0')
  function toggle() {
    setStoredValue(DESIGNER_HIDDEN_KEY, isOpen ? '1' : '0')
    setOpen(!isOpen)
  }
  return [isOpen, toggle]
}

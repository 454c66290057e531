import { useLayoutEffect, useRef } from 'react'
import type { ChatMessages } from '../talk/messages'
import styles from './conversation.module.css'
import { Message } from './message'

interface ConversationProps {
  messages: ChatMessages
  running: boolean
  /** These three are for the last message, and only set while no reply is running. */
  onPick: ((text: string) => void) | undefined
  onRetry: (() => void) | undefined
  onAttach: ((label: string, accept: string) => void) | undefined
}

/** The list of messages, newest at the bottom. Scrolls to its end whenever they change. */
export function Conversation({ messages, running, onPick, onRetry, onAttach }: ConversationProps) {
  const scroller = useRef<HTMLDivElement>(null)
  const lastMessage = messages.at(-1)

  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls along while a reply grows
  useLayoutEffect(() => {
    // The list uses `column-reverse`: `scrollTop` is 0 at the bottom.
    if (scroller.current) scroller.current.scrollTop = 0
  }, [messages])

  return (
    <div className={styles.frame}>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: makes the list scrollable with the keyboard */}
      <div ref={scroller} className={styles.scroller} role="log" aria-live="off" tabIndex={0}>
        <div className={styles.messages}>
          {messages.map((msg) => {
            const isLast = msg === lastMessage
            return (
              <Message
                key={msg.id}
                msg={msg}
                running={isLast && running}
                onPick={isLast ? onPick : undefined}
                onRetry={isLast ? onRetry : undefined}
                onAttach={isLast ? onAttach : undefined}
              />
            )
          })}
        </div>
      </div>
    </div>
  )
}

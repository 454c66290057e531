export { type Chat, ChatProvider, keyOf, useChat } from './chat-context'
export { fixPrompt } from './fix-prompt'
export { currentTab, noteTab } from './open-tab'

/** The most common error messages. The core uses them in English; the window translates them. */
export const ERROR_MESSAGES = {
  unreachable: "Couldn't reach Tessaly. Check your internet connection and try again.",
  connectionLost: 'The connection was lost. Check your internet connection and try again.',
  signedOut: 'You were signed out of Tessaly. Sign in again.',
  signInCancelled: 'Sign-in was cancelled or took too long. Try again.',
  signInOfOthers:
    'That browser session has expired or belongs to another Tessaly account. Sign in again in the browser, then try once more.',
  tooManyRequests: 'Tessaly is getting too many requests from this app right now. Wait a minute, then try again.',
  serviceTrouble: 'Tessaly is having a problem on its side, and your work is safe. Try again in a few minutes.',
  databaseTrouble:
    "Tessaly's database is busy or down at the moment, and your work is safe. Try again in a few minutes.",
  notDone: 'Your change didn’t go through. Try again in a moment.',
  notKnownDone: 'We’re not sure if your change went through. Check before you try again.',
  viewOnly: 'You can only view this store, not change it.',
  noWebsite: "Enter your store's website.",
  notAWebsite: "That doesn't look like a website address.",
  diskFull: 'This computer’s disk is full. Free up some space and try again.',
  filesGone:
    'Tessaly-AI can’t find some of its files. Its folder may have been moved. Close Tessaly-AI and open it again.',
  claudeMissing: 'Claude Code could not start on this computer. Check it is installed (Settings › Claude Code).',
  claudeSignedOut: 'Claude Code needs you to sign in (Settings › Claude Code).',
  claudeSignInEnded: 'Claude Code needs you to sign in again (Settings › Claude Code).',
  claudeNoAnswer: 'Claude Code stopped before it finished replying. Try again.',
  claudeManySteps: 'I stopped after many steps; ask me to continue.',
  claudeFailed: 'Something went wrong; try again.',
} as const

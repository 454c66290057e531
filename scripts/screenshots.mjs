import { runTestProgram } from './run-story.mjs'

// Saves a screenshot of every page of the real application in docs/screenshots.
await runTestProgram('screenshots')

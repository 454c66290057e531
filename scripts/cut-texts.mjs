import { runTestProgram } from './run-story.mjs'

// Lists the UI texts that are cut off, in every language. Options: `[--pictures FOLDER] [CODE...]`.
await runTestProgram('cut-texts')

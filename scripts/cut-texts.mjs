import { runStory } from './run-story.mjs'

// Lists the UI texts that are cut off, in every language. Options: `[--pictures FOLDER] [CODE...]`.
await runStory('cut-texts')

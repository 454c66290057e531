import { runStory } from './run-story.mjs'

// Lists the texts that don't fit into their box, in every language. Options: `[--pictures FOLDER] [CODE...]`.
await runStory('cut-texts')

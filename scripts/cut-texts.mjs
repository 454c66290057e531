import { runStory } from './run-story.mjs'

// Lists the texts that are larger than their box, in every language: `[--pictures FOLDER] [CODE...]`.
await runStory('cut-texts')

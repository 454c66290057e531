import { runStory } from './run-story.mjs'

// Takes a picture of every screen of the real application into docs/screenshots.
await runStory('screenshots')

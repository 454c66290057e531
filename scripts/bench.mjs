import { runStory } from './run-story.mjs'

// Prints how fast the application is, each figure beside a yardstick that was measured in the same run.
await runStory('bench')

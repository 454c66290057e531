import { runTestProgram } from './run-story.mjs'

// Measures the application's speed. Each figure is printed next to a baseline, which is measured in the same run.
await runTestProgram('bench')

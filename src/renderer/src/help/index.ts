export { HelpCard } from './help-card'
export { HelpLine } from './help-line'
export { describeFailure, requestHelp } from './help-request'

export { HelpCard } from './help-card'
export { describeFailure, requestHelp } from './help-request'
export { HelpText } from './help-text'

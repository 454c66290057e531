export { ClaudeSignIn, refreshClaudeStatus, useClaudeStatus } from './claude-sign-in'
export { ProfileMenu } from './profile-menu'

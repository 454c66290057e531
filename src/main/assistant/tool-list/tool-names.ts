/** The name of our tool server. The agent sees its tools as `mcp__tessaly__` followed by the tool's name. */
export const SERVER = 'tessaly'

const PREFIX = `mcp__${SERVER}__`

export function fullToolName(name: string): string {
  return PREFIX + name
}

export function bareToolName(name: string): string {
  return name.startsWith(PREFIX) ? name.slice(PREFIX.length) : name
}

/** The sub-agent that draws banners, posters and the festive header. */
export const CREATIVE_DESIGNER = 'creative-designer'

/** Name of our MCP server. Claude Code puts it before the name of each tool: `mcp__tessaly__get_block`. */
export const SERVER = 'tessaly'

const PREFIX = `mcp__${SERVER}__`

export function getFullToolName(name: string): string {
  return PREFIX + name
}

export function getBareToolName(name: string): string {
  return name.startsWith(PREFIX) ? name.slice(PREFIX.length) : name
}

/** Name of the subagent that draws banners, posters and the festive header. */
export const CREATIVE_DESIGNER_NAME = 'creative-designer'

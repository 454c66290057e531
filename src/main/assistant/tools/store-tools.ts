import { summarize } from '../design/blocks'
import { loadTheme } from '../design/design-service'
import { agentTool, readOnly, storeTool } from './agent-tool'

/** The merchant's stores and what their apps look like. */
export const storeTools = [
  agentTool({
    name: 'list_my_stores',
    description:
      "List the merchant's stores (id, name, website, platform, connection status) and which one is open in the app.",
    input: {},
    annotations: readOnly,
    run: async (_, { activeStoreId, myStores }) => ({ openStoreId: activeStoreId, stores: await myStores() }),
  }),
  storeTool({
    name: 'get_app_design',
    description:
      "A store's current app design: colours, home header/search, home blocks in order (id, type, visible, key fields), the blocks of other pages and of single categories, the bottom tabs and the app's language.",
    input: {},
    annotations: readOnly,
    run: async ({ id, name }) => ({ store: { id, name }, design: summarize(await loadTheme(id)) }),
  }),
]

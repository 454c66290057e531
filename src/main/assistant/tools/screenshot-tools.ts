import { DesignError } from '#shared/design-error'
import { generateScreenshots } from '../../screenshots/run'
import { customResultTool, storeIdField, text } from './agent-tool'

export const screenshotTools = [
  customResultTool({
    name: 'create_store_screenshots',
    description:
      "Make the pictures for the app's App Store and Google Play listings: opens the app's key screens (home, categories, a category, two products, search) out of sight, captures each at the sizes the stores ask for, puts a headline over it and keeps the dated set in the Screenshots tab. Takes about two minutes. Use it when the merchant asks for store screenshots, listing images or app store pictures; open the store-screenshots skill first. Never promise they are uploaded to a store: the merchant downloads them and uploads them themselves.",
    input: { storeId: storeIdField },
    failure: 'Could not make the screenshots',
    expectedErrors: [DesignError],
    answer: async ({ storeId }, { resolveStore, signal }) => {
      const { id } = await resolveStore(storeId, { changes: true })
      const run = await generateScreenshots(id, undefined, { signal })
      return text({
        ok: true,
        runId: run.id,
        pictures: run.files.length,
        screens: new Set(run.files.map(({ index }) => index)).size,
        headlinesBy: run.captions,
        where:
          'The Screenshots tab (and Media → Screenshots): each picture can be downloaded or added to the Media library.',
      })
    },
  }),
]

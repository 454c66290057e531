import type { FeatureSpec } from '#shared/design-options'
import { createCachedQuery, SINGLETON_ID, useCachedQuery } from '#window/data'

const optionsQuery = createCachedQuery(() => window.tessly.design.features())

/** The appearance options that the assistant can change, with their schemas; null until loaded. */
export const useDesignOptions = (): readonly FeatureSpec[] | null => useCachedQuery(optionsQuery, SINGLETON_ID).value

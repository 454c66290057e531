import { createContext, useContext } from 'react'
import type { JsonRecord } from '#shared/records'

/** The settings of the current section: the `data` of its block. */
export const SectionContext = createContext<JsonRecord>({})
export const useSection = () => useContext(SectionContext)

/** The props of every section component. */
export interface SectionProps {
  data: JsonRecord
  id: string
}

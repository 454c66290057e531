import { createContext, useContext } from 'react'
import type { JsonRecord } from '#shared/records'

/** The settings of the current section: the `data` of its block. */
export const SectionDataContext = createContext<JsonRecord>({})
export const useSectionData = () => useContext(SectionDataContext)

/** Props of a section component. `data` contains the section's saved settings. */
export interface SectionProps {
  data: JsonRecord
  id: string
}

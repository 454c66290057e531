import { createContext, useContext } from 'react'
import type { JsonRecord } from '#shared/records'

/** The section that is being drawn: its settings are those of its block. */
export const SectionContext = createContext<JsonRecord>({})
export const useSection = () => useContext(SectionContext)

/** What every kind of section is drawn from. */
export interface SectionProps {
  data: JsonRecord
  id: string
}

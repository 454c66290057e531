import { getOwn, type JsonRecord } from '#shared/records'
import { filterRecords, parseText, recordOrEmpty, toEpochMs } from '../look/saved-values'
import { ErrorBoundary } from '../parts/error-boundary'
import { SectionDataContext } from './section-context'
import { applyCardMargins } from './section-css'
import { SECTIONS } from './section-types'
import { StyledBox } from './styled-box'

/** Renders the sections of a page or a slot. */
export function Sections({ blocks }: { blocks: unknown }) {
  return getVisibleSections(blocks).map((block, index) => <Section key={parseText(block.id) || index} block={block} />)
}

/** Returns the sections to show. Leaves out unknown and hidden sections, and those outside their scheduled time. */
export function getVisibleSections(blocks: unknown): JsonRecord[] {
  const now = Date.now()
  return filterRecords(blocks).filter(
    ({ type, visible, startAt, endAt }) =>
      Object.hasOwn(SECTIONS, parseText(type)) &&
      visible !== false &&
      (toEpochMs(startAt) ?? now) <= now &&
      (toEpochMs(endAt) ?? Infinity) > now,
  )
}

function Section({ block }: { block: JsonRecord }) {
  const SectionComponent = getOwn(SECTIONS, parseText(block.type))
  const data = recordOrEmpty(block.data)
  const id = parseText(block.id)
  if (!SectionComponent) return null
  return (
    <ErrorBoundary resetKey={block} name={`The section ${id}`}>
      <SectionDataContext value={data}>
        <StyledBox {...applyCardMargins(recordOrEmpty(data.sectionStyle))} data-testid={`tsl-block-${id}`}>
          <SectionComponent data={data} id={id} />
        </StyledBox>
      </SectionDataContext>
    </ErrorBoundary>
  )
}

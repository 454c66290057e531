import { type JsonRecord, own } from '#shared/records'
import { momentOf, recordOr, recordsIn, textOf } from '../look/saved-values'
import { ErrorBoundary } from '../parts/error-boundary'
import { SECTIONS } from './kinds'
import { SectionContext } from './section-context'
import { asCard } from './section-css'
import { StyledBox } from './styled-box'

/** Renders the sections of a page or a slot. */
export function Sections({ blocks }: { blocks: unknown }) {
  return sectionsOnShow(blocks).map((block, index) => <Section key={textOf(block.id) || index} block={block} />)
}

/** Returns the sections to show. Leaves out unknown and hidden sections, and those outside their scheduled time. */
export function sectionsOnShow(blocks: unknown): JsonRecord[] {
  const now = Date.now()
  return recordsIn(blocks).filter(
    ({ type, visible, startAt, endAt }) =>
      Object.hasOwn(SECTIONS, textOf(type)) &&
      visible !== false &&
      (momentOf(startAt) ?? now) <= now &&
      (momentOf(endAt) ?? Infinity) > now,
  )
}

function Section({ block }: { block: JsonRecord }) {
  const Draw = own(SECTIONS, textOf(block.type))
  const data = recordOr(block.data)
  const id = textOf(block.id)
  if (!Draw) return null
  return (
    <ErrorBoundary of={block} name={`The section ${id}`}>
      <SectionContext value={data}>
        <StyledBox {...asCard(recordOr(data.sectionStyle))} data-testid={`tsl-block-${id}`}>
          <Draw data={data} id={id} />
        </StyledBox>
      </SectionContext>
    </ErrorBoundary>
  )
}

import { filledText } from '../records'

/** What a background begins with that becomes a gradient: it leads from its plain colour to a quiet grey. */
export const firstGradient = (color: unknown) => ({
  angle: 180,
  stops: [
    { color: filledText(color) ?? '#ffffff', at: 0 },
    { color: '#e5e7eb', at: 1 },
  ],
})

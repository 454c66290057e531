/** How a festival dresses the app. Each has a layout of its own: the tool refuses to repeat the one that is there. */
interface Festival {
  preset: string
  composition: string
  dark: Partial<Colours>
  light: Partial<Colours>
}

export type Colours = Record<'background' | 'card' | 'text' | 'muted' | 'border' | 'primary' | 'accent', string>

export const FESTIVALS: Readonly<Record<string, Festival>> = {
  diwali: {
    preset: 'diwali',
    composition: 'center-over-art',
    dark: { background: '#1c1022', card: '#2a1a33', border: '#44304f', primary: '#f2b84b', accent: '#f08a5d' },
    light: { background: '#fff8ec', border: '#f0dfc0', primary: '#8a3b12', accent: '#a8326b' },
  },
  holi: {
    preset: 'holi',
    composition: 'text-right',
    dark: { background: '#1a1026', card: '#281a38', border: '#43305a', primary: '#ff8fc0', accent: '#5fd4c4' },
    light: { background: '#fff6fb', border: '#f3d9e8', primary: '#b3246f', accent: '#0f766e' },
  },
  christmas: {
    preset: 'christmas',
    composition: 'center-stack',
    dark: { background: '#0e1c17', card: '#182b23', border: '#2b4338', primary: '#f0b9a8', accent: '#e9c46a' },
    light: { background: '#fbf8f2', border: '#e8dfce', primary: '#a3262a', accent: '#1f5d43' },
  },
}

/** For any other occasion: stars. */
export const SPARKLE: Festival = { preset: 'sparkle', composition: 'split', dark: {}, light: {} }

/** What the festivals are called in a sentence. */
export const FESTIVAL = `(${Object.keys(FESTIVALS).join('|')})`

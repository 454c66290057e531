/** What the window uses of it. The package's published types would bring those of Node.js into the window. */
declare module 'qrcode' {
  interface Options {
    margin: number
    width: number
    errorCorrectionLevel?: 'L' | 'M' | 'Q' | 'H'
    color: { dark: string; light?: string }
  }
  export function toDataURL(text: string, options: Options): Promise<string>
}

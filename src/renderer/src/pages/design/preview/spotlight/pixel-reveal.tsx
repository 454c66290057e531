import { useEffect, useRef } from 'react'
import { reducedMotion } from '../../../../appearance/reduced-motion'
import styles from './spotlight.module.css'

const CELL = 7
const PALETTE = ['#a78bfa', '#60a5fa', '#f472b6', '#c084fc']

/** Reveals a box row by row: coloured pixels cover the box and fade out. */
export function PixelReveal({ w, h }: { w: number; h: number }) {
  const surface = useRef<HTMLCanvasElement>(null)

  useEffect(() => {
    const canvas = surface.current
    const context = canvas?.getContext('2d')
    if (!canvas || !context || reducedMotion()) return
    const density = Math.min(3, devicePixelRatio * 1.5)
    canvas.width = Math.ceil(w * density)
    canvas.height = Math.ceil(h * density)
    context.scale(density, density)

    const cells = createCells(w, h)
    const startedAt = performance.now()
    let frame = requestAnimationFrame(function draw() {
      const seconds = (performance.now() - startedAt) / 1000
      context.clearRect(0, 0, w, h)
      let hasVisibleCells = false
      for (const { x, y, delay, color } of cells) {
        const opacity = getCellOpacity(seconds - delay)
        if (opacity === 0) continue
        hasVisibleCells = true
        context.globalAlpha = opacity
        context.fillStyle = color
        context.fillRect(x, y, CELL, CELL)
      }
      if (hasVisibleCells) frame = requestAnimationFrame(draw)
    })
    return () => cancelAnimationFrame(frame)
  }, [w, h])

  return <canvas ref={surface} className={styles.pixels} />
}

function createCells(w: number, h: number) {
  const columns = Math.ceil(w / CELL)
  const rows = Math.ceil(h / CELL)
  return Array.from({ length: columns * rows }, (_, index) => {
    const row = Math.floor(index / columns)
    return {
      x: (index % columns) * CELL,
      y: row * CELL,
      delay: (row / rows) * 1.1 + Math.random() * 0.6,
      color: PALETTE[Math.floor(Math.random() * PALETTE.length)] as string,
    }
  })
}

/** Returns the opacity of a pixel cell, which waits half transparent, flashes briefly and fades out. */
function getCellOpacity(seconds: number): number {
  if (seconds < 0) return 0.5
  return seconds < 0.12 ? 0.85 : Math.max(0, 0.85 * (1 - (seconds - 0.12) / 0.4))
}

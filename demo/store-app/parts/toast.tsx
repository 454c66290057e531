import { useCallback, useEffect, useState } from 'react'
import { type App, useApp, useRoute } from '../app-context'
import type { AppRoute } from '../app-routes'
import css from './toast.module.css'

const TOAST_DURATION_MS = 3_200

interface ToastContent {
  text: string
  link?: { label: string; route: AppRoute }
}

export function useToast() {
  const [shown, setShown] = useState<ToastContent | null>(null)
  const notify: App['notify'] = useCallback((text, link) => setShown({ text, link }), [])
  return { shown, notify, end: useCallback(() => setShown(null), []) }
}

export function Toast({ toast, onEnd }: { toast: ToastContent | null; onEnd: () => void }) {
  const { go } = useApp()
  const { page } = useRoute()
  useEffect(() => {
    if (!toast) return
    const timer = setTimeout(onEnd, TOAST_DURATION_MS)
    return () => clearTimeout(timer)
  }, [toast, onEnd])
  // Hides the toast on the page that it links to.
  if (!toast || toast.link?.route.page === page) return null
  return (
    <div className={css.toast} role="status">
      {toast.text}
      {toast.link && (
        <button
          type="button"
          onClick={() => {
            onEnd()
            go(toast.link?.route ?? null)
          }}
        >
          {toast.link.label}
        </button>
      )}
    </div>
  )
}

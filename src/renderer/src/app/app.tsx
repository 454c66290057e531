import { useLanguage } from '../i18n/translate'

export function App() {
  useLanguage()
  return <main />
}

import './look/base.css'
import './look/fonts'
import { createRoot } from 'react-dom/client'
import { Preview } from './preview'
import { parsePreviewOptions } from './preview-options'

createRoot(document.getElementById('app') as HTMLElement).render(
  <Preview options={parsePreviewOptions(location.search)} />,
)

import './look/base.css'
import './look/fonts'
import { createRoot } from 'react-dom/client'
import { parsePreviewOptions } from './address'
import { Preview } from './preview'

createRoot(document.getElementById('app') as HTMLElement).render(<Preview options={parsePreviewOptions(location.search)} />)

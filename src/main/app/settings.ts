import { readSettings } from '../../shared/settings'
import { installation } from './product'

export const settings = readSettings({ ...installation?.settings, ...process.env })

import { readSettings } from '../../shared/settings'

export const settings = readSettings(process.env)

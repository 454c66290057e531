import { verify } from 'node:crypto'
import type { UpdateChannel } from '#shared/app-state'
import { recordOrEmpty } from '#shared/records'

/** A published version of the application, for one update channel and one type of computer. */
export interface Release {
  channel: UpdateChannel
  platform: string
  arch: string
  version: string
  /** Name of the archive, which is in the same folder as the feed file. */
  file: string
  size: number
  sha512: string
  notes: string | null
}

export const getUpdateFeedFileName = (channel: UpdateChannel) => `${channel}-${process.platform}-${process.arch}.json`

/**
 * Parses a feed file, which contains the release as a JSON string and the signature of this string. Throws if the
 * signature is invalid, or if the release is for another channel or type of computer.
 */
export function parseSignedUpdateFeed(feed: unknown, channel: UpdateChannel, updateKey: string): Release {
  const { release, signature } = recordOrEmpty(feed)
  if (typeof release !== 'string' || typeof signature !== 'string') throw new Error('The update feed is incomplete.')
  if (!updateKey || !verify(null, Buffer.from(release), updateKey, Buffer.from(signature, 'base64'))) {
    throw new Error('The update has no valid signature.')
  }
  const parsed = JSON.parse(release) as Release
  if (parsed.channel !== channel || parsed.platform !== process.platform || parsed.arch !== process.arch) {
    throw new Error('The update is for another type of computer.')
  }
  if (!/^\d+\.\d+\.\d+(-[\w.-]+)?$/.test(parsed.version) || !/^[\w][\w.-]*$/.test(parsed.file)) {
    throw new Error('The update feed is incomplete.')
  }
  return parsed
}

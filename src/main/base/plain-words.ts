import { basename, dirname } from 'node:path'
import { FAILURES } from '#shared/failures'
import { isDraft, isInUse } from './whole-file'

/** By its code, or in the words of another program. */
const FULL_DISK = /ENOSPC|EDQUOT|no space left on device/i

export const isFullDisk = (error: unknown): boolean => FULL_DISK.test((error as Error).message)

/** Node.js loads many of them only when they are needed. */
const OWN_FILE_GONE = /^Cannot find (module|package) '/

export const areFilesGone = (error: unknown): boolean => OWN_FILE_GONE.test((error as Error).message)

/** The folder is closed to us, or its disk takes nothing. */
const NOT_ALLOWED = new Set(['EACCES', 'EPERM', 'EROFS'])

/** `dest`: what a file was to replace. `address`: the file that somebody was to listen at. */
type SystemError = NodeJS.ErrnoException & { dest?: string; address?: string }

/** What went wrong, for the merchant. */
export function plainWords(error: unknown): string {
  const { name, message, cause, code = '', dest, syscall, address, path } = error as SystemError
  if (isFullDisk(error)) return FAILURES.diskFull
  if (areFilesGone(error)) return FAILURES.filesGone
  if (dest && isInUse(error)) {
    return `${basename(dest)} is open in another program. Close it there, or choose another name.`
  }
  const file = path ?? (syscall === 'listen' ? address : undefined)
  // On a disk that takes nothing, or is not there, Node.js misses the folder that it can't make. So it does the new
  // file itself where Windows guards the folder.
  if (file && (NOT_ALLOWED.has(code) || (code === 'ENOENT' && (syscall === 'mkdir' || isDraft(file))))) {
    return `This computer does not let the app use the folder ${dirname(file)}. Allow it, or choose another folder.`
  }
  // Of a lost connection `fetch` itself says only "fetch failed" or "terminated".
  const isLost = name === 'TimeoutError' || (error instanceof TypeError && cause !== undefined)
  return isLost ? FAILURES.connectionLost : message
}

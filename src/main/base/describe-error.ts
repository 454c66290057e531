import { basename, dirname } from 'node:path'
import { FAILURES } from '#shared/failures'
import { isFileInUseError, isTemporaryFile } from './atomic-file'

/** Matches the error code, or the message of another program. */
const FULL_DISK = /ENOSPC|EDQUOT|no space left on device/i

export const isDiskFullError = (error: unknown): boolean => FULL_DISK.test((error as Error).message)

/** A module of our own is missing. Node.js loads many of them only when they are needed. */
const MISSING_MODULE = /^Cannot find (module|package) '/

export const isMissingModuleError = (error: unknown): boolean => MISSING_MODULE.test((error as Error).message)

/** We may not write to the folder, or its disk is read-only. */
const NOT_WRITABLE = new Set(['EACCES', 'EPERM', 'EROFS'])

/** `dest`: the file that a rename was to replace. `address`: the socket file that a server was to listen on. */
type SystemError = NodeJS.ErrnoException & { dest?: string; address?: string }

/** The error as a sentence for the merchant. */
export function describeError(error: unknown): string {
  const { name, message, cause, code = '', dest, syscall, address, path } = error as SystemError
  if (isDiskFullError(error)) return FAILURES.diskFull
  if (isMissingModuleError(error)) return FAILURES.filesGone
  if (dest && isFileInUseError(error)) {
    return `${basename(dest)} is open in another program. Close it there, or choose another name.`
  }
  const file = path ?? (syscall === 'listen' ? address : undefined)
  // Node.js also reports ENOENT for a folder that it can't create because the disk is read-only or missing, and for a
  // new file in a folder that Windows protects.
  if (file && (NOT_WRITABLE.has(code) || (code === 'ENOENT' && (syscall === 'mkdir' || isTemporaryFile(file))))) {
    return `This computer does not let the app use the folder ${dirname(file)}. Allow it, or choose another folder.`
  }
  // For a lost connection `fetch` itself only says "fetch failed" or "terminated".
  const isLost = name === 'TimeoutError' || (error instanceof TypeError && cause !== undefined)
  return isLost ? FAILURES.connectionLost : message
}

import { basename, dirname, isAbsolute } from 'node:path'
import { ERROR_MESSAGES } from '#shared/error-messages'
import { isFileInUseError, isTemporaryFile } from './atomic-file'

/** Matches Node.js error codes, and the messages of other programs. */
const FULL_DISK_ERROR = /ENOSPC|EDQUOT|no space left on device/i

export const isDiskFullError = (error: unknown): boolean => FULL_DISK_ERROR.test((error as Error).message)

/** Matches the error for a deleted file of the application. Node.js loads many modules only when they are needed. */
const MISSING_MODULE_ERROR = /^Cannot find (module|package) '/

const isMissingModuleError = (error: unknown): boolean => MISSING_MODULE_ERROR.test((error as Error).message)

/** Error codes for a folder without write permission, or on a read-only disk. */
const NOT_WRITABLE_CODES = new Set(['EACCES', 'EPERM', 'EROFS'])

/**
 * `dest` is the new path of a failed rename, `address` the socket path or IP address on which a server can't listen.
 */
type SystemError = NodeJS.ErrnoException & { dest?: string; address?: string }

/** Converts an error to a message that merchants can understand. */
export function describeError(error: unknown): string {
  const { name, message, cause, code = '', dest, syscall, address, path } = error as SystemError
  if (isDiskFullError(error)) return ERROR_MESSAGES.diskFull
  if (isMissingModuleError(error)) return ERROR_MESSAGES.filesGone
  if (dest && isFileInUseError(error)) {
    return `${basename(dest)} is open in another program. Close it there, or choose another name.`
  }
  const socketFile = syscall === 'listen' && address && isAbsolute(address) ? address : undefined
  const file = path ?? socketFile
  // Node.js also reports ENOENT for a new folder on a read-only or missing disk, and for a new file in a folder that
  // Windows protects.
  const isCreation = syscall === 'mkdir' || (file !== undefined && isTemporaryFile(file))
  const isNotWritable = NOT_WRITABLE_CODES.has(code) || (code === 'ENOENT' && isCreation)
  if (file && isNotWritable) {
    return `This computer does not let the app use the folder ${dirname(file)}. Allow it, or choose another folder.`
  }
  // For a broken connection, the message of `fetch` is only "fetch failed" or "terminated".
  const isConnectionLost = name === 'TimeoutError' || (error instanceof TypeError && cause !== undefined)
  return isConnectionLost ? ERROR_MESSAGES.connectionLost : message
}

import type { Ref } from 'react'

interface FileInputProps {
  ref: Ref<HTMLInputElement>
  accept: string
  multiple?: boolean
  disabled?: boolean
  onFiles: (files: File[]) => void
}

/** A hidden file input. Click it through its `ref` to open the file picker. */
export function FileInput({ onFiles, ...input }: FileInputProps) {
  return (
    <input
      type="file"
      hidden
      {...input}
      onChange={({ target }) => {
        onFiles([...(target.files ?? [])])
        // Otherwise choosing the same file again would be ignored.
        target.value = ''
      }}
    />
  )
}

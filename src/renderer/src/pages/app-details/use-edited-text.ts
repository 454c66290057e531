import { useState } from 'react'

/** State for the text field of a setting. Starts with the saved text, and takes over every newly saved one. */
export function useEditedText(savedText: string): [text: string, setText: (text: string) => void] {
  const [edit, setEdit] = useState({ text: savedText, savedText })
  if (edit.savedText !== savedText) setEdit({ text: savedText, savedText })
  return [edit.text, (text) => setEdit({ text, savedText })]
}

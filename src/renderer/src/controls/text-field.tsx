import type { CSSProperties, InputHTMLAttributes, Ref, TextareaHTMLAttributes } from 'react'
import { Icon, type IconName } from './icon'
import styles from './text-field.module.css'

interface TextFieldProps extends InputHTMLAttributes<HTMLInputElement> {
  icon?: IconName
  ref?: Ref<HTMLInputElement>
}

export function TextField({ icon, className = '', ...input }: TextFieldProps) {
  return (
    <span className={`${styles.field} ${className}`}>
      {icon && <Icon name={icon} size={15} />}
      <input type="text" {...input} />
    </span>
  )
}

/** A multi-line text field that grows with its text, starting with `rows` lines. */
export function TextArea({ className = '', rows = 2, ...area }: TextareaHTMLAttributes<HTMLTextAreaElement>) {
  return (
    <span className={`${styles.field} ${styles.area} ${className}`} style={{ '--rows': rows } as CSSProperties}>
      <textarea rows={rows} {...area} />
    </span>
  )
}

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

/** Grows with its text, from `rows` lines on. */
export function TextArea({ className = '', rows = 2, ...area }: TextareaHTMLAttributes<HTMLTextAreaElement>) {
  return (
    <span className={`${styles.field} ${styles.area} ${className}`} style={{ '--rows': rows } as CSSProperties}>
      <textarea rows={rows} {...area} />
    </span>
  )
}

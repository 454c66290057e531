import type { InputHTMLAttributes, Ref, TextareaHTMLAttributes } from 'react'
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

export function TextArea({ className = '', ...area }: TextareaHTMLAttributes<HTMLTextAreaElement>) {
  return (
    <span className={`${styles.field} ${styles.area} ${className}`}>
      <textarea {...area} />
    </span>
  )
}

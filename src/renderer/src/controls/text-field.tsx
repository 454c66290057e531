import type { InputHTMLAttributes, Ref } from 'react'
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

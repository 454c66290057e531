import { type CSSProperties, type FormEvent, useState } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { ensureReadableColor, resolveThemedColor } from '../../look/palette'
import { getRecordAtPath, parseChoice, parseNumber } from '../../look/saved-values'
import { removeUndefinedStyles } from '../../look/typography'
import { Button } from '../../parts/button'
import { Field } from '../../parts/field'
import css from './sign-in-form.module.css'

const EMAIL_PATTERN = /^\S+@\S+\.\S+$/

/** The state of the sign-in form: the input, an error message, and whether the code was sent. */
export function useSignInForm(isNew: boolean) {
  const { navigation, service, shopper, texts } = useApp()
  const [name, setName] = useState('')
  const [email, setEmail] = useState('')
  const [code, setCode] = useState('')
  // Set once a code was sent. Its `code` is null for the test login, which has a fixed code.
  const [sent, setSent] = useState<{ code: string | null } | null>(null)
  const isSent = sent !== null
  const [problem, setProblem] = useState('')
  const submit = async (event: FormEvent) => {
    event.preventDefault()
    if (isNew && !name.trim()) return setProblem(texts('auth.errorEnterFirstName'))
    if (!EMAIL_PATTERN.test(email.trim())) return setProblem(texts('auth.errorInvalidEmail'))
    setProblem('')
    if (!isSent) return setSent({ code: (await service.testLogin(email.trim())).isKnown ? null : createOneTimeCode() })
    const isCodeCorrect = code.trim() === sent.code || (await service.testLogin(email.trim(), code.trim())).isRight
    if (!isCodeCorrect) return setProblem(texts('auth.incorrectCode'))
    shopper.signIn(email.trim(), name.trim() || guessFirstName(email))
    navigation.start({ page: 'profile' })
  }
  return { name, setName, email, setEmail, code, setCode, sent, isSent, problem, submit }
}

const createOneTimeCode = () =>
  String(crypto.getRandomValues(new Uint32Array(1))[0])
    .padStart(6, '0')
    .slice(-6)

function guessFirstName(email: string): string {
  const name = email.trim().split(/[@.+_-]/)[0] ?? ''
  return name.charAt(0).toUpperCase() + name.slice(1)
}

interface SignInFormProps {
  form: ReturnType<typeof useSignInForm>
  isNew: boolean
  look: JsonRecord
}

export function SignInForm({ form, isNew, look }: SignInFormProps) {
  const { isDark, texts } = useApp()
  const style = createInputStyle(look, isDark)
  return (
    <form className={css.form} onSubmit={form.submit} noValidate>
      {!form.isSent && isNew && (
        <Field
          label={texts('auth.firstName')}
          autoComplete="given-name"
          value={form.name}
          style={style}
          onChange={form.setName}
        />
      )}
      {form.isSent ? (
        <>
          <Field
            label={texts('auth.enterOtpLabel')}
            inputMode="numeric"
            autoComplete="one-time-code"
            placeholder="123456"
            maxLength={6}
            value={form.code}
            style={style}
            onChange={form.setCode}
          />
          <small>
            {form.sent?.code ? texts('account.noMail', { code: form.sent.code }) : texts('account.testCode')}
          </small>
        </>
      ) : (
        <Field
          label={texts('auth.email')}
          type="email"
          autoComplete="email"
          placeholder={texts('auth.emailPlaceholder')}
          value={form.email}
          style={style}
          onChange={form.setEmail}
        />
      )}
      {form.problem && (
        <p className={css.problem} role="alert">
          {form.problem}
        </p>
      )}
      <Button type="submit" style={removeUndefinedStyles({ borderRadius: parseNumber(look.buttonRadius) })}>
        {texts(form.isSent ? 'auth.verifyAndContinue' : 'auth.sendOtp')}
      </Button>
    </form>
  )
}

const INPUT_BACKGROUNDS = {
  filled: 'color-mix(in srgb, var(--text) 8%, transparent)',
  outline: 'transparent',
  underline: 'transparent',
  glass: 'rgb(255 255 255 / 16%)',
}

function createInputStyle(look: JsonRecord, isDark: boolean): CSSProperties {
  const inputs = getRecordAtPath(look, 'stage', 'inputs')
  const style = parseChoice(inputs.style, ['filled', 'outline', 'underline', 'glass'])
  const fill = resolveThemedColor(inputs.backgroundColor, isDark)
  const borderWidth = parseNumber(inputs.borderWidth) ?? (style === 'filled' ? 0 : undefined)
  const text = resolveThemedColor(inputs.textColor, isDark)
  return removeUndefinedStyles({
    height: parseNumber(inputs.height),
    borderRadius: style === 'underline' ? 0 : (parseNumber(inputs.radius) ?? parseNumber(look.inputRadius)),
    borderWidth: style === 'underline' ? `0 0 ${borderWidth ?? 1.5}px` : borderWidth,
    borderColor: resolveThemedColor(inputs.borderColor, isDark),
    backgroundColor: fill ?? (style && INPUT_BACKGROUNDS[style]),
    backdropFilter: style === 'glass' ? 'blur(12px)' : undefined,
    color: ensureReadableColor(text, fill, 4.5),
    '--placeholder': resolveThemedColor(inputs.placeholderColor, isDark),
  } as CSSProperties)
}

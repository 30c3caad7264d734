import { CODE_DIGITS, type ResponseOf } from '@contract/account';
import Button from '@mui/material/Button';
import TextField from '@mui/material/TextField';
import Typography from '@mui/material/Typography';
import { type FormEvent, useEffect, useRef, useState } from 'react';
import { isAccountLocal } from '@/store/account/localAccount';
import type { Session } from '@/store/account/session';
import { requestLoginCode, verifyLoginCode } from '@/store/account/signIn';
import { SignInCard } from './SignInCard';
import styles from './SignInScreen.module.css';

const FOCUS_RETRY_MS = 50;

interface Props {
  /** For who must only sign in again. */
  email?: string;
  /** What it throws is shown as the screen's error. */
  onLoggedIn(session: Session): void | Promise<void>;
  /** Where there is something to go back to. */
  onClose?(): void;
}

export default function SignInScreen({ email: knownEmail = '', onLoggedIn, onClose }: Props) {
  const [email, setEmail] = useState(knownEmail);
  const [code, setCode] = useState('');
  const [digits, setDigits] = useState(CODE_DIGITS);
  /** Says where the code went; there is none before one is asked for. */
  const [notice, setNotice] = useState('');
  const [error, setError] = useState('');
  const [busy, setBusy] = useState(false);
  const field = useRef<HTMLInputElement>(null);

  const address = email.trim();
  const step = notice ? 'code' : 'email';
  const isFilled = step === 'email' ? address !== '' : code.length === digits;

  // A field loses the focus while it is disabled, and takes none while the host shows the code.
  useEffect(() => {
    if (busy) return;
    const trying = setInterval(() => {
      field.current?.focus();
      if (document.activeElement === field.current) clearInterval(trying);
    }, FOCUS_RETRY_MS);
    return () => clearInterval(trying);
  }, [busy]);

  async function sendCode(): Promise<void> {
    const sent = await requestLoginCode(address);
    setDigits(sent.digits ?? CODE_DIGITS);
    setNotice(noticeOf(sent, address));
  }

  async function checkCode(): Promise<void> {
    await onLoggedIn(await verifyLoginCode(address, code));
  }

  async function submit(event: FormEvent): Promise<void> {
    event.preventDefault();
    if (busy || !isFilled) return;
    setError('');
    setBusy(true);
    await (step === 'email' ? sendCode() : checkCode()).catch(({ message }) => setError(message));
    setBusy(false);
  }

  function changeEmail(): void {
    for (const clear of [setCode, setError, setNotice]) clear('');
  }

  const shared = { autoFocus: true, disabled: busy, inputRef: field };
  return (
    <SignInCard>
      <form className={styles.form} onSubmit={submit} noValidate>
        <Typography color="textSecondary">Sign in to your account</Typography>
        {step === 'email' ? (
          <TextField
            key="email"
            {...shared}
            label="Email address"
            type="email"
            autoComplete="email"
            slotProps={{ htmlInput: { readOnly: knownEmail !== '' } }}
            value={email}
            onChange={({ target }) => setEmail(target.value)}
          />
        ) : (
          <TextField
            key="code"
            {...shared}
            label={`${digits}-digit code`}
            autoComplete="one-time-code"
            className={digits === CODE_DIGITS ? styles.code : undefined}
            slotProps={{ htmlInput: { inputMode: 'numeric' } }}
            value={code}
            onChange={({ target }) => setCode(target.value.replace(/\D/g, '').slice(0, digits))}
          />
        )}
        <Button type="submit" variant="contained" size="large" loading={busy} disabled={!isFilled}>
          {step === 'email' ? 'Email me a code' : 'Sign in'}
        </Button>
        {step === 'code' && !knownEmail && (
          <Button disabled={busy} onClick={changeEmail}>
            Use a different email
          </Button>
        )}
        {onClose && (
          <Button disabled={busy} onClick={onClose}>
            Not now
          </Button>
        )}
        {notice && (
          <Typography role="status" color="primary">
            {notice}
          </Typography>
        )}
        {error && (
          <Typography role="alert" color="error">
            {error}
          </Typography>
        )}
      </form>
    </SignInCard>
  );
}

function noticeOf(sent: ResponseOf<'POST /request-login-code'>, address: string): string {
  const code = `${sent.digits ?? CODE_DIGITS}-digit code`;
  if (sent.sent_earlier) {
    return `Several codes were asked for within the hour. Enter the last ${code} for ${address}.`;
  }
  if (sent.mailed !== false) return `We emailed a ${code} to ${address}.`;
  return isAccountLocal()
    ? `No email is sent here. Enter the ${code} that was shown for ${address}.`
    : `No email is sent here. Ask whoever runs your congregation's accounts for the ${code} of ${address}.`;
}

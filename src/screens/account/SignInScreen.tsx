/*
 * Signs the user in with one form in two steps: an address asks for a code, and the code is
 * exchanged for a session that goes to `onLoggedIn`. The step is not stored but follows from
 * `sent`, the reply to the last request for a code. Requests go through `run`, which holds the
 * busy flag and turns a rejection into the shown error. When the service refuses an address whose
 * work lies on this computer, one more button enters without the service.
 */
import { CODE_DIGITS, type ResponseOf } from '@contract/account';
import Button from '@mui/material/Button';
import TextField from '@mui/material/TextField';
import Typography from '@mui/material/Typography';
import { type FormEvent, useEffect, useRef, useState } from 'react';
import { isAccountLocal } from '@/store/account/localAccount';
import type { StoredSession } from '@/store/account/session';
import {
  enterWithoutService,
  hasRefusedWork,
  requestLoginCode,
  verifyLoginCode,
} from '@/store/account/signIn';
import { failedTo } from '@/utils/errorReports';
import { SignInCard } from './SignInCard';
import styles from './SignInScreen.module.css';

type CodeSent = ResponseOf<'POST /request-login-code'>;

const FOCUS_RETRY_MS = 50;

interface Props {
  /** For who must only sign in again. */
  email?: string;
  /** What it throws is shown as the screen's error. */
  onLoggedIn(session: StoredSession): void | Promise<void>;
  /** Where there is something to go back to. */
  onClose?(): void;
}

export default function SignInScreen({ email: knownEmail = '', onLoggedIn, onClose }: Props) {
  const [email, setEmail] = useState(knownEmail);
  const [code, setCode] = useState('');
  /** What became of the code, once one was asked for. */
  const [sent, setSent] = useState<CodeSent>();
  const [error, setError] = useState('');
  /** An address that the service has refused, though its work lies on this computer. */
  const [refused, setRefused] = useState('');
  const [busy, setBusy] = useState(false);
  const field = useRef<HTMLInputElement>(null);

  // The request, the notice and the comparison with `refused` all use the trimmed address, so
  // spaces around it make no difference.
  const address = email.trim();
  const step = sent ? 'code' : 'email';
  // The reply may set another length. The label, the cut-off while typing and the check before
  // submitting all follow this number.
  const digits = sent?.digits ?? CODE_DIGITS;
  // Compared with false itself, because a reply without `mailed` counts as mailed, here as in
  // `noticeOf`.
  const isOnScreen = sent?.mailed === false && isAccountLocal();
  const isFilled = step === 'email' ? address !== '' : code.length === digits;

  // A field loses the focus while it is disabled, and takes none while the host shows the code.
  useEffect(() => {
    // The effect runs again when `busy` ends, which is when the field can take the focus.
    // `changeEmail` leaves `busy` alone, so there the new field relies on autoFocus.
    if (busy) return;
    const trying = setInterval(() => {
      field.current?.focus();
      if (document.activeElement === field.current) clearInterval(trying);
    }, FOCUS_RETRY_MS);
    return () => clearInterval(trying);
  }, [busy]);

  async function sendCode(): Promise<void> {
    // The old code goes before the request. If that fails, `sent` keeps its earlier value, and the
    // user stays on the same step.
    setCode('');
    setSent(await requestLoginCode(address));
  }

  async function checkCode(): Promise<void> {
    // Waiting for the caller's part too keeps the form busy until it is done, and brings an error
    // from it into this screen.
    await onLoggedIn(await verifyLoginCode(address, code));
  }

  async function goOnAlone(): Promise<void> {
    // Inside an async function, even an error thrown at once becomes a rejection, which `run` can
    // catch.
    await onLoggedIn(enterWithoutService(address));
  }

  // Callers need not wait for this: a rejection of `act` ends here as the error text. `busy` is
  // lifted last, after the search for refused work, so that the buttons do not come back too
  // early.
  async function run(act: () => Promise<void>): Promise<void> {
    setError('');
    setBusy(true);
    await act().catch(async ({ message, cause }: Error) => {
      setError(message);
      // Only a 403 in the error's cause leads to the search. The address is kept rather than a
      // flag, so the extra button hides when another address is typed and returns with the same
      // one.
      if (cause !== 403) return;
      const isHere = await hasRefusedWork(address).catch(failedTo('look for their work'));
      if (isHere) setRefused(address);
    });
    setBusy(false);
  }

  function submit(event: FormEvent): void {
    // Without this the browser would send the form itself and load the page anew.
    event.preventDefault();
    if (!busy && isFilled) run(step === 'email' ? sendCode : checkCode);
  }

  // Dropping `sent` is what leads back to the first step; the address stays, ready to be
  // corrected.
  function changeEmail(): void {
    setCode('');
    setError('');
    setSent(undefined);
  }

  // Both steps share these props, but their different keys make React build a new input for each,
  // so autoFocus works again.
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
            helperText={knownEmail && 'The account whose work is open here'}
            value={email}
            onChange={({ target }) => {
              // A changed address makes the old error void. Typing a code keeps the error, because
              // the button for a new emailed code shows only beside one.
              setEmail(target.value);
              setError('');
            }}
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
        {(isOnScreen || (sent && error)) && (
          <Button disabled={busy} onClick={() => run(sendCode)}>
            {isOnScreen ? 'Show me a code again' : 'Email me a new code'}
          </Button>
        )}
        {step === 'code' && !knownEmail && (
          <Button disabled={busy} onClick={changeEmail}>
            Use a different email
          </Button>
        )}
        {refused && refused === address && (
          <Button disabled={busy} onClick={() => run(goOnAlone)}>
            Go on with the work on this computer
          </Button>
        )}
        {onClose && (
          <Button disabled={busy} onClick={onClose}>
            Not now
          </Button>
        )}
        {sent && (
          <Typography role="status" color="primary">
            {noticeOf(sent, address)}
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

/**
 * The order of the checks matters: a reply can say `mailed` along with `is_slow` or
 * `sent_earlier`, and the plain “We emailed” must not come first. Only a `mailed` of false reaches
 * the last two texts.
 */
function noticeOf(sent: CodeSent, address: string): string {
  const code = `${sent.digits ?? CODE_DIGITS}-digit code`;
  if (sent.sent_earlier) {
    return `Several codes were asked for within the hour. Enter the last ${code} for ${address}.`;
  }
  if (sent.is_slow)
    return `The mail server is slow to take the ${code} for ${address}. If none comes within ten minutes, ask for a new one.`;
  if (sent.mailed !== false) return `We emailed a ${code} to ${address}.`;
  return isAccountLocal()
    ? `No email is sent here. Enter the ${code} that was shown for ${address}.`
    : `No email is sent here. Ask whoever runs your congregation's accounts for the ${code} of ${address}.`;
}

import { emit } from '@contract/events';
import { marks } from '@contract/marks';
import { useLayoutEffect, useState } from 'react';
import { onDemand } from '@/kit/onDemand';
import { isAccountLocal } from '@/store/account/localAccount';
import { readSession, SESSION_KEY } from '@/store/account/session';
import { onKeysChanged, useStored } from '@/store/storedValue';
import styles from './SignInAgain.module.css';
import { StandingWarning } from './StandingWarning';

const SignInScreen = onDemand(() => import('@/screens/account/SignInScreen'));

const forgottenEmail = {
  get(): string {
    const session = readSession();
    return session?.isForgotten ? session.email : '';
  },
  subscribe: (listener: () => void) => onKeysChanged((key) => key === SESSION_KEY, listener),
};

/** The same function at every drawing, so that it is called once. */
const showModal = (dialog: HTMLDialogElement | null) => dialog?.showModal();

/** Once the button and the dialog are gone, who was writing goes on there. */
function keepPlace(): () => void {
  let place: HTMLElement | undefined;
  function remember(): void {
    const { activeElement } = document;
    const isInScreen = activeElement?.closest(`[${marks.tabContainer}]`);
    if (isInScreen && activeElement instanceof HTMLElement) place = activeElement;
  }
  remember();
  document.addEventListener('focusin', remember);
  return () => {
    document.removeEventListener('focusin', remember);
    if (document.activeElement === document.body) place?.focus({ preventScroll: true });
  };
}

/**
 * Tells that the account service has forgotten the sign-in. The user writes on, and signs in again
 * over their work when it suits them.
 */
export function SignInAgain() {
  const email = useStored(forgottenEmail);
  const [isOpen, setOpen] = useState(false);
  useLayoutEffect(() => (email ? keepPlace() : undefined), [email]);
  if (!email) return null;

  function onLoggedIn(): void {
    setOpen(false);
    emit('qm-signed-in');
  }

  return (
    <>
      <StandingWarning action={{ label: 'Sign in again', run: () => setOpen(true) }}>
        {isAccountLocal()
          ? 'Your sign-in on this computer has ended. '
          : 'This computer is not signed in to the account service, so nothing is synced now. '}
        Everything you write is kept on this computer.
      </StandingWarning>
      {isOpen && (
        <dialog
          ref={showModal}
          className={styles.dialog}
          aria-label="Sign in again"
          onClose={() => setOpen(false)}
        >
          <SignInScreen email={email} onLoggedIn={onLoggedIn} onClose={() => setOpen(false)} />
        </dialog>
      )}
    </>
  );
}

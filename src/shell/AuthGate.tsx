import { emit, on } from '@contract/events';
import { type ReactNode, useEffect, useState } from 'react';
import { flushSync } from 'react-dom';
import { onDemand } from '@/kit/onDemand';
import { markFreshSignIn } from '@/store/account/freshSignIn';
import { ownedBySignedIn } from '@/store/account/owner';
import { isPageOutdated } from '@/store/account/pageOwner';
import {
  clearSession,
  readSession,
  SESSION_KEY,
  type StoredSession,
} from '@/store/account/session';
import { logHomeNav } from '@/utils/navigationLog';
import styles from './AuthGate.module.css';

type GateState = 'loading' | 'sign-in' | 'app';

const NOT_STASHED =
  'This device could not put away the data of the account signed in before. Restart the app and sign in again.';

const spinner = <div className={styles.spinner} role="progressbar" aria-label="Loading" />;

// A start with the user's own data in place needs neither.
const SignInScreen = onDemand(() => import('@/screens/account/SignInScreen'), spinner);
const switching = () => import('@/screens/account/switchLocalData');

/** Shows the workspace to a signed-in user, once the device's data is that user's. */
export function AuthGate({ children }: { children: ReactNode }) {
  const [state, setState] = useState(stateOfSession);

  useEffect(() => {
    if (!readSession()) logHomeNav('auth-login-screen', 'app', 'no saved session at launch');
    const ends = [
      on('qm-signout', () => {
        logHomeNav('auth-signout', 'app', 'qm-signout event');
        clearSession();
        // The page loads again once the data is put away: an address that is typed before would be lost.
        setState('loading');
        switching()
          .then(({ releaseAndReload }) => releaseAndReload())
          .finally(() => {
            if (!isPageOutdated()) setState('sign-in');
          });
      }),
      on('qm-kv-changed', ({ keys }) => {
        if (keys.includes(SESSION_KEY)) setState(stateOfSession);
      }),
      // Screens save what they hold as they close.
      on('qm-account-leaving', () => {
        flushSync(() => setState((now) => (now === 'app' ? 'loading' : now)));
      }),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, []);

  useEffect(() => {
    const session = readSession();
    if (state !== 'loading' || !session) return;
    let isWanted = true;
    enter(session.email).then((next) => isWanted && setState(next));
    return () => {
      isWanted = false;
    };
  }, [state]);

  async function onLoggedIn({ email }: StoredSession): Promise<void> {
    markFreshSignIn();
    const next = await enter(email);
    if (next === 'sign-in') throw new Error(NOT_STASHED);
    // The screen stays busy until the page has loaded again.
    if (next === 'loading') return new Promise(() => {});
    emit('qm-signed-in');
    setState(next);
  }

  if (state === 'app') return children;
  return state === 'loading' ? spinner : <SignInScreen onLoggedIn={onLoggedIn} />;
}

function stateOfSession(): GateState {
  if (!readSession()) return 'sign-in';
  return ownedBySignedIn() ? 'app' : 'loading';
}

async function enter(email: string): Promise<GateState> {
  const { action, changed } = await (await switching()).switchLocalData(email);
  if (action !== 'refused') return changed ? 'loading' : 'app';
  // Its calls end with a page that loads again. The next page sees whose data it is.
  if (globalThis.quillmeridianHost?.isUnloading) return 'loading';
  clearSession();
  return 'sign-in';
}

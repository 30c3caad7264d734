/**
 * What a page may ask while it is signed out, or holds data that is no longer the device's. Every
 * request is closed to it, unless it stands in `OPEN` or has a rule of its own. A page is signed in
 * by the stored session, which it can only write with a token that the account service confirms, or
 * for an address that the service refuses: whoever left the congregation still gets at their work.
 */
import { normalEmail } from '@contract/account';
import { NOBODY, needsOwner, SESSION_KEY } from '@contract/accountData';
import type { RequestChannel } from '@contract/channels';
import { fileNameForKey, keyFromFileName } from '@contract/storeFileNames';
import type { StoreSnapshot, StoreText } from '@contract/storeFiles';
import type { AppWindow } from '../desktop/appWindow';
import { guardChannels, type RequestRules } from '../desktop/channels';
import type { StoreFiles } from '../storeFiles';
import type { SignIn } from './signIn';
import { isOutdated, setOutdated } from './writeGuard';

/** These give away nothing of any account. */
const OPEN: readonly RequestChannel[] = [
  'app-version',
  'renderer-gone',
  'content-status',
  'account-service',
  'certificate-fault',
  'account-local-keep',
  'show-message',
  'open-outside',
];

const SESSION_FILE = fileNameForKey(SESSION_KEY);

/** Gives a function that names the account which is signed in, or was last. */
export function restrictAccess(store: Pick<StoreFiles, 'textOf'>, signIn: SignIn): () => string {
  /** Whose data each page has: a page that signs out must still save it, until the hand-over. */
  const pageAccounts = new WeakMap<AppWindow, string>();
  /** Pages that started without the data that no account has claimed yet. */
  const withoutUnclaimedData = new WeakSet<AppWindow>();
  let isConfirmed = (_email: string) => false;
  let lastAccount = NOBODY;

  function signedIn(): string {
    const { email } = parseSession(store.textOf(SESSION_FILE));
    lastAccount = email || lastAccount;
    return email;
  }

  function accountOf(window: AppWindow): string {
    return isOutdated(window) ? NOBODY : pageAccounts.get(window) || signedIn();
  }

  async function mayStoreSession(text: StoreText): Promise<boolean> {
    const { email, token } = parseSession(text);
    if (!email || email === signedIn()) return true;
    if (token) {
      isConfirmed = await signIn.confirmToken(token);
      // The token of an earlier session must not pass to this one.
      if (isConfirmed(email)) await signIn.keepToken(token);
    }
    const isAllowed = isConfirmed(email);
    isConfirmed = () => false;
    return isAllowed;
  }

  const rules: RequestRules = {
    async 'store-read'(_, window, proceed) {
      const snapshot = await proceed();
      const [account, owner] = [signedIn(), snapshot.owner ?? null];
      const isUnclaimed = owner === null;
      const holdsData = () => Object.keys(snapshot.texts).some(isAccountFile);
      const mayRead = account ? isUnclaimed || owner === account : isUnclaimed && !holdsData();
      pageAccounts.set(window, account);
      withoutUnclaimedData.delete(window);
      if (mayRead) return snapshot;
      if (isUnclaimed) withoutUnclaimedData.add(window);
      setOutdated(window, true);
      return deviceOnly(snapshot);
    },

    async 'store-write'({ changes, dependsOn = [] }, window, proceed) {
      // The reply to a conflict holds the file's text.
      if (isOutdated(window) && dependsOn.some(({ file }) => isAccountFile(file))) return null;
      for (const { file, text } of changes) {
        // Where letter case does not count, another spelling is the same file.
        if (file.toLowerCase() === SESSION_FILE && !(await mayStoreSession(text))) return null;
      }
      return proceed();
    },

    async 'token-keep'({ token }, _, proceed) {
      isConfirmed = token && !signedIn() ? await signIn.confirmToken(token) : () => false;
      return proceed();
    },

    async 'refused-work'({ email }, _, proceed) {
      if (signedIn() && signedIn() !== email) return false;
      if (!(await signIn.isRefused(email)) || !(await proceed())) return false;
      isConfirmed = (address) => address === email;
      return true;
    },

    'token-read': async (_, __, proceed) => (signedIn() ? proceed() : null),

    async 'account-hand-over'({ to }, window, proceed) {
      if (to ? to !== signedIn() : !accountOf(window)) throw notSignedIn();
      if (withoutUnclaimedData.has(window)) {
        // Only a page that has seen the data can tell whose it is.
        window.send('account-data-moved', { owner: to, from: null });
        return { changed: true, from: null };
      }
      const handedOver = await proceed();
      if (!handedOver.changed) pageAccounts.set(window, to);
      return handedOver;
    },

    async 'account-delete'({ email }, window, proceed) {
      if (!email || email !== accountOf(window)) throw notSignedIn();
      return proceed();
    },

    async 'account-local-take'({ email }, window, proceed) {
      if (!email || email !== accountOf(window)) throw notSignedIn();
      return proceed();
    },
  };

  guardChannels(rules, (channel, window) => {
    if (!OPEN.includes(channel) && !accountOf(window)) throw notSignedIn();
  });
  return () => signedIn() || lastAccount;
}

function deviceOnly({ revision, texts }: StoreSnapshot): StoreSnapshot {
  const entries = Object.entries(texts).filter(([file]) => !isAccountFile(file));
  return { revision, texts: Object.fromEntries(entries), owner: NOBODY };
}

function isAccountFile(file: string): boolean {
  return needsOwner(keyFromFileName(file));
}

export function parseSession(text: StoreText): { email: string; token?: string } {
  try {
    const { email, token } = JSON.parse(text ?? '');
    return { email: normalEmail(email), token };
  } catch {
    return { email: NOBODY };
  }
}

function notSignedIn(): Error {
  return new Error('not signed in');
}

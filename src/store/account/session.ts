import { normalEmail, sendToService } from '@contract/account';
import { SESSION_KEY } from '@contract/accountData';
import { emit } from '@contract/events';
import { kvStore } from '../kvStore';
import { backendBaseUrl } from './backendBaseUrl';

export { SESSION_KEY };

export interface Session {
  /** As the user typed it. */
  email: string;
  token: string;
  /** When the session was made, as ISO time. */
  last_checked: string;
}

/**
 * What the store holds of a session. The desktop host keeps the token apart, out of the store and
 * its mirror: `sessionToken` fetches it.
 */
export type StoredSession = Omit<Session, 'token'> & {
  token?: string;
  /** The account service no longer takes the token. */
  isForgotten?: true;
};

/** null when nobody is signed in. */
export function readSession(): StoredSession | null {
  const stored = kvStore.getJSON<StoredSession | null>(SESSION_KEY, null);
  return typeof stored?.email === 'string' ? stored : null;
}

export function readSessionRaw(): string | null {
  return kvStore.getItem(SESSION_KEY);
}

/** The signed-in address, in the form in which accounts are compared. */
export function signedInEmail(): string | null {
  return normalEmail(readSession()?.email ?? '') || null;
}

export async function sessionToken(): Promise<string | null> {
  return readSession()?.isForgotten ? null : lastToken();
}

/** Also after the service has refused it: who is shut out can delete the account, or be let in again. */
export async function lastToken(): Promise<string | null> {
  const session = readSession();
  if (!session) return null;
  return session.token || ((await globalThis.quillmeridianHost?.invoke('token-read')) ?? null);
}

export async function saveSession(session: Session): Promise<void> {
  const host = globalThis.quillmeridianHost;
  if (host) {
    await host.invoke('token-keep', { token: session.token });
    storeWithoutToken(session);
  } else kvStore.setJSON(SESSION_KEY, session);
  emit('qm-session-changed');
}

export function clearSession(): void {
  const token = readSession()?.token;
  kvStore.removeItem(SESSION_KEY);
  revoke(token).catch(console.warn);
  emit('qm-session-changed');
}

/** The desktop host keeps the token itself, and revokes the one that it is told to forget. */
async function revoke(token: string | undefined): Promise<void> {
  const host = globalThis.quillmeridianHost;
  if (host) await host.invoke('token-keep', { token: null });
  else if (token) await sendToService(await backendBaseUrl(), 'POST /sign-out', { token });
}

/**
 * While the service doesn't take the token, the user stays where they are, with their work, and is asked
 * to sign in again when it suits them. It takes it again once a member who was shut out is let back in.
 */
export function noteIfForgotten(isForgotten: boolean): void {
  const session = readSession();
  if (!session || Boolean(session.isForgotten) === isForgotten) return;
  if (isForgotten) storeForgotten(session);
  else kvStore.setJSON(SESSION_KEY, { ...session, isForgotten: undefined });
  emit('qm-session-changed');
}

/** For an address that the service refuses, once the host has found its work on this device. */
export function storeForgotten({ email, last_checked }: StoredSession): void {
  kvStore.setJSON(SESSION_KEY, { email, last_checked, isForgotten: true });
}

/** Ends the session; the gate does the rest, in every window. */
export function signOut(): void {
  clearSession();
  emit('qm-signout');
}

/** Rewrites a record that still holds its token in the clear, or stands in the mirror alone. */
export async function protectStoredSession(): Promise<void> {
  const host = globalThis.quillmeridianHost;
  const session = readSession();
  if (!host || !session?.token) return;
  await host.invoke('token-keep', { token: session.token });
  if (readSession()?.token === session.token) storeWithoutToken(session);
}

function storeWithoutToken({ email, last_checked }: StoredSession): void {
  kvStore.setJSON(SESSION_KEY, { email, last_checked });
  // The mirror reaches the disk late: after a crash, its copy would undo a sign-out.
  localStorage.removeItem(SESSION_KEY);
}

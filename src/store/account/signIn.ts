import {
  type AccountRequest,
  normalEmail,
  type RequestOf,
  type ResponseOf,
  sendToService,
} from '@contract/account';
import { isDesktopHost, isPhoneApp } from '../platform';
import { replyErrorText } from './backEnd';
import { backendBaseUrl } from './backendBaseUrl';
import { type Session, type StoredSession, saveSession, storeForgotten } from './session';

const ELSEWHERE = 'The address in QM_ACCOUNT_SERVICE is not that of an account service';

/** Has the account service send a 6-digit code to the address. */
export function requestLoginCode(email: string): Promise<ResponseOf<'POST /request-login-code'>> {
  const failure = 'Could not send login code. Please try again.';
  return callService('POST /request-login-code', { email }, failure, email);
}

/** Trades the code for a session, which is saved. */
export async function verifyLoginCode(email: string, code: string): Promise<Session> {
  const failure = 'That code was not accepted. Please try again.';
  const client_version = import.meta.env.VITE_VERSION ?? '';
  const payload = { email, code, client_version, client_platform: clientPlatform() };
  const { token } = await callService('POST /verify-code', payload, failure);
  if (!token) throw new Error(failure);
  const session = { email, token, last_checked: new Date().toISOString() };
  await saveSession(session);
  return session;
}

/** Whether this device has work of an address that the service has just refused. */
export async function hasRefusedWork(email: string): Promise<boolean> {
  const host = globalThis.quillmeridianHost;
  return (await host?.invoke('refused-work', { email: normalEmail(email) })) ?? false;
}

/** Opens that work without the service, as it stays open to a member who is removed while signed in. */
export function enterWithoutService(email: string): StoredSession {
  const session = { email, last_checked: new Date().toISOString() };
  storeForgotten(session);
  return session;
}

export function clientPlatform(): string {
  if (isDesktopHost()) return 'desktop';
  return isPhoneApp() ? globalThis.phoneShell?.getPlatform?.() || 'mobile' : 'web';
}

async function callService<R extends AccountRequest>(
  request: R,
  payload: RequestOf<R>,
  failure: string,
  codeFor?: string,
): Promise<ResponseOf<R>> {
  const reply = await sendToService(await backendBaseUrl(codeFor), request, payload);
  if (reply.status === 404) throw new Error(ELSEWHERE);
  if (!reply.ok) throw new Error((await replyErrorText(reply)) ?? failure, { cause: reply.status });
  return reply.json().catch((error) => {
    throw new Error(ELSEWHERE, { cause: error });
  });
}

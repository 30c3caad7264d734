import { existsSync, renameSync } from 'node:fs';
import { join } from 'node:path';
import { normalEmail, type Refusal, type ResponseOf, sendToService } from '@contract/account';
import { isSafeAddress } from '@contract/serviceAddress';
import type { BackEnds } from '@services/backEnds/backEnds';
import type { AppWindow } from '../desktop/appWindow';
import { APP_ORIGIN } from '../desktop/browser';
import { handle } from '../desktop/channels';
import { log } from '../log';
import { OWN_SERVICE_FOLDER } from './accountFiles';
import { findCertificateFault } from './certificateFault';
import { forwardTo, needsForwarding } from './forwarding';
import { keyFromSystemStore } from './keyStore';
import { openTokenFile } from './tokenFile';

interface SignInOptions {
  profile: string;
  /** The account service's address; empty when the host runs its own. */
  service: string;
  hasWork(email: string): boolean;
  /** A test run leaves the system's key store alone. */
  testMode: boolean;
  /** The search and the assistant of the host's own service. */
  backEnds?: BackEnds;
}

export interface SignIn {
  keepToken(token: string | null): Promise<void>;
  /** Asks the account service, and gives a test for the address whose token it is. */
  confirmToken(token: string): Promise<(email: string) => boolean>;
  /** Whether the account service says that the address may have no account. */
  isRefused(email: string): Promise<boolean>;
}

const CONFIRM_TIMEOUT_MS = 20_000;
/** From a window's question to the code that it gets. */
const CODE_TIMEOUT_MS = 30_000;

/** The accounts have moved to another service. These would bring back what was deleted there since. */
function setOwnAside(folder: string): void {
  try {
    if (existsSync(folder)) renameSync(folder, `${folder}.before-${Date.now()}`);
  } catch (error) {
    log.warn('[account] the accounts of this computer remain', error);
  }
}

/** Tells pages where the account service is, and keeps their token. Nothing starts before one asks. */
export function serveSignIn(options: SignInOptions): SignIn {
  const { profile, service, hasWork, testMode, backEnds } = options;
  const token = openTokenFile(join(profile, 'sign-in'), testMode ? undefined : keyFromSystemStore);
  let own: Promise<string> | undefined;
  let forwarding: Promise<string> | undefined;
  /** The window whose sign-in screen has just asked for a code. */
  let asking: { window: AppWindow; email: string; until: number } | undefined;

  /** Any program of this machine can ask the service for codes, and must get none shown. */
  function takeAskingWindow(email: string): AppWindow | undefined {
    if (asking?.email !== email || asking.until < Date.now()) return undefined;
    const { window } = asking;
    asking = undefined;
    return window;
  }

  const fault =
    service && !isSafeAddress(service)
      ? `QM_ACCOUNT_SERVICE is "${service}": outside this computer it must be an https address`
      : '';
  if (fault) log.error(`[account] ${fault}`);
  else if (service) setOwnAside(join(profile, OWN_SERVICE_FOLDER));

  async function serviceAddress(): Promise<string> {
    if (fault) throw new Error(fault);
    if (needsForwarding(service, process.env)) {
      forwarding ??= forwardTo(service, APP_ORIGIN);
      return forwarding;
    }
    if (service) return service;
    own ??= import('./ownService')
      .then((it) =>
        it.startOwnService({
          folder: join(profile, OWN_SERVICE_FOLDER),
          takeAskingWindow,
          hasWork,
          backEnds,
        }),
      )
      .catch((error) => {
        own = undefined;
        throw error;
      });
    return own;
  }

  /** Sent from here, since the page loads again as it signs out. Nobody waits for the network. */
  function revoke(ended: string): void {
    serviceAddress()
      .then((address) => sendToService(address, 'POST /sign-out', { token: ended }))
      .catch((error: Error) => log.warn('[account] the token was not revoked', error.message));
  }

  async function keepToken(next: string | null): Promise<void> {
    const [previous] = await Promise.all([token.read(), token.keep(next)]);
    if (previous && previous !== next) revoke(previous);
  }

  async function confirmToken(offered: string) {
    const timeout = AbortSignal.timeout(CONFIRM_TIMEOUT_MS);
    const reply = await sendToService(await serviceAddress(), 'GET /account', {}, offered, timeout);
    // A congregation's service may be older than this request; its members must still get in.
    if (reply.status === 404) return () => true;
    if (!reply.ok)
      throw new Error('The account service did not confirm the sign-in. Please try again.');
    const account = (await reply.json()) as ResponseOf<'GET /account'>;
    return (email: string) => email === account.email;
  }

  async function isRefused(email: string): Promise<boolean> {
    const timeout = AbortSignal.timeout(CONFIRM_TIMEOUT_MS);
    const ask = 'POST /request-login-code';
    const reply = await sendToService(await serviceAddress(), ask, { email }, undefined, timeout);
    if (reply.status !== 403) return false;
    // A web server before the service may refuse anybody.
    const refusal: Partial<Refusal> | null = await reply.json().catch(() => null);
    return refusal?.ok === false;
  }

  handle('certificate-fault', async () => {
    const found = service && !fault ? await findCertificateFault(service) : '';
    if (found) log.warn(`[account] ${found}`);
    return found;
  });
  handle('token-keep', (request) => keepToken(request.token));
  handle('token-read', () => token.read());
  handle('account-service', ({ codeFor }, window) => {
    const until = Date.now() + CODE_TIMEOUT_MS;
    if (codeFor) asking = { window, email: normalEmail(codeFor), until };
    return serviceAddress();
  });
  return { keepToken, confirmToken, isRefused };
}

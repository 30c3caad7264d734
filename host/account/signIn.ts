import { join } from 'node:path';
import { sendToService } from '@contract/account';
import type { AppWindow } from '../desktop/appWindow';
import { handle } from '../desktop/channels';
import { log } from '../log';
import { keyFromSystemStore } from './keyStore';
import { openTokenFile } from './tokenFile';

export const OWN_SERVICE_FOLDER = 'account-service';

interface SignInOptions {
  profile: string;
  /** The account service's address; empty when the host runs its own. */
  service: string;
  /** A test run leaves the system's key store alone. */
  testMode: boolean;
}

/** Tells pages where the account service is, and keeps their token. Nothing starts before one asks. */
export function serveSignIn({ profile, service, testMode }: SignInOptions): void {
  const token = openTokenFile(join(profile, 'sign-in'), testMode ? undefined : keyFromSystemStore);
  let own: Promise<string> | undefined;
  let codeWindow: AppWindow;

  async function serviceAddress(): Promise<string> {
    if (service) return service;
    own ??= import('./ownService')
      .then((it) => it.startOwnService(join(profile, OWN_SERVICE_FOLDER), () => codeWindow))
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

  handle('token-keep', async (request) => {
    const [previous] = await Promise.all([token.read(), token.keep(request.token)]);
    if (previous && previous !== request.token) revoke(previous);
  });
  handle('token-read', () => token.read());
  handle('account-service', ({ forCode }, from) => {
    if (forCode || !codeWindow) codeWindow = from;
    return serviceAddress();
  });
}

import { join } from 'node:path';
import type { AppWindow } from '../desktop/appWindow';
import { handle } from '../desktop/channels';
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
  handle('token-keep', (request) => token.keep(request.token));
  handle('token-read', () => token.read());

  let own: Promise<string> | undefined;
  let codeWindow: AppWindow;
  handle('account-service', ({ forCode }, from) => {
    if (service) return service;
    if (forCode || !own) codeWindow = from;
    own ??= import('./ownService')
      .then((it) => it.startOwnService(join(profile, OWN_SERVICE_FOLDER), () => codeWindow))
      .catch((error) => {
        own = undefined;
        throw error;
      });
    return own;
  });
}

import { existsSync, mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { OWN_SERVICE_FOLDER } from '@host/account/signIn';
import { openAccounts } from '@services/account/accounts';
import { openDatabase } from '@services/account/database';

export const TEST_ACCOUNT = 'preacher@example.org';

/**
 * Signs a profile in that never was, with the account service that its host will run. Later starts
 * find it as the last one left it, signed in or out.
 */
export function signInOnce(profile: string): void {
  const folder = join(profile, OWN_SERVICE_FOLDER);
  if (existsSync(folder) || existsSync(sessionFile(profile))) return;
  const database = openDatabase(folder);
  const accounts = openAccounts(database);
  const token = accounts.signIn(TEST_ACCOUNT, accounts.issueCode(TEST_ACCOUNT) ?? '');
  database.close();
  if (!token) throw new Error('the account service refused its own code');
  keepSession(profile, TEST_ACCOUNT, token);
}

/** Before a start: gives a profile a session, such as one of the service in `QM_ACCOUNT_SERVICE`. */
export function keepSession(profile: string, email: string, token: string): void {
  const session = { email, token, last_checked: new Date().toISOString() };
  mkdirSync(join(profile, 'qm-store'), { recursive: true });
  writeFileSync(sessionFile(profile), JSON.stringify(session));
}

export function sessionFile(profile: string): string {
  return join(profile, 'qm-store', 'qm_auth_session.json');
}

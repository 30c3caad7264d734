import { existsSync, mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { OWN_SERVICE_FOLDER } from '@host/account/accountFiles';
import { openAccounts } from '@services/account/accounts';
import { openDatabase } from '@services/account/database';

export const TEST_ACCOUNT = 'preacher@example.org';
export const SESSION_FILE = 'qm_auth_session.json';

/**
 * Signs a profile in that never was, with the account service that its host will run. Later starts
 * find it as the last one left it, signed in or out.
 */
export function signInOnce(profile: string): void {
  if (existsSync(join(profile, OWN_SERVICE_FOLDER)) || existsSync(sessionFile(profile))) return;
  writeSession(profile, recreateAccount(profile));
}

/** Makes the test account anew in the profile's own service, and gives the text of its session. */
export function recreateAccount(profile: string): string {
  const database = openDatabase(join(profile, OWN_SERVICE_FOLDER));
  const accounts = openAccounts(database);
  const signIn = () => accounts.issueToken(TEST_ACCOUNT);
  const earlier = accounts.accountOf(signIn());
  if (earlier) accounts.remove(earlier);
  const token = signIn();
  database.close();
  return sessionText(TEST_ACCOUNT, token);
}

/** Before a start: gives a profile a session, such as one of the service in `QM_ACCOUNT_SERVICE`. */
export function keepSession(profile: string, email: string, token: string): void {
  writeSession(profile, sessionText(email, token));
}

export function sessionFile(profile: string): string {
  return join(profile, 'qm-store', SESSION_FILE);
}

function sessionText(email: string, token: string): string {
  return JSON.stringify({ email, token, last_checked: new Date().toISOString() });
}

function writeSession(profile: string, text: string): void {
  mkdirSync(join(profile, 'qm-store'), { recursive: true });
  writeFileSync(sessionFile(profile), text);
}

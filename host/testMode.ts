/*
 * Decides whether a test run may use a profile folder: it must not be empty or the usual one, and
 * no closed account may be found in its stored session or page storage. The texts come from
 * generators one at a time, so the search reads no further than the first match.
 */
import { type Dirent, readdirSync, readFileSync, statSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { storageFolders } from './oldStorage/oldOrigins';

const FILE_LIMIT = 20_000_000;
const DEPTH_LIMIT = 3;

/** Why a test must not run on this folder, or null when it may. */
export function testModeRefusal(
  folder: string,
  usualFolder: string,
  accountsClosedToTests: string[],
): string | null {
  const own = folder.replace(/\/+$/, '');
  // `resolve` takes out `..` and makes the path absolute before the two are compared without
  // regard to case.
  if (own === '' || resolve(own).toLowerCase() === usualFolder.toLowerCase()) {
    return `QM_TEST_MODE needs its own QM_USER_DATA (not empty, not the real userData): ${own || '(empty)'}`;
  }
  const account = storedAccount(own, accountsClosedToTests);
  return (
    account && `QM_TEST_MODE refuses a profile holding a stored session for ${account}: ${own}`
  );
}

/** The first of the accounts that has signed in with this profile. */
function storedAccount(folder: string, accounts: string[]): string | null {
  if (accounts.length === 0) return null;
  for (const text of storedTexts(folder)) {
    // Only the text is put into lower case here, so the accounts must come in lower case already.
    const found = accounts.find((account) => text.toLowerCase().includes(account));
    if (found) return found;
  }
  return null;
}

function* storedTexts(folder: string): Generator<string> {
  yield readSmall(join(folder, 'qm-store', 'qm_auth_session.json'), 'utf8');
  for (const pageStorage of storageFolders(folder)) {
    // Latin-1 gives every byte a character, so an address in plain ASCII can be found between
    // binary data.
    for (const file of filesBelow(pageStorage, DEPTH_LIMIT)) yield readSmall(file, 'latin1');
  }
}

function* filesBelow(folder: string, depth: number): Generator<string> {
  for (const entry of entriesIn(folder)) {
    const path = join(folder, entry.name);
    // Starting at 3, this reaches files up to three folders below the first.
    if (entry.isFile()) yield path;
    else if (entry.isDirectory() && depth > 0) yield* filesBelow(path, depth - 1);
  }
}

/** Nothing for a folder that is not there or can't be read. */
function entriesIn(folder: string): Dirent[] {
  try {
    return readdirSync(folder, { withFileTypes: true });
  } catch {
    return [];
  }
}

function readSmall(file: string, encoding: 'utf8' | 'latin1'): string {
  try {
    return statSync(file).size < FILE_LIMIT ? readFileSync(file, encoding) : '';
  } catch {
    return '';
  }
}

/*
 * Carries out one typed command on the service's database and gives back the sentence to show, or
 * throws one that says why not. The words are checked before the database is opened, and it is
 * closed again whatever happens. Commands about a member go through the accounts and the list of
 * members, while a backup first settles where the copy goes and then copies the database and its
 * pictures.
 */
import { existsSync, readdirSync, realpathSync, statSync } from 'node:fs';
import { basename, dirname, join, relative, resolve, sep } from 'node:path';
import { normalEmail } from '@contract/account';
import { diskFault } from '@core/diskFaults';
import type { Database } from '../sqlite';
import { openAccounts } from './accounts';
import { copyDatabase } from './backups';
import { databaseIn, faultOf, makeFolder, openDatabase } from './database';
import { isEmail } from './fields';
import { openMembers } from './members';
import { copyPictures, removeStrayPictures } from './pictures';

/**
 * Also the text of the error when a command is unknown or incomplete.
 */
export const COMMANDS = `npm run account-service                       starts the service
npm run account-service -- sign-out ADDRESS   signs a member out on every device
npm run account-service -- remove ADDRESS     deletes a member's account, and lets nobody in by that address
npm run account-service -- admit ADDRESS      lets a removed member in again
npm run account-service -- backup PATH        copies the service's data into a folder, or to a file.db`;

/** Each changes what the service lets a member do, and says what it has done. */
const MEMBER_COMMANDS = new Map([
  ['sign-out', signOut],
  ['remove', remove],
  ['admit', admit],
]);

/** Does what an administrator has typed, also while the service runs. Gives what to reply. */
export async function administrate(
  folder: string,
  [command = '', subject = '', ...rest]: string[],
): Promise<string> {
  // Undefined for "backup" as well, which takes a path and not an address.
  const change = MEMBER_COMMANDS.get(command);
  // Exactly one subject is allowed, so a path with a space that was typed without quotes is
  // refused, not cut short.
  const isComplete = subject && !subject.startsWith('-') && rest.length === 0;
  if ((!change && command !== 'backup') || !isComplete) throw new Error(COMMANDS);
  const email = normalEmail(subject);
  if (change && !isEmail(email)) throw new Error(`"${subject}" is not an email address.`);
  const database = openDatabase(folder, { mustExist: true });
  try {
    // The await keeps the database open until the copy is done. Without it, the finally block
    // would close it at once.
    return change ? change(database, email) : await backUp(database, folder, subject);
  } finally {
    database.close();
  }
}

function signOut(database: Database, email: string): string {
  const accounts = openAccounts(database);
  const account = accounts.withEmail(email);
  if (!account) throw new Error(`${email} has no account here.`);
  accounts.revokeAll(account);
  return `${email} is signed out on every device. What lies on a device can still be read there.`;
}

function remove(database: Database, email: string): string {
  const accounts = openAccounts(database);
  const account = accounts.withEmail(email);
  // Comes before the account is deleted, so that the address can't get a new one in between, and
  // also counts for an address that has no account.
  openMembers(database).remove(email);
  if (!account) return `${email} had no account, and can get none.`;
  accounts.remove(account);
  return `${email} is removed, with all that the account held. What lies on a computer stays there, and opens for whoever types this address.`;
}

function admit(database: Database, email: string): string {
  return openMembers(database).admit(email)
    ? `${email} is no longer shut out. Where QM_MEMBERS is set, it must still name the address or its domain.`
    : `${email} had not been removed. A new member is let in by QM_MEMBERS.`;
}

/**
 * An existing file is taken as the target itself and an existing folder gets an accounts.db
 * inside. Where nothing exists yet, the ending decides: "x/copy.db" is a file, "x/copy" becomes
 * "x/copy/accounts.db".
 */
async function backUp(database: Database, folder: string, to: string): Promise<string> {
  // npm has changed to the project's folder.
  const named = resolve(process.env.INIT_CWD ?? '', to);
  try {
    const there = statSync(named, { throwIfNoEntry: false });
    const isFile = there ? there.isFile() : /\.db$/i.test(to);
    const path = isFile ? named : databaseIn(named);
    const target = dirname(path);
    // Has to come before makeFolder, so that a refusal leaves no new folder behind.
    if (isServicesOwn(folder, target))
      throw new Error("It holds the service's data itself. Name another folder.");
    makeFolder(target);
    // An earlier sound copy may be replaced. Anything else that lies there is kept.
    if (existsSync(path) && faultOf(path))
      throw new Error("It is no copy of the service's data, and stays. Name another file.");
    await copyDatabase(database, path);
    const pictures = join(target, 'pictures');
    await copyPictures(database, pictures, false);
    // Copies of several days, under names of their own, have their pictures in one folder.
    const isOnly = readdirSync(target).every(
      (name) => !/\.db$/i.test(name) || name === basename(path),
    );
    // With monday.db beside tuesday.db nothing is removed, since the older copy may need pictures
    // that the database no longer names.
    if (isOnly) removeStrayPictures(database, pictures);
    return `The service's data is copied to ${path}`;
  } catch (error) {
    // The errors thrown above have no code, so their own sentence is added to the message. For a
    // system error with a known code, a plain reason takes its place.
    const { code = '', message } = error as NodeJS.ErrnoException;
    const hasNoPlace = ['ENOENT', 'ENOTDIR'].includes(code);
    const fault = hasNoPlace ? 'no folder can be made there' : diskFault({ code });
    throw new Error(`${named} can't take the copy${fault ? `: ${fault}` : `. ${message}`}`);
  }
}

/** A copy in the place of the data, or of its nightly copies, would destroy them or mix with them. */
function isServicesOwn(folder: string, target: string): boolean {
  // Only the first step below the service's folder counts: "copies/new" gives "copies", the folder
  // itself gives "", and a place outside begins with "..". Both paths are resolved first, so a
  // symbolic link can't hide where the target lies.
  const [first = ''] = relative(realpathSync(folder), realPathOf(target)).split(sep);
  return ['', 'pictures', 'copies'].includes(first);
}

/**
 * realpathSync fails on a path that doesn't exist, as a backup folder may not yet. So this climbs
 * to the nearest parent that does.
 */
function realPathOf(path: string): string {
  // A drive that isn't there is its own parent.
  if (existsSync(path) || dirname(path) === path) return realpathSync(path);
  // The missing names are put back on the way down: if only /a exists and links to /b, then /a/x/y
  // gives /b/x/y.
  return join(realPathOf(dirname(path)), basename(path));
}

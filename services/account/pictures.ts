/** The pictures of each account's notes, in a folder beside the database. */
import { createHash } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { copyFile, link, mkdir, rename, rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import {
  ALL_PICTURES_BYTES,
  isPicture,
  LARGEST_PICTURE_BYTES,
  PICTURE_FILE_NAME,
  pictureFileSize,
} from '@contract/notePictures';
import { type Database, fileOf } from '../sqlite';
import type { Account } from './accounts';
import { malformed, Refused, text } from './fields';

const DAY_MS = 86_400_000;
const ACCOUNT_ID = /^[\da-f]{24}$/;
/** A picture that no note shows any more is kept so long, for a note may come back. */
const DAYS_KEPT = 30;
/**
 * The time of a file that a note shows. Another is the time at which it was first missed: an account
 * that rests for months, and then comes back with half of its notes, loses nothing.
 */
const SHOWN = new Date(0);

export function openPictures(database: Database) {
  const folderOf = ({ id }: Account) => join(picturesOf(database), id);

  return {
    /** Which of the pictures are not here, and how many more bytes would be taken. */
    check(account: Account, names: string[]): { missing: string[]; room: number } {
      const folder = folderOf(account);
      const wanted = new Set(names);
      const kept = new Set<string>();
      for (const name of namesIn(folder)) {
        const file = join(folder, name);
        const { mtimeMs: time } = statSync(file);
        const wasShown = time === SHOWN.getTime();
        if (!wanted.has(name) && !wasShown && Date.now() - time > DAYS_KEPT * DAY_MS) {
          rmSync(file);
          continue;
        }
        if (wanted.has(name) !== wasShown) setTime(file, wasShown ? new Date() : SHOWN);
        kept.add(name);
      }
      return { missing: names.filter((name) => !kept.has(name)), room: roomIn(folder) };
    },

    /** False where the account has no room for it. */
    add(account: Account, name: string, bytes: Buffer): boolean {
      if (bytes.length > LARGEST_PICTURE_BYTES) throw new Refused(413, 'The picture is too large.');
      const hash = createHash('sha256').update(bytes).digest('hex');
      if (name !== `${hash}-${bytes.length}`) malformed();
      if (!isPicture(bytes)) throw new Refused(415, 'This file is not a picture.');
      const folder = folderOf(account);
      const file = join(folder, name);
      if (existsSync(file)) return true;
      if (bytes.length > roomIn(folder)) return false;
      mkdirSync(folder, { recursive: true, mode: 0o700 });
      const unfinished = `${file}.unfinished`;
      try {
        writeFileSync(unfinished, bytes, { mode: 0o600, flush: true });
        setTime(unfinished, SHOWN);
        renameSync(unfinished, file);
      } finally {
        rmSync(unfinished, { force: true });
      }
      return true;
    },

    read(account: Account, name: string): Buffer | null {
      const file = join(folderOf(account), name);
      return existsSync(file) ? readFileSync(file) : null;
    },
  };
}

function roomIn(folder: string): number {
  const sizes = namesIn(folder).map(pictureFileSize);
  return Math.max(
    0,
    sizes.reduce((room, size) => room - size, ALL_PICTURES_BYTES),
  );
}

function setTime(file: string, time: Date): void {
  utimesSync(file, time, time);
}

/** What a caller sent as the name of a picture's file. */
export function pictureName(value: unknown): string {
  const name = text(value);
  return PICTURE_FILE_NAME.test(name) ? name : malformed();
}

export function removePictures(database: Database, account: Account): void {
  rmSync(join(picturesOf(database), account.id), { recursive: true, force: true });
}

/**
 * Those of accounts that the database does not know: a copy that was put back, or one that was made
 * before, still has the pictures of members who were removed since.
 */
export function removeStrayPictures(database: Database, folder = picturesOf(database)): void {
  const accounts = foldersIn(folder).filter((name) => ACCOUNT_ID.test(name));
  // Read after the folders, so that it has whoever joined meanwhile.
  const isKnown = database.prepare('select 1 from accounts where id = ?');
  for (const id of accounts) {
    if (!isKnown.get(id)) rmSync(join(folder, id), { recursive: true, force: true });
  }
}

/**
 * Pictures never change, so a second name is as good as a copy and takes no room. Only where others
 * may get the copy, and change whose it is, `mayLink` is false.
 */
export async function copyPictures(
  database: Database,
  target: string,
  mayLink: boolean,
): Promise<void> {
  const source = picturesOf(database);
  for (const account of foldersIn(source)) {
    const folder = join(target, account);
    await mkdir(folder, { recursive: true, mode: 0o700 });
    const copied = new Set(entriesOf(folder));
    for (const name of namesIn(join(source, account))) {
      if (copied.has(name)) continue;
      const [from, to] = [join(source, account, name), join(folder, name)];
      // Ignored: it is another disk, or one without links.
      const isLinked =
        mayLink &&
        (await link(from, to).then(
          () => true,
          () => false,
        ));
      if (!isLinked) await copyPicture(from, to);
    }
  }
}

async function copyPicture(from: string, to: string): Promise<void> {
  const unfinished = `${to}.unfinished`;
  try {
    await copyFile(from, unfinished);
    await rename(unfinished, to);
  } finally {
    await rm(unfinished, { force: true });
  }
}

/** Removes the copies of those that have been gone for so many days. */
export function dropOldCopies(database: Database, target: string, days: number): void {
  for (const account of foldersIn(target)) {
    const held = new Set(namesIn(join(picturesOf(database), account)));
    for (const name of entriesOf(join(target, account))) {
      const file = join(target, account, name);
      const found = statSync(file);
      // This time changes with the number of the file's names, so when the picture itself goes.
      const isOld = Date.now() - found.ctimeMs > days * DAY_MS;
      if (found.isFile() && !held.has(name) && isOld) rmSync(file);
    }
  }
}

function picturesOf(database: Database): string {
  return join(dirname(fileOf(database)), 'pictures');
}

function namesIn(folder: string): string[] {
  return entriesOf(folder).filter((name) => PICTURE_FILE_NAME.test(name));
}

/** Those of the accounts: what else somebody has put there is none of the service's. */
function foldersIn(folder: string): string[] {
  const isFolder = (name: string) =>
    statSync(join(folder, name), { throwIfNoEntry: false })?.isDirectory();
  return entriesOf(folder).filter(isFolder);
}

function entriesOf(folder: string): string[] {
  return existsSync(folder) ? readdirSync(folder) : [];
}

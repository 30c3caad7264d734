/**
 * Brings the pictures that notes show to every device. Which file lies at which path follows the
 * account as a record, `accountPictures`; the files themselves never change, so they only have to be
 * where they are wanted. That may take minutes, for which no run of the sync waits.
 */
import { on } from '@contract/events';
import { isPicture, LARGEST_PICTURE_BYTES, pictureFileSize } from '@contract/notePictures';
import { ownValue } from '@core/ownValue';
import { logFailure } from '@/utils/errorReports';
import { isAccountLocal } from '../account/localAccount';
import { toDataAddress } from '../backup/scans';
import { kvStore } from '../kvStore';
import { type PictureFile, readPicture } from '../notes/notePictures';
import { noteStorage } from '../notes/notesStore';
import { picturesExchanged } from './accountPictures';
import { isRefusedForSize } from './exchange';
import { chooseForPicture, isHeld, type PictureAction } from './pictureActions';
import {
  accountPictures,
  differingPictures,
  type SettledPicture,
  settledPictures,
} from './pictureRecords';
import { findShownPictures, isSyncedPicture, listSyncedFiles } from './shownPictures';
import { deviceName } from './syncMarkers';
import { checkMaySync, syncRequest, TransferFailure, timeToSend } from './syncRequest';
import { reasonOf, shownReason } from './syncStatus';

const REQUEST_MS = 300_000;
const PAUSE_AFTER_FAILURE_MS = 600_000;
const CHECK_EVERY_MS = 86_400_000;
/** The other devices learn of the first pictures while the last are still under way. */
const PICTURES_A_RECORD = 25;
const READS_AT_ONCE = 8;

const OLDER_SERVICE = 'Your account service is of an earlier version, and takes no pictures.';

type Settled = Readonly<Record<string, SettledPicture>>;

/** All that one exchange goes by. */
interface Pictures {
  /** What lies on this disk, by path. */
  files: Map<string, PictureFile>;
  /** By path, the names of the files here that notes show. */
  mine: Map<string, string>;
  account: Readonly<Record<string, string>>;
  settled: Settled;
  /** Nothing is known yet of what the account holds, as after it began anew. */
  isFirst: boolean;
}

let running: Promise<void> | undefined;
let isDue = false;
let nextTry = 0;
let nextCheck = 0;
/** A web server before the service may take less, until somebody sets it right. */
let refused = { bytes: 0, until: 0 };
/** The names of files that are not settled. */
const named = new Map<string, { modified: number; name: string | undefined }>();

// Whoever signs in again need not wait for what has failed before.
on('qm-session-changed', () => {
  nextTry = 0;
});

/**
 * Never rejects. At the user's own wish it does not wait after a failure. Asked for while it runs, it
 * runs once more after that, and ends for both.
 */
export async function syncPictures(isManual: boolean): Promise<void> {
  if (isAccountLocal() || !globalThis.quillmeridianHost) return;
  if (!isManual && Date.now() < nextTry) return;
  if (isManual) refused.until = 0;
  isDue = true;
  running ??= exchangeWhileDue().finally(() => {
    running = undefined;
  });
  await running;
}

async function exchangeWhileDue(): Promise<void> {
  try {
    while (isDue) {
      isDue = false;
      await exchange();
    }
    nextTry = 0;
  } catch (error) {
    nextTry = Date.now() + PAUSE_AFTER_FAILURE_MS;
    const { problem } = error instanceof TransferFailure ? error : {};
    if (problem?.kind === 'http' && problem.status === 404) picturesExchanged(OLDER_SERVICE);
    else {
      logFailure('sync the pictures', error);
      if (problem) picturesExchanged(`Pictures: ${shownReason(reasonOf(problem))}.`);
    }
  }
}

async function exchange(): Promise<void> {
  const files = await listSyncedFiles();
  const account = accountPictures.get();
  if (files.size === 0 && Object.keys(account).length === 0) return;
  const settled = settledPictures.get();
  const shown = await findShownPictures(inOrder([...files.keys()], Object.keys(account), settled));

  const mine = await nameFiles(
    [...shown].flatMap((path) => files.get(path) ?? []),
    settled,
  );
  const due: Record<PictureAction, string[]> = { keep: [], send: [], fetch: [], leave: [] };
  for (const path of shown) {
    const name = mine.get(path);
    // What is no picture stays where it is.
    if (files.has(path) && !name) continue;
    const { name: base, isWaiting } = settled[path] ?? {};
    const versions = { mine: name, theirs: ownValue(account, path), base, isWaiting };
    due[chooseForPicture(versions)].push(path);
  }
  const isFirst = Object.keys(settled).length === 0;
  const pictures = { files, mine, account, settled, isFirst };
  await sendAll(pictures, due);
  // Not sooner: while a moved picture had no place, another device would give it back its old one.
  forget(Object.keys(account).filter((path) => !shown.has(path) && settled[path]));
  await fetchAll(pictures, due.fetch);
  const now = accountPictures.get();
  recordDiffering(due.leave.filter((path) => ownValue(now, path) !== mine.get(path)));
  picturesExchanged();
}

/**
 * A note names a picture without its folder. One that was moved, here or on another device, is meant
 * where it lies now.
 */
function inOrder(here: string[], theirs: string[], settled: Settled): string[] {
  const [isHere, isTheirs] = [new Set(here), new Set(theirs)];
  const isLeft = (path: string) => settled[path] && !(isHere.has(path) && isTheirs.has(path));
  const all = [...new Set([...here, ...theirs])];
  return [...all.filter((path) => !isLeft(path)), ...all.filter(isLeft)];
}

async function nameFiles(files: PictureFile[], settled: Settled): Promise<Map<string, string>> {
  const names = new Map<string, string>();
  for (let from = 0; from < files.length; from += READS_AT_ONCE) {
    const group = files.slice(from, from + READS_AT_ONCE);
    const found = await Promise.all(group.map((file) => nameOf(file, settled)));
    for (const [at, { path }] of group.entries()) if (found[at]) names.set(path, found[at]);
  }
  return names;
}

/** Undefined for a file that is no picture, whatever it is called. */
async function nameOf(file: PictureFile, settled: Settled): Promise<string | undefined> {
  const { path, size, modified } = file;
  if (size > LARGEST_PICTURE_BYTES) return 'too large';
  const known = [settled[path], named.get(path)].find((it) => it?.modified === modified);
  if (known) return known.name;
  const bytes = await readPicture(fullPathOf(path));
  const name = bytes && isPicture(bytes) ? await fileNameOf(bytes) : undefined;
  named.set(path, { modified, name });
  return name;
}

async function fileNameOf(bytes: Uint8Array<ArrayBuffer>): Promise<string> {
  const hash = new Uint8Array(await crypto.subtle.digest('SHA-256', bytes));
  const digits = Array.from(hash, (byte) => byte.toString(16).padStart(2, '0'));
  return `${digits.join('')}-${bytes.length}`;
}

/** Sends what is new here, and what the service has lost, as after a backup was put back. */
async function sendAll(pictures: Pictures, due: Record<PictureAction, string[]>): Promise<void> {
  const { mine, account, settled, isFirst } = pictures;
  // The account's record names them, but a new account has only been given that record.
  const isUnsure =
    (isFirst && due.leave.length > 0) ||
    due.keep.some((path) => {
      const { name, isWaiting } = settled[path] ?? {};
      return mine.has(path) && (isWaiting || name !== mine.get(path));
    });
  if (due.send.length === 0 && !isUnsure && Date.now() < nextCheck) return;
  const theirs = (path: string) => ownValue(account, path) ?? '';
  const held = [...due.keep, ...due.fetch, ...due.leave].map(theirs);
  const names = [...held, ...[...due.send, ...due.leave].map((path) => mine.get(path))];
  const check = await syncRequest(timeout(), 'POST /pictures/check', {
    names: [...new Set(names.flatMap((name) => (name && !isHeld(name) ? name : [])))],
  });
  const missing = new Set(check.missing);
  let { room } = check;

  async function send(path: string, name: string): Promise<string | undefined> {
    if (isHeld(name) || !missing.has(name)) return name;
    const size = pictureFileSize(name);
    if (size >= refused.bytes && Date.now() < refused.until) return 'too large';
    if (size > room) return 'no room';
    const bytes = await readPicture(fullPathOf(path));
    // It was changed meanwhile, and its turn comes with the next run.
    if (!bytes || (await fileNameOf(bytes)) !== name) return undefined;
    const refusal = await upload(name, bytes);
    if (refusal) return refusal;
    missing.delete(name);
    room -= size;
    return name;
  }

  // The device that has the other picture may never come back, and new ones would wait for it.
  const free = isFirst ? due.leave.filter((path) => missing.has(theirs(path))) : [];
  let sent = new Map<string, string>();
  for (const path of [...free, ...due.keep, ...due.send]) {
    const name = mine.get(path);
    const held = name && (await send(path, name));
    if (held) sent.set(path, held);
    if (sent.size < PICTURES_A_RECORD) continue;
    recordSent(pictures, sent);
    sent = new Map();
  }
  recordSent(pictures, sent);
  nextCheck = Date.now() + CHECK_EVERY_MS;
}

/** Gives what the account holds in place of the picture, if it does not take it. */
async function upload(name: string, bytes: Uint8Array<ArrayBuffer>): Promise<string | undefined> {
  const address = await toDataAddress(bytes, '');
  const data = address.slice(address.indexOf(',') + 1);
  try {
    await syncRequest(timeout(data.length), 'POST /pictures/add', { name, data });
  } catch (error) {
    const problem = error instanceof TransferFailure && error.problem;
    if (problem && problem.kind === 'refused' && problem.message === 'no room') return 'no room';
    if (!(await isRefusedForSize(timeout(), error))) throw error;
    refused = { bytes: bytes.length, until: Date.now() + CHECK_EVERY_MS };
    return 'too large';
  }
}

/** The record comes after the file, so that no device asks for what is not there. */
function recordSent(pictures: Pictures, sent: Map<string, string>): void {
  if (sent.size === 0) return;
  // Where another device's picture has come meanwhile, the next run compares the two.
  const isAsBefore = (now: Pictures['account'], path: string) =>
    ownValue(now, path) === ownValue(pictures.account, path);
  const after = accountPictures.update((now) => ({
    ...now,
    ...Object.fromEntries([...sent].filter(([path]) => isAsBefore(now, path))),
  }));
  settle(
    pictures,
    [...sent].filter(([path, name]) => ownValue(after, path) === name),
  );
}

function settle({ files, mine, isFirst }: Pictures, held: [string, string][]): void {
  const isPending = kvStore.pendingSyncKeys().includes(accountPictures.key);
  const isWaiting = isFirst || isPending || undefined;
  const settled = held.flatMap(([path, name]) => {
    const { modified = 0 } = files.get(path) ?? {};
    return name === mine.get(path) ? [[path, { name, modified, isWaiting }]] : [];
  });
  settledPictures.update((now) => ({ ...now, ...Object.fromEntries(settled) }));
}

/** No note here shows them any more. */
function forget(paths: string[]): void {
  const without = <Value>(record: Readonly<Record<string, Value>>) =>
    Object.fromEntries(Object.entries(record).filter(([path]) => !paths.includes(path)));
  if (paths.length === 0) return;
  accountPictures.update(without);
  settledPictures.update(without);
}

/** The other devices can't see it, and their notes may come to stand over the wrong picture, too. */
function recordDiffering(paths: string[]): void {
  const device = deviceName();
  if (paths.length === 0 && !Object.values(differingPictures.get()).includes(device)) return;
  differingPictures.update((now) => {
    const others = Object.entries(now).filter(([, whose]) => whose !== device);
    // In one order, or two devices would write it in turns.
    return Object.fromEntries([...paths.map((path) => [path, device]), ...others].sort());
  });
}

async function fetchAll(pictures: Pictures, paths: string[]): Promise<void> {
  const arrived = new Map<string, string>();
  for (const path of paths.filter(isSyncedPicture)) {
    const name = pictures.account[path] ?? '';
    const bytes = (await findHere(pictures, name)) ?? (await download(name));
    if (!bytes || !isPicture(bytes) || (await fileNameOf(bytes)) !== name) continue;
    checkMaySync(timeout());
    if (await replace(path, pictures.mine.get(path), bytes)) arrived.set(path, name);
  }
  const settled = [...arrived].map(([path, name]) => [path, { name, modified: 0 }]);
  settledPictures.update((now) => ({ ...now, ...Object.fromEntries(settled) }));
}

/** A picture that was moved on another device lies here under its old name. */
async function findHere({ files, settled }: Pictures, name: string) {
  const twin = [...files.keys()].find((path) => settled[path]?.name === name);
  return twin === undefined ? null : readPicture(fullPathOf(twin));
}

async function download(name: string): Promise<Uint8Array<ArrayBuffer> | null> {
  const whileComing = timeout(2 * pictureFileSize(name));
  const { data } = await syncRequest(whileComing, 'POST /pictures/read', { name });
  return data === null ? null : Uint8Array.from(atob(data), (letter) => letter.charCodeAt(0));
}

async function replace(path: string, expected: string | undefined, bytes: Uint8Array) {
  try {
    const file = fullPathOf(path);
    const there = await readPicture(file);
    // It was written meanwhile, or its name differs from another's in letter case alone.
    if ((there ? await fileNameOf(there) : undefined) !== expected) return false;
    await globalThis.quillmeridianHost?.invoke('file-write', { path: file, bytes });
    return true;
  } catch (error) {
    logFailure(`write ${path}`, error);
    return false;
  }
}

function fullPathOf(path: string): string {
  return `${noteStorage.root}/${path}`;
}

function timeout(bytes = 0): AbortSignal {
  return AbortSignal.timeout(REQUEST_MS + timeToSend(bytes));
}

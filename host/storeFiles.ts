import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import { fromContent } from '@contract/storeContents';
import {
  fileNameForKey,
  isHashedFileName,
  isStoreFileName,
  keyFromFileName,
} from '@contract/storeFileNames';
import {
  contentText,
  type StoreChange,
  type StoreChanges,
  type StoreCleared,
  type StoreContent,
  type StoreReply,
  type StoreSnapshot,
  type StoreText,
  type StoreWrite,
} from '@contract/storeFiles';
import { flushFolder, moveFile, writeTemporary } from './durableFiles';

const FIRST_RETRY_MS = 1000;
const LONGEST_RETRY_MS = 30_000;
/** The user is told when this many tries in a row have failed. */
const FAILURES_BEFORE_WARNING = 3;
const FILES_AT_ONCE = 64;

type Announce = (changes: StoreChanges) => void;

export interface StoreFiles {
  read(): StoreSnapshot;
  textOf(file: string): StoreText;
  /** Announces the changes, then resolves when they are on disk or the disk has refused them. */
  write(request: StoreWrite, announce: Announce): Promise<StoreReply>;
  clear(announce: Announce): Promise<StoreCleared>;
  /** Tries once more to bring everything to disk; true when it is there. */
  settle(): Promise<boolean>;
  /** What the disk has refused, and memory alone holds; null when everything is on disk. */
  unsaved(): Unsaved | null;
  /** Reads these files anew, after they were moved while no page could write them. */
  reread(wasMoved: (file: string) => boolean): void;
}

export interface Unsaved {
  /** The texts by key; a removal has none. */
  records: Record<string, string>;
  since: Date;
  error: NodeJS.ErrnoException;
}

interface Known {
  content: StoreContent | null;
  revision: number;
}

/**
 * The store's files, with their newest texts in memory. What the disk refuses stays in memory and
 * is tried again; `onFailing` is called with true when that goes on, and with false once all is well.
 * A file that can't be read is tried again at every use, and moved aside before it is written over.
 */
export function openStoreFiles(
  folder: string,
  onFailing: (failing: boolean, error?: Error) => void,
): StoreFiles {
  mkdirSync(folder, { recursive: true });
  const known = new Map<string, Known>();
  const unreadable = new Set<string>();
  /** Files that were unreadable when a write took their place, and are on disk still. */
  const inTheWay = new Set<string>();
  let revision = 0;
  readFiles((name) => name.endsWith('.json'));

  function readFiles(isWanted: (name: string) => boolean): void {
    for (const name of readdirSync(folder).filter(isWanted))
      readFile(withCurrentName(folder, name));
  }

  function readFile(file: string): void {
    try {
      known.set(file, { content: readFileSync(join(folder, file)), revision });
      unreadable.delete(file);
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code === 'ENOENT') unreadable.delete(file);
      else unreadable.add(file);
    }
  }

  function textOf(file: string): StoreText {
    const content = known.get(file)?.content ?? null;
    return content === null ? null : contentText(content);
  }

  /** A file that can be read after all counts as changed, for every page that took it for damaged. */
  function retryUnreadable(files: Iterable<string>): void {
    for (const file of files) {
      if (!unreadable.has(file)) continue;
      revision += 1;
      readFile(file);
    }
  }

  function moveAside(file: string): void {
    const copy = `qm_damaged:${keyFromFileName(file)}:${Date.now().toString(36)}`;
    if (existsSync(join(folder, file))) {
      renameSync(join(folder, file), join(folder, fileNameForKey(copy)));
    }
    inTheWay.delete(file);
  }

  /** Files whose newest text waits for the next save, in the order in which they were written. */
  const waiting = new Set<string>();
  const refused = new Set<string>();
  /** The first since everything was on disk. */
  let failure: { since: Date; error: Error } | undefined;
  let failures = 0;
  let retry: NodeJS.Timeout | undefined;
  let saving: Promise<void> = Promise.resolve();
  let nextSave: Promise<void> | undefined;

  /** What comes while a save runs goes to disk together with the next one. */
  function save(): Promise<void> {
    nextSave ??= saving.then(() => {
      nextSave = undefined;
      saving = saveWaiting();
      return saving;
    });
    return nextSave;
  }

  async function saveWaiting(): Promise<void> {
    const texts = new Map([...waiting].map((file) => [file, textOf(file)]));
    waiting.clear();
    const errors = await saveTogether(
      folder,
      texts,
      (file) => inTheWay.has(file) && moveAside(file),
    );
    const wasFailing = refused.size > 0;
    for (const file of texts.keys()) refused.delete(file);
    for (const file of errors.keys()) refused.add(file);
    const [error] = errors.values();
    if (error) retryLater(error);
    // The disk takes writes again, and the next cut of the power may come before the next try.
    else if (refused.size > 0) settle();
    else if (wasFailing) recover();
  }

  function retryLater(error: Error): void {
    failure ??= { since: new Date(), error };
    failures += 1;
    if (failures === FAILURES_BEFORE_WARNING) onFailing(true, error);
    const delay = Math.min(FIRST_RETRY_MS * 2 ** failures, LONGEST_RETRY_MS);
    if (retry) return;
    retry = setTimeout(() => {
      retry = undefined;
      settle();
    }, delay).unref();
  }

  function recover(): void {
    failures = 0;
    failure = undefined;
    onFailing(false);
  }

  async function settle(): Promise<boolean> {
    for (const file of refused) waiting.add(file);
    await save();
    return refused.size === 0;
  }

  function accept(changes: StoreChange[], announce: Announce): void {
    revision += 1;
    for (const { file, text } of changes) {
      known.set(file, { content: text, revision });
      if (unreadable.delete(file)) inTheWay.add(file);
    }
    announce({ revision, changes: changes.map(({ file, text }) => ({ file, text })) });
  }

  return {
    read() {
      retryUnreadable(unreadable);
      const texts: StoreSnapshot['texts'] = {};
      for (const [file, { content }] of known) if (content !== null) texts[file] = content;
      return { revision, texts, ...(unreadable.size > 0 && { unreadable: [...unreadable] }) };
    },

    textOf,

    async write({ changes, dependsOn = [] }, announce) {
      for (const { file } of changes) checkName(file);
      const madeFrom = [...changes, ...dependsOn].filter(({ seen }) => seen !== undefined);
      retryUnreadable(madeFrom.map(({ file }) => file));
      const conflicts = madeFrom
        .filter(({ file, seen = revision }) => (known.get(file)?.revision ?? 0) > seen)
        .map(({ file }) => ({ file, text: textOf(file) }));
      if (conflicts.length > 0) return { revision, conflicts, saved: false };
      accept(changes, announce);
      const accepted = revision;
      for (const { file } of changes) waiting.add(file);
      await save();
      const saved = changes.every(({ file }) => !refused.has(file));
      return { revision: accepted, conflicts, saved };
    },

    async clear(announce) {
      const namesOnDisk = () => readdirSync(folder).filter((name) => /\.(json|tmp)$/.test(name));
      const found = namesOnDisk().length;
      accept(
        [...known.keys(), ...unreadable].map((file) => ({ file, text: null })),
        announce,
      );
      const cleared = revision;
      // In line with the writes: one that is under way must not bring its file back.
      for (const file of known.keys()) waiting.add(file);
      await save();

      const errors: string[] = [];
      for (const name of namesOnDisk()) {
        const writtenSince = known.get(name.replace(/\.tmp$/, ''))?.content ?? null;
        if (writtenSince !== null) continue;
        await rm(join(folder, name)).catch((error: Error) => {
          errors.push(`unlink ${name}: ${error.message}`);
        });
      }
      return { revision: cleared, filesDeleted: found - errors.length, errors };
    },

    settle,

    unsaved() {
      if (!failure) return null;
      const records: Unsaved['records'] = {};
      for (const file of refused) {
        const content = textOf(file);
        if (content === null) continue;
        const { key = keyFromFileName(file), text } = fromContent(file, content);
        records[key] = text;
      }
      return { records, ...failure };
    },

    reread(wasMoved) {
      const isSaved = (file: string) => wasMoved(file) && !waiting.has(file) && !refused.has(file);
      for (const file of known.keys()) if (isSaved(file)) known.delete(file);
      for (const file of unreadable) if (wasMoved(file)) unreadable.delete(file);
      readFiles(isSaved);
    },
  };
}

/** Keys with capitals once had plain names, which a disk that ignores case would take for others. */
function withCurrentName(folder: string, file: string): string {
  if (!/[A-Z]/.test(file) || isHashedFileName(file)) return file;
  const current = fileNameForKey(keyFromFileName(file));
  if (current === file || isHashedFileName(current) || existsSync(join(folder, current)))
    return file;
  try {
    renameSync(join(folder, file), join(folder, current));
    return current;
  } catch {
    return file;
  }
}

/** A store file lies in the store's folder and nowhere else. */
function checkName(file: string): void {
  if (!isStoreFileName(file)) throw new Error(`not a store file: ${file}`);
}

/**
 * Flushes all texts first; then the files take their places in order, within a moment. Gives the
 * errors of those that could not.
 */
async function saveTogether(
  folder: string,
  texts: Map<string, StoreText>,
  beforeReplacing: (file: string) => void,
): Promise<Map<string, Error>> {
  const errors = new Map<string, Error>();
  const attempt = (file: string, step: Promise<void>) =>
    step.catch((error: Error) => void errors.set(file, error));

  async function replace(file: string, text: StoreText): Promise<void> {
    beforeReplacing(file);
    const path = join(folder, file);
    await (text === null ? rm(path, { force: true }) : moveFile(`${path}.tmp`, path));
  }

  const written = [...texts].filter(([, text]) => text !== null) as [string, string][];
  for (let from = 0; from < written.length; from += FILES_AT_ONCE) {
    const group = written.slice(from, from + FILES_AT_ONCE);
    await Promise.all(
      group.map(([file, text]) => attempt(file, writeTemporary(join(folder, file), text))),
    );
  }
  for (const [file, text] of texts) {
    if (errors.has(file)) continue;
    await attempt(file, replace(file, text));
  }
  if (texts.size > 0) {
    await flushFolder(folder).catch((error: Error) => {
      for (const file of texts.keys()) errors.set(file, error);
    });
  }
  return errors;
}

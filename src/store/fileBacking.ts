import type { HostBridge } from '@contract/channels';
import { emit } from '@contract/events';
import { fileNameForKey, isHashedFileName, keyFromFileName } from '@contract/storeFileNames';
import {
  contentText,
  type StoreContent,
  type StoreReply,
  type StoreSnapshot,
  type StoreText,
  type StoreWrite,
} from '@contract/storeFiles';
import { isPlainObject } from '@core/isPlainObject';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { parseJSON } from '@/utils/parseJSON';
import type { Backing, Change } from './backing';

/** Larger values would fill the page's own storage, which only stands by for a failing disk. */
const MIRROR_LIMIT = 200_000;

/** Names the keys whose newest value stands in the page's own storage but not yet on disk. */
export const UNSAVED_KEY = 'qm_store_unsaved';

interface Known {
  /** From the file's name when it is first asked for, or from its first line. */
  key?: string;
  text: StoreText;
  /** What the file held at the start, until its text is first asked for. */
  unread?: StoreContent;
  revision: number;
}

/**
 * Keeps the store in the host's files: reads are answered from memory, writes are on disk when they
 * return, and every window is sent the others' writes.
 */
export function createFileBacking(
  host: HostBridge,
  atStart: StoreSnapshot,
  mirror: Storage,
): Backing {
  const known = new Map<string, Known>();
  for (const [file, unread] of Object.entries(atStart.texts))
    known.set(file, { text: '', unread, revision: atStart.revision });
  for (const file of atStart.unreadable ?? []) learn(file, '', atStart.revision);

  /** The same entries by key, for all that were ever read: a read is then a single look-up. */
  const read = new Map<string, Known>();

  /** False when a newer content is known already. */
  function learn(file: string, content: StoreText, revision: number): boolean {
    const entry = known.get(file);
    if (!entry) known.set(file, { ...fromContent(file, content), revision });
    else if (entry.revision < revision)
      Object.assign(entry, fromContent(file, content), { revision, unread: undefined });
    else return false;
    return true;
  }

  function entryOf(file: string): Known | undefined {
    const entry = known.get(file);
    if (entry?.unread === undefined) return entry;
    const content = contentText(entry.unread);
    return Object.assign(entry, fromContent(file, content), { unread: undefined });
  }

  /** None for a file that should name its key, and no longer does. */
  function keyOf(file: string, entry = known.get(file)): string | undefined {
    if (!entry || entry.key !== undefined) return entry?.key;
    if (isHashedFileName(file)) return entryOf(file)?.key;
    entry.key = keyFromFileName(file);
    return entry.key;
  }

  /** A plain loop: a sync asks for thousands, several times in a row. */
  function keys(): string[] {
    const found: string[] = [];
    for (const [file, entry] of known) {
      const key = entry.text === null ? undefined : keyOf(file, entry);
      if (key !== undefined) found.push(key);
    }
    return found;
  }

  function fileNames(): string[] {
    return [...known].filter(([, { text }]) => text !== null).map(([file]) => file);
  }

  function find(key: string): Known | undefined {
    const entry = entryOf(fileNameForKey(key));
    if (entry) read.set(key, entry);
    return entry;
  }

  function seenOf(key: string): { file: string; seen: number } {
    const file = fileNameForKey(key);
    return { file, seen: known.get(file)?.revision ?? atStart.revision };
  }

  function toRequest(changes: Change[], dependsOn: string[]): StoreWrite {
    return {
      changes: changes.map((change) => {
        const { file, seen } = seenOf(change.key);
        return { file, text: toContent(file, change), ...(change.madeFromRead && { seen }) };
      }),
      dependsOn: dependsOn.map(seenOf),
    };
  }

  /** Gives the keys that the host refused. */
  function takeReply(changes: Change[], dependsOn: string[], reply: StoreReply | null): string[] {
    // The data has gone to its account's stash; nothing of it may stay behind in the mirror.
    if (!reply) return [];
    const { conflicts, revision, saved } = reply;
    if (conflicts.length > 0) {
      for (const { file, text } of conflicts) learn(file, text, revision);
      const refused = new Set(conflicts.map(({ file }) => file));
      const keys = [...changes.map(({ key }) => key), ...dependsOn];
      return keys.filter((key) => refused.has(fileNameForKey(key)));
    }
    // A later write may have overtaken one in the background.
    const newest = changes.filter((change) => {
      const file = fileNameForKey(change.key);
      return learn(file, toContent(file, change), revision);
    });
    for (const change of newest) keepMirror(mirror, change, saved);
    if (!saved) rememberUnsaved(mirror, newest);
    return [];
  }

  function write(changes: Change[], dependsOn: string[] = []): string[] {
    if (host.isUnloading) return writeWhileUnloading(changes);
    const reply = ignoreErrors(() => host.invokeSync('store-write', toRequest(changes, dependsOn)));
    if (reply !== undefined) return takeReply(changes, dependsOn, reply);
    // The host is gone, and this window with it: the page's own storage is what is left.
    const revision = Math.max(...changes.map(({ key }) => seenOf(key).seen)) + 1;
    return takeReply(changes, [], { revision, conflicts: [], saved: false });
  }

  /** The page cannot wait for the reply, nor try again after a conflict: these changes win. */
  function writeWhileUnloading(changes: Change[]): string[] {
    const unconditional = changes.map(({ key, text }) => ({ key, text }));
    host.invoke('store-write', toRequest(unconditional, [])).catch(console.error);
    const revision = Math.max(...changes.map(({ key }) => seenOf(key).seen)) + 1;
    return takeReply(changes, [], { revision, conflicts: [], saved: true });
  }

  host.on('store-changed', ({ revision, changes }) => {
    const news = changes.filter(({ file, text }) => learn(file, text, revision));
    if (news.length > 0)
      emit('qm-kv-changed', { keys: news.flatMap(({ file }) => keyOf(file) ?? []) });
  });
  host.on('store-failing', (failing) => {
    if (!failing) mirror.removeItem(UNSAVED_KEY);
  });

  const unsaved = takeUnsaved(mirror);
  if (unsaved.length > 0) write(unsaved);

  return {
    // Never from the mirror: it reaches the disk late, and after a crash holds removed keys still.
    read: (key) => (read.get(key) ?? find(key))?.text ?? null,
    write,
    // The host goes on trying, and says so.
    isKept: () => true,
    async writeInBackground(changes, dependsOn) {
      const reply = await host.invoke('store-write', toRequest(changes, dependsOn));
      return takeReply(changes, dependsOn, reply);
    },
    keys,
    fileNames,
    clear() {
      const { revision, ...cleared } = host.invokeSync('store-clear');
      for (const file of known.keys()) learn(file, null, revision);
      return cleared;
    },
  };
}

/** A file with a hashed name holds its key in its first line. */
function toContent(file: string, { key, text }: Change): StoreText {
  return text !== null && isHashedFileName(file) ? `${JSON.stringify(key)}\n${text}` : text;
}

function fromContent(file: string, content: StoreText): { key?: string; text: StoreText } {
  if (content === null || !isHashedFileName(file)) return { text: content };
  const end = content.indexOf('\n');
  const key = parseJSON(content.slice(0, Math.max(end, 0)));
  const isNamed = typeof key === 'string' && fileNameForKey(key) === file;
  return isNamed ? { key, text: content.slice(end + 1) } : { text: content };
}

function keepMirror(mirror: Storage, { key, text }: Change, saved: boolean): void {
  try {
    if (text !== null && (text.length <= MIRROR_LIMIT || !saved)) mirror.setItem(key, text);
    else mirror.removeItem(key);
  } catch {
    // A full storage must not keep an older value that could be taken for the newest.
    mirror.removeItem(key);
  }
}

type Unsaved = Record<string, 'written' | 'removed'>;

function rememberUnsaved(mirror: Storage, changes: Change[]): void {
  const unsaved = readUnsaved(mirror);
  for (const { key, text } of changes) unsaved[key] = text === null ? 'removed' : 'written';
  try {
    mirror.setItem(UNSAVED_KEY, JSON.stringify(unsaved));
  } catch {
    // Nothing is left to write to; the host still has the values and goes on trying.
  }
}

/** What an earlier run could not write to disk before it ended. */
function takeUnsaved(mirror: Storage): Change[] {
  const unsaved = Object.entries(readUnsaved(mirror));
  mirror.removeItem(UNSAVED_KEY);
  return unsaved
    .map(([key, what]) => ({ key, text: mirror.getItem(key), what }))
    .filter(({ text, what }) => text !== null || what === 'removed');
}

function readUnsaved(mirror: Storage): Unsaved {
  const stored = parseJSON(mirror.getItem(UNSAVED_KEY));
  return isPlainObject(stored) ? (stored as Unsaved) : {};
}

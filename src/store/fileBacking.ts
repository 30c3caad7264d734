import type { HostBridge } from '@contract/channels';
import { emit } from '@contract/events';
import { fromContent, toContent } from '@contract/storeContents';
import { fileNameForKey, isHashedFileName, keyFromFileName } from '@contract/storeFileNames';
import {
  contentText,
  type StoreContent,
  type StoreReply,
  type StoreSnapshot,
  type StoreText,
  type StoreWrite,
} from '@contract/storeFiles';
import type { Backing, Change } from './backing';
import { openMirror } from './mirror';

/**
 * Its text changes whenever everything has reached the disk. Copies that were made before are void,
 * even where a file holds the same text again.
 */
const ROUND_KEY = 'qm_store_round';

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
  storage: Storage,
  /** False for what belongs to an account that has left: nothing of it may stay in the storage. */
  mayKeep = (_key: string) => true,
): Backing {
  const mirror = openMirror(storage);
  /** The disk has refused a text of this or another window since everything was on it. */
  let isBehind = false;
  const known = new Map<string, Known>();
  for (const [file, unread] of Object.entries(atStart.texts))
    known.set(file, { text: '', unread, revision: atStart.revision });
  for (const file of atStart.unreadable ?? []) learn(file, '', atStart.revision);

  /** The same entries by key, for all that were ever read: a read is then a single look-up. */
  const read = new Map<string, Known>();

  /** False when a newer content is known already. */
  function learn(file: string, content: StoreText, revision: number): boolean {
    const entry = known.get(file);
    const read = content === null ? { text: null } : fromContent(file, content);
    if (!entry) known.set(file, { ...read, revision });
    else if (entry.revision < revision) Object.assign(entry, read, { revision, unread: undefined });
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
        return {
          file,
          text: toContent(file, change.key, change.text),
          ...(change.madeFromRead && { seen }),
        };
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
    const before = new Map(saved ? [] : changes.map(({ key }) => [key, readText(key)]));
    for (const change of changes) {
      const file = fileNameForKey(change.key);
      if (change.key === ROUND_KEY && !saved) continue;
      // A later write may have overtaken one in the background.
      if (!learn(file, toContent(file, change.key, change.text), revision)) continue;
      if (saved) mirror.keepSaved(change.key, change.text);
      else keepCopy(change, before.get(change.key) ?? null, true);
    }
    if (!saved) fallBehind();
    return [];
  }

  function keepCopy({ key, text }: Change, onDisk: string | null, isWithHost: boolean): void {
    mirror.keepUnsaved(key, text, { onDisk, round: readText(ROUND_KEY), isWithHost });
  }

  function write(changes: Change[], dependsOn: string[] = []): string[] {
    if (host.isUnloading) return writeWhileUnloading(changes);
    return takeReply(
      changes,
      dependsOn,
      host.invokeSync('store-write', toRequest(changes, dependsOn)),
    );
  }

  /**
   * The page cannot wait for the reply, nor try again after a conflict: these changes win. The reply
   * comes only to a page that stays after all.
   */
  function writeWhileUnloading(changes: Change[]): string[] {
    const unconditional = changes.map(({ key, text }) => ({ key, text }));
    const request = toRequest(unconditional, []);
    keepCopies(changes);
    for (const { key, text } of changes) {
      const file = fileNameForKey(key);
      // Without a revision of its own: the reply brings one, or another window's newer text.
      known.set(file, { key, text, revision: seenOf(key).seen });
      read.delete(key);
    }
    host
      .invoke('store-write', request)
      .then((reply) => takeReply(changes, [], reply))
      .catch(console.error);
    return [];
  }

  function keepCopies(changes: Change[]): void {
    for (const change of changes) {
      if (mayKeep(change.key)) keepCopy(change, readText(change.key), false);
    }
  }

  function readText(key: string): string | null {
    return (read.get(key) ?? find(key))?.text ?? null;
  }

  function fallBehind(): void {
    if (isBehind) return;
    isBehind = true;
    emit('qm-disk-changed');
  }

  function endRound(): void {
    isBehind = false;
    if (!mirror.isHostBehind()) return;
    const round = crypto.randomUUID();
    write([{ key: ROUND_KEY, text: round }]);
    if (readText(ROUND_KEY) === round) mirror.forgetHosts();
  }

  host.on('store-changed', ({ revision, changes }) => {
    const news = changes.filter(({ file, text }) => learn(file, text, revision));
    if (news.length > 0)
      emit('qm-kv-changed', { keys: news.flatMap(({ file }) => keyOf(file) ?? []) });
  });
  host.on('store-failing', (failing) => {
    if (failing) return fallBehind();
    endRound();
    emit('qm-disk-changed');
  });

  return {
    // Never from the mirror: it reaches the disk late, and after a crash holds removed keys still.
    read: readText,
    write,
    // The host goes on trying, and says so.
    isKept: mayKeep,
    isOnDisk: () => !isBehind && !mirror.isHostBehind(),
    keepCopies,
    takeCopies() {
      const copies = mirror.copies(readText, readText(ROUND_KEY));
      // The newest are forgotten when they are on disk.
      for (const { key, text, isNewest } of copies) {
        if (!isNewest || text === readText(key)) mirror.forget(key);
      }
      if (copies.length === 0) return [];
      return [...copies, { key: ROUND_KEY, text: crypto.randomUUID(), isNewest: true }];
    },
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

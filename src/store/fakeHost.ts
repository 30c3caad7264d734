/*
 * Keeps one text and one revision per file in memory, shared by all connected windows. A write is
 * compared with the revisions its window has seen, then either refused as a whole or applied at
 * once under the next revision. News of it waits in a queue for the other windows until deliver is
 * called, so a test can let two windows write before either hears of the other. What is on disk is
 * kept apart, and falls behind while diskFails is set.
 */
import type { HostBridge } from '@contract/channels';
import type { StoreChanges, StoreReply, StoreText, StoreWrite } from '@contract/storeFiles';

/** A host in memory whose windows are sent each other's writes only when the test says so. */
export function createFakeHost(stored: Record<string, string> = {}) {
  const files = new Map<string, { text: StoreText; revision: number }>();
  for (const [file, text] of Object.entries(stored)) files.set(file, { text, revision: 0 });
  let revision = 0;
  const undelivered: (() => void)[] = [];
  const windows = new Set<(changes: StoreChanges) => void>();
  const watchers = new Set<(isFailing: boolean) => void>();
  /** What the disk holds: behind the host's memory while it fails. */
  let onDisk = { ...stored } as Record<string, StoreText>;
  const host = {
    diskFails: false,
    /** Given as the error of every write. */
    refusal: '',
    writes: [] as StoreWrite[],
    texts: () => Object.fromEntries([...files].map(([file, { text }]) => [file, text])),
    /** As another host finds it after this one was killed. */
    textsOnDisk: () =>
      Object.fromEntries(
        Object.entries(onDisk).filter((entry): entry is [string, string] => entry[1] !== null),
      ),
    // The disk is brought up to date before the watchers hear of it, so one that looks at once
    // finds everything there. Setting diskFails by itself tells them nothing.
    heal() {
      host.diskFails = false;
      onDisk = host.texts();
      for (const notify of watchers) notify(false);
    },
    deliver() {
      // The queue is emptied before the messages run: what a listener writes in answer waits for
      // the next deliver.
      for (const message of undelivered.splice(0)) message();
    },
    connect,
  };

  function connect() {
    let notify = (_: StoreChanges) => {};
    // Stays the same function when the listener is set later, so the window can be told apart from
    // the others in the set.
    const own = (changes: StoreChanges) => notify(changes);
    windows.add(own);

    function write(request: StoreWrite): StoreReply {
      if (host.refusal) throw new Error(host.refusal);
      // Noted before the conflicts are looked for, so refused requests are in the list too; those
      // that throw are not.
      host.writes.push(request);
      // A file at revision 3 conflicts with a change that has seen 2. Without a seen revision the
      // current one is taken, which no file exceeds, so such a change wins. Files that are merely
      // depended on are compared too, but not written.
      const conflicts = [...request.changes, ...(request.dependsOn ?? [])]
        .filter(({ file, seen = revision }) => (files.get(file)?.revision ?? 0) > seen)
        .map(({ file }) => ({ file, text: files.get(file)?.text ?? null }));
      if (conflicts.length > 0) return { revision, conflicts, saved: false };
      revision += 1;
      for (const { file, text } of request.changes) files.set(file, { text, revision });
      if (!host.diskFails) onDisk = host.texts();
      const news = { revision, changes: request.changes };
      for (const other of windows) if (other !== own) undelivered.push(() => other(news));
      return { revision, conflicts, saved: !host.diskFails };
    }

    // A removed file is not given to a new window, though its null stays in the map with a
    // revision, so that a write made from the older text still conflicts.
    const texts = Object.fromEntries(
      [...files].flatMap(([file, { text }]) => (text === null ? [] : [[file, text]])),
    );
    const bridge = {
      invoke: async (_: string, request: StoreWrite) => write(request),
      invokeSync: (_: string, request: StoreWrite) => write(request),
      on(channel: string, listener: (message: never) => void) {
        if (channel === 'store-changed') notify = listener as typeof notify;
        if (channel === 'store-failing') watchers.add(listener as (isFailing: boolean) => void);
      },
    };
    return { bridge: bridge as unknown as HostBridge, atStart: { revision, texts } };
  }

  return host;
}

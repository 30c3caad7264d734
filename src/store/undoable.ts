import { emit, on } from '@contract/events';
import { isAbsent, joinedEntries } from './conflicts';
import { kvStore } from './kvStore';
import { isNoteOfSync } from './syncQueue';
import { syncRuleFor } from './syncRules';

/** For the names of copies. */
const VERSIONS = { mine: 'written since', theirs: 'as it was' };

/**
 * Does what changes the store, and gives what takes all of it back. What was written since stays: both
 * are joined as the versions of two devices are.
 */
export function undoable(act: () => void): () => void {
  const before = new Map(kvStore.keys().map((key) => [key, kvStore.getItem(key)]));
  const written = new Set<string>();
  const stop = on('qm-kv-written', ({ keys }) => {
    for (const key of keys) written.add(key);
  });
  act();
  stop();
  const keys = [...written].filter((key) => !isNoteOfSync(key));
  const after = new Map(keys.map((key) => [key, kvStore.getItem(key)]));

  return () => {
    kvStore.updateItems(() =>
      keys.flatMap((key) => {
        const [theirs, base] = [before.get(key) ?? null, after.get(key) ?? null];
        const mine = kvStore.getItem(key);
        // In the order from before.
        if (mine === base) return [[key, theirs]];
        // A document that came back by being written on has grown from what was deleted.
        const likelyBase = syncRuleFor(key)?.keepLoser && isAbsent(base) ? theirs : base;
        return joinedEntries(key, { mine, theirs, base, likelyBase }, VERSIONS);
      }),
    );
    emit('qm-kv-changed', { keys });
  };
}

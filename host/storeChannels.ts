/*
 * Connects the windows' messages to one store and passes on what it accepts and whether the disk
 * fails. Writes to files that need an owner, and clearing, run under the write guard; other writes
 * go straight to the store.
 */
import { needsOwner } from '@contract/accountData';
import { keyFromFileName } from '@contract/storeFileNames';
import { guarded, isOutdated } from './account/writeGuard';
import { handle } from './desktop/channels';
import type { Desktop } from './desktop/desktop';
import { log } from './log';
import { openStoreFiles, type StoreFiles } from './storeFiles';

/** Opens the store to every window's writes; each is sent the others' writes before the writer goes on. */
export function serveStore(folder: string, desktop: Desktop): StoreFiles {
  const store = openStoreFiles(folder, (failing, error) => {
    if (failing) log.error('[store] writes fail', error?.stack);
    else log.info('[store] everything is on disk again');
    desktop.send('store-failing', failing);
  });

  handle('store-write', (request, from) => {
    const write = () => store.write(request, (news) => desktop.send('store-changed', news, from));
    // One such file sends the whole request through the guard, because the store takes or refuses
    // a request as a whole. An outdated window gets null and nothing is written.
    if (!request.changes.some(({ file }) => needsOwner(keyFromFileName(file)))) return write();
    return isOutdated(from) ? null : guarded(from, write);
  });
  handle('picture-keep', ({ name, picture }, from) => void from.pictures.set(name, picture));
  handle('store-clear', (_, from) =>
    guarded(from, () => store.clear((news) => desktop.send('store-changed', news, from))),
  );
  return store;
}

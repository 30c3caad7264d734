import { answer } from './desktop/channels';
import type { Desktop } from './desktop/desktop';
import { log } from './log';
import { openStoreFiles, type StoreFiles } from './storeFiles';

/** Opens the store to every window; each hears of the others' writes before the writer goes on. */
export function serveStore(folder: string, desktop: Desktop): StoreFiles {
  const store = openStoreFiles(folder, (failing, error) => {
    if (failing) log.error('[store] writes fail', error?.stack);
    else log.info('[store] everything is on disk again');
    desktop.send('store-failing', failing);
  });

  answer('store-read', () => store.read());
  answer('store-write', (changes, from) =>
    store.write(changes, (news) => desktop.send('store-changed', news, from)),
  );
  answer('store-clear', (_, from) =>
    store.clear((news) => desktop.send('store-changed', news, from)),
  );
  return store;
}

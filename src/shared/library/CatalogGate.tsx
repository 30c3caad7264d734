/*
 * Brings the library catalogue, a variable outside React, into components. The hook and the gate
 * both start the load when they mount and render again on the catalogue's event.
 */
import { on } from '@contract/events';
import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react';
import { LoadFailure, useContentStatus } from '@/kit/ContentGate';
import styles from '@/kit/ContentGate.module.css';
import {
  type CatalogBook,
  isCatalogLoaded,
  LIBRARY_CONTENT,
  libraryCatalog,
  loadLibraryCatalog,
} from './catalog';

const subscribe = (listener: () => void) => on('qm-catalog-changed', listener);

/** Empty until it has loaded. */
export function useLibraryCatalog(): readonly CatalogBook[] {
  useEffect(() => void loadLibraryCatalog(), []);
  return useSyncExternalStore(subscribe, () => libraryCatalog);
}

/** Mounts its children once the catalogue is there, and until then says why it is not. */
export function CatalogGate({ children }: { children: ReactNode }) {
  const missing = useContentStatus()(LIBRARY_CONTENT);
  const [triedWhile, setTriedWhile] = useState<{ missing?: string }>();
  // The value is not used; the subscription renders the gate again once the catalogue is loaded.
  useSyncExternalStore(subscribe, isCatalogLoaded);
  useEffect(() => {
    loadLibraryCatalog().then(() => setTriedWhile({ missing }));
  }, [missing]);

  if (isCatalogLoaded()) return children;
  // An attempt counts only for the reason under which it was made. When missing changes, the
  // effect tries again, and no failure shows until that attempt has ended.
  const hasFailed = triedWhile && triedWhile.missing === missing;
  if (!missing && hasFailed)
    return (
      <LoadFailure onRetry={() => void loadLibraryCatalog()}>
        The library could not be loaded.
      </LoadFailure>
    );
  return (
    <p role="status" className={styles.missing}>
      {missing}
    </p>
  );
}

/*
 * Gives a component the citation settings, the entries and their formatted items, and keeps them
 * current. The effect listens for bibliography changes and runs again when the catalogue changes,
 * since titles and authors are looked up there. After a paint it also takes over the older
 * citation bin.
 */
import { useEffect, useMemo, useState } from 'react';
import { useStored } from '@/store/storedValue';
import { afterPaint } from '@/utils/afterPaint';
import { useLibraryCatalog } from '../CatalogGate';
import { listBibliographyEntries, subscribeBibliography } from './entries';
import { formatBibliography } from './format';
import { citationSettings } from './settings';
import { migrateCitationBin } from './visits';

export type BibliographySnapshot = ReturnType<typeof useBibliography>;

export function useBibliography() {
  const catalog = useLibraryCatalog();
  const settings = useStored(citationSettings);
  const [entries, setEntries] = useState(listBibliographyEntries);

  useEffect(() => {
    const refresh = () => setEntries(listBibliographyEntries());
    // Catches a change made between the first render and the subscription.
    refresh();
    const unsubscribe = subscribeBibliography(refresh);
    // Without the catalogue, every book of the bin would get the id of an unknown one.
    const cancel = afterPaint(() => void (catalog.length > 0 && migrateCitationBin()));
    return () => {
      cancel();
      unsubscribe();
    };
  }, [catalog]);

  const items = useMemo(() => formatBibliography(entries, settings.style), [entries, settings]);
  return { settings, entries, items };
}

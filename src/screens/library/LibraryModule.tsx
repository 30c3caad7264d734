/*
 * Shows the library in a tab: the shelves, or the book opened from them. The opener from
 * useBookOpener goes to both views, so a choice on the shelves and an action in the book meet in
 * the same object. While a book is shown the shelves are hidden, not unmounted, so their state is
 * still there on return.
 */
import { bookShortTitle } from '@core/books/catalog';
import { CircularProgress, LinearProgress } from '@mui/material';
import { Activity, useEffect, useState } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabTitle } from '@/kit/useTabTitle';
import { CatalogGate } from '@/shared/library/CatalogGate';
import styles from './LibraryModule.module.css';
import { OpenBookView } from './openBooks/OpenBookView';
import { useBookOpener } from './opening/useBookOpener';
import { Shelves } from './shelves/Shelves';

export default function LibraryModule(props: ScreenProps<'LIBRARY'>) {
  return (
    <CatalogGate>
      <Library {...props} />
    </CatalogGate>
  );
}

function Library(screen: ScreenProps<'LIBRARY'>) {
  const { panelTabId, navigationData } = screen;
  const { opener, shown, isLoading, requestedSearch } = useBookOpener(panelTabId, navigationData);
  useTabTitle(panelTabId, shown ? bookShortTitle(shown.record) : undefined);
  // A tab that opens on a book does not flash the shelves first.
  const [hasStarted, setStarted] = useState(false);
  // The opener is asked as well, because isLoading is the value of this render and a load may have
  // begun since.
  useEffect(() => {
    if (!isLoading && !opener.state().isLoading) setStarted(true);
  }, [opener, isLoading]);

  // hasStarted never goes back to false, so later loads show the thin bar over the screen and not
  // this notice.
  if (!hasStarted && !shown) {
    return (
      <div role="status" className={styles.starting}>
        <CircularProgress size={32} aria-hidden />
        SYNCHRONIZING ARCHIVES...
      </div>
    );
  }
  return (
    <div className={styles.screen}>
      {isLoading && (
        <div className={styles.loading}>
          <LinearProgress aria-label="Opening the book" />
        </div>
      )}
      <Activity mode={shown ? 'hidden' : 'visible'}>
        <Shelves opener={opener} requestedSearch={requestedSearch} />
      </Activity>
      {shown && <OpenBookView shown={shown} opener={opener} screen={screen} />}
    </div>
  );
}

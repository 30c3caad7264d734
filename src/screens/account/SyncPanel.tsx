/*
 * Shows how the last sync went and how much waits, and offers a sync or a backup. The result
 * reaches one state by three ways: the value at mounting, the `qm-sync-done` event and the answer
 * to the panel's own run. The waiting count is polled between syncs. The set-aside entries are
 * read once here, for both the notice and the list below it.
 */
import { on } from '@contract/events';
import { plural } from '@core/text/plural';
import Button from '@mui/material/Button';
import { useEffect, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { useTabVisible } from '@/kit/tabVisible';
import { isAccountLocal } from '@/store/account/localAccount';
import { isMainWindow } from '@/store/platform';
import { usePicturesLeftOut } from '@/store/sync/accountPictures';
import { lastSyncResult, syncNow } from '@/store/sync/runSync';
import { syncStatusText } from '@/store/sync/syncStatus';
import { countWaiting } from '@/store/sync/uploadAll';
import { SettingRow } from './rows';
import { SetAsideList, useSetAside } from './SetAsideList';

const COUNT_INTERVAL_MS = 4000;

/** How the last sync went, and what waits for the next. Only the main window syncs, and only it knows. */
export function SyncPanel() {
  const [result, setResult] = useState(lastSyncResult);
  const [isRunning, setIsRunning] = useState(false);
  const waiting = useWaitingChanges();
  const setAside = useSetAside();
  const picturesLeftOut = usePicturesLeftOut();
  useEffect(() => {
    // A run may have ended while the screen waited to be shown.
    setResult(lastSyncResult());
    return on('qm-sync-done', setResult);
  }, []);

  async function sync(): Promise<void> {
    setIsRunning(true);
    setResult(await syncNow());
    setIsRunning(false);
  }

  // With a local account every window shows the status text; otherwise only the main one does.
  const knowsStatus = isMainWindow() || isAccountLocal();
  const status = knowsStatus ? syncStatusText(result).text : 'The main window syncs your work.';
  // Extra lines under the status, each its own React key. Pictures left out are named only when
  // the account is not local.
  const exceptions = [
    ...(isAccountLocal() ? [] : picturesLeftOut),
    ...(setAside.length > 0 ? [`${plural(setAside.length, 'text')} set aside: see below`] : []),
  ];
  return (
    <>
      <SettingRow
        label={
          <span role="status">
            {status}
            {exceptions.map((it) => (
              <div key={it}>{it}</div>
            ))}
          </span>
        }
        hint={isAccountLocal() ? undefined : `${plural(waiting, 'change')} waiting to upload`}
      >
        {isAccountLocal() && (
          <Button variant="outlined" onClick={() => openScreen('ACCOUNT', { section: 'data' })}>
            Back up
          </Button>
        )}
        {isMainWindow() && (
          <Button variant="outlined" disabled={isRunning} onClick={sync}>
            {isRunning ? 'Syncing…' : 'Sync now'}
          </Button>
        )}
      </SettingRow>
      <SetAsideList entries={setAside} />
    </>
  );
}

/**
 * Counts at once when the tab becomes visible, then every four seconds and after each sync. A
 * hidden tab does not count.
 */
function useWaitingChanges(): number {
  const [count, setCount] = useState(countWaiting);
  const isVisible = useTabVisible();
  useEffect(() => {
    if (!isVisible) return;
    // React calls `countWaiting` itself and passes it the previous count, which matters if it is
    // ever given a parameter.
    const update = () => setCount(countWaiting);
    update();
    const timer = setInterval(update, COUNT_INTERVAL_MS);
    const stopListening = on('qm-sync-done', update);
    // Runs whenever the tab is hidden as well as at the end; otherwise each return to the tab
    // would add another timer and listener.
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [isVisible]);
  return count;
}

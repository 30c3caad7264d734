import { on } from '@contract/events';
import Button from '@mui/material/Button';
import Card from '@mui/material/Card';
import Typography from '@mui/material/Typography';
import { useEffect, useState } from 'react';
import { isMainWindow } from '@/store/platform';
import { lastSyncResult, runSync } from '@/store/sync/runSync';
import { syncStatusText } from '@/store/sync/syncStatus';
import styles from './AccountScreen.module.css';

/** How the last sync went. Only the main window syncs, and only it knows. */
export function SyncPanel() {
  const [result, setResult] = useState(lastSyncResult);
  const [running, setRunning] = useState(false);
  useEffect(() => {
    // A run may have ended while the screen waited to be shown.
    setResult(lastSyncResult());
    return on('qm-sync-done', setResult);
  }, []);

  async function syncNow(): Promise<void> {
    setRunning(true);
    setResult(await runSync('manual'));
    setRunning(false);
  }

  if (!isMainWindow()) return null;
  return (
    <Card className={styles.row}>
      <Typography role="status" className={styles.text}>
        {syncStatusText(result).text}
      </Typography>
      <Button variant="outlined" disabled={running} onClick={syncNow}>
        {running ? 'Syncing…' : 'Sync now'}
      </Button>
    </Card>
  );
}

/*
 * Takes the held-back screen's key from the crash guard and offers it as a button for eight
 * seconds. A tap releases the suspect and has the parent open the screen.
 */
import type { ModuleKey } from '@contract/navigation';
import { useEffect, useState } from 'react';
import { crashNoticeLabel, releaseSuspect, takeCrashNotice } from '../crashGuard';
import { canOpenModule, moduleRegistry } from '../moduleRegistry';
import styles from './CrashNotice.module.css';

const VISIBLE_MS = 8000;

/** Says which screen was held back after a crash. */
export function CrashNotice({ onReopen }: { onReopen: (key: ModuleKey) => void }) {
  const [notice, setNotice] = useState(takeCrashNotice);

  useEffect(() => {
    const timer = setTimeout(() => setNotice(null), VISIBLE_MS);
    return () => clearTimeout(timer);
  }, []);

  if (notice === null) return null;
  // Tries the key as stored, then in capitals: "Notes" would be found as "NOTES".
  const key = [notice, notice.toUpperCase()].find(canOpenModule);
  const label = crashNoticeLabel(notice, () => key && moduleRegistry[key].label);

  function reopen() {
    setNotice(null);
    if (!key) return;
    // Released before reopening, or the tab would still count as held back.
    releaseSuspect();
    onReopen(key);
  }

  return (
    <div role="status" data-testid="crash-notice" className={styles.notice}>
      <button type="button" onClick={reopen}>
        {label} closed after an error. Tap to reopen.
      </button>
    </div>
  );
}

import { on } from '@contract/events';
import { useEffect, useState } from 'react';
import styles from './SaveWarning.module.css';

const DISK_FAILS =
  'Your latest changes could not be written to disk yet. They are kept here and tried again; please leave the window open.';
const AUTOSAVE_FAILS =
  'Your latest changes could not be saved. They are kept in this window and tried again before it closes.';

/** Stays visible as long as the host cannot write to the disk, or an editor cannot save. */
export function SaveWarning() {
  const [diskFails, setDiskFails] = useState(false);
  const [autosaveFails, setAutosaveFails] = useState(false);
  useEffect(() => globalThis.quillmeridianHost?.on('store-failing', setDiskFails), []);
  useEffect(() => on('qm-autosave-failing', setAutosaveFails), []);

  if (!diskFails && !autosaveFails) return null;
  return (
    <p role="alert" className={styles.warning}>
      {diskFails ? DISK_FAILS : AUTOSAVE_FAILS}
    </p>
  );
}

/*
 * Gathers three separate failure signals, one from the host and two from events in the page, and
 * shows a single warning while at least one of them is true. Each signal has its own state, so one
 * that recovers can't hide another that still fails.
 */
import { on } from '@contract/events';
import { useEffect, useState } from 'react';
import { StandingWarning } from './StandingWarning';

const DISK_FAILS =
  'Your latest changes could not be written to disk yet. They are kept here and tried again; please leave the window open.';
const PAGE_FAILS =
  'Your latest changes could not be saved. They are kept in this window and tried again before it closes.';

/** Stays visible as long as the disk or the host refuses what is written, or an editor cannot save. */
export function SaveWarning() {
  const [diskFails, setDiskFails] = useState(false);
  const [autosaveFails, setAutosaveFails] = useState(false);
  useEffect(() => globalThis.quillmeridianHost?.on('store-failing', setDiskFails), []);
  const [hostRefuses, setHostRefuses] = useState(false);
  useEffect(() => on('qm-autosave-failing', setAutosaveFails), []);
  useEffect(() => on('qm-store-refused', setHostRefuses), []);

  if (!diskFails && !autosaveFails && !hostRefuses) return null;
  // A disk failure wins when several signals are on.
  return <StandingWarning>{diskFails ? DISK_FAILS : PAGE_FAILS}</StandingWarning>;
}

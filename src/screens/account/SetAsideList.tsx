/*
 * Lists the texts that were set aside and lets the user bring each back or delete it. The hook
 * holds a snapshot of the store's entries and renews it at every notice from the store, while the
 * list gets them as a prop and never edits them itself. Both buttons act on the store, so a row
 * leaves only once a new snapshot comes without its entry.
 */
import { emit } from '@contract/events';
import Button from '@mui/material/Button';
import Typography from '@mui/material/Typography';
import { useEffect, useState } from 'react';
import { showAlert } from '@/kit/showAlert';
import { withUndo } from '@/kit/withUndo';
import {
  bringBack,
  dismissSetAside,
  listSetAside,
  type SetAside,
  subscribeSetAside,
} from '@/store/sync/bringBack';
import { dateAndTime } from '@/utils/dates';
import { SettingRow } from './rows';
import styles from './SetAsideList.module.css';

/**
 * Entries beyond this number are counted but not drawn: 53 entries give 50 rows and “and 3 more”.
 */
const MOST_SHOWN = 50;
const TOLD_MS = 10_000;

export function useSetAside(): SetAside[] {
  const [entries, setEntries] = useState(listSetAside);
  // Reads the store again after mounting, since it may have changed between the first render and
  // the subscription.
  useEffect(() => {
    const update = () => setEntries(listSetAside());
    update();
    return subscribeSetAside(update);
  }, []);
  return entries;
}

/** The words that found no place when two devices had changed the same record, or a save failed. */
export function SetAsideList({ entries }: { entries: SetAside[] }) {
  // An empty answer from `bringBack` means that the text was not stored; otherwise the answer is
  // the toast's message.
  async function restore(entry: SetAside): Promise<void> {
    const message = bringBack(entry);
    if (message) emit('qm-link-toast', { message, ms: TOLD_MS });
    else await showAlert('Sync', 'This text could not be stored. It stays here.');
  }
  if (entries.length === 0) return null;
  return (
    <section aria-label="Set aside" className={styles.list}>
      <Typography variant="body2">
        These words were set aside when two devices had changed the same record, when a backup held
        another version of it, or when they could not be saved. Bring them back to have them in
        their place again, or else in My Study; delete those that you do not miss.
      </Typography>
      {entries.slice(0, MOST_SHOWN).map((entry) => (
        <SettingRow key={entry.id} label={entry.about} hint={dateAndTime(entry.time)}>
          {/* The second click of a double click falls on the next entry, which has moved up. */}
          <Button variant="outlined" onClick={({ detail }) => detail < 2 && restore(entry)}>
            Bring back
          </Button>
          <Button onClick={() => withUndo('Words deleted', () => dismissSetAside(entry))}>
            Delete
          </Button>
          <div className={styles.words}>{entry.text}</div>
        </SettingRow>
      ))}
      {entries.length > MOST_SHOWN && (
        <Typography variant="body2">and {entries.length - MOST_SHOWN} more</Typography>
      )}
    </section>
  );
}

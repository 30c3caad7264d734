/*
 * Moves notes between devices, through the account or by hand as JSON text. An account kept on
 * this device gets a way to back up, any other a sync button; export and import are there for
 * both. The exported text and the latest message live in the parent's transfer, so they are still
 * there when the dialog is reopened, while pasted text is lost on closing. Export and import both
 * report through say.
 */
import { plural } from '@core/text/plural';
import Button from '@mui/material/Button';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import TextField from '@mui/material/TextField';
import { type ChangeEvent, useRef, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { isAccountLocal, KEPT_HERE } from '@/store/account/localAccount';
import { exportAllNotes } from '@/store/notes/notesExport';
import { isDesktopApp, isMainWindow } from '@/store/platform';
import { LARGEST_PICTURE, usePicturesLeftOut } from '@/store/sync/accountPictures';
import { syncNow } from '@/store/sync/runSync';
import { syncStatusText } from '@/store/sync/syncStatus';
import { failedTo } from '@/utils/errorReports';
import styles from './dialogs.module.css';
import { copyExport, type ExportedNotes, importText, saveExport } from './transfer';

const OUTLINED = { variant: 'outlined', size: 'small' } as const;

export interface Transfer {
  /**
   * Absent until an export has found notes. Its presence brings up the copy button and the count.
   */
  exported?: ExportedNotes;
  message: string;
}

interface Props {
  transfer: Transfer;
  /**
   * Takes a function of the current transfer and not a new value, because exports and imports
   * report after waiting, when the transfer from their own render may be out of date.
   */
  onTransfer(change: (transfer: Transfer) => Transfer): void;
  onClose(): void;
}

export default function SyncDialog({
  transfer: { exported, message },
  onTransfer,
  onClose,
}: Props) {
  const [pasted, setPasted] = useState('');
  const picker = useRef<HTMLInputElement>(null);
  // Replaces the message alone, so an export that is ready stays ready to copy.
  const say = (message: string) => onTransfer((it) => ({ ...it, message }));

  async function exportNotes(): Promise<void> {
    // Filled by the callback while the export runs, so it is complete only after the await. With
    // Call and Love unreadable, the sentence becomes: Could not read "Call", "Love".
    const unreadable: string[] = [];
    const all = await exportAllNotes((title) => unreadable.push(`"${title}"`));
    const leftOut = unreadable.length > 0 ? `Could not read ${unreadable.join(', ')}.` : '';
    // A count of zero has two causes: notes that could not be read, which are then named, or no
    // notes at all. Either way an earlier export is kept.
    if (all.count === 0) return say(leftOut || 'You have no notes to export yet.');
    const exported = { text: JSON.stringify(all, null, 2), count: all.count };
    // Stored before saving, so the text can be copied while the save still runs and whatever
    // message that gives. The old message is cleared in the same step.
    onTransfer(() => ({ exported, message: '' }));
    // The unreadable notes go on a line of their own below the result of the save. When there are
    // none, trim removes the empty line.
    say(`${await saveExport(exported)}\n${leftOut}`.trim());
  }

  async function importPasted(): Promise<void> {
    if (!pasted.trim()) return say('Paste your exported notes into the box first.');
    const result = await importText(pasted.trim());
    // A failed import leaves the text in the box, to be corrected and tried again.
    if (result.ok) setPasted('');
    say(result.message);
  }

  async function importFile({ target }: ChangeEvent<HTMLInputElement>): Promise<void> {
    // Three outcomes: undefined when no file was chosen, which passes silently, null when reading
    // failed, and otherwise the text, which may be empty.
    const text = await target.files?.[0]?.text().catch(failedTo('read the file', null));
    // A browser reports no change when the same file is picked again, so the field is emptied
    // after each pick. This must follow the read above, as it empties the list of files too.
    target.value = '';
    if (text !== undefined)
      say(text === null ? 'Could not read that file.' : (await importText(text)).message);
  }

  // One element used in two places, under Export and under Import; both open the single hidden
  // file input. Outside the desktop app it is false, which React draws as nothing.
  const fromFile = isDesktopApp() && (
    <Button {...OUTLINED} onClick={() => picker.current?.click()}>
      Import from file
    </Button>
  );

  return (
    <Dialog open fullWidth maxWidth="sm" onClose={onClose}>
      <DialogTitle>{isAccountLocal() ? 'Move' : 'Sync'} notes between devices</DialogTitle>
      <DialogContent className={styles.content} data-no-autolink>
        {isAccountLocal() ? <KeptHere onLeave={onClose} /> : <AccountSync />}
        <p>{isAccountLocal() ? 'Move' : 'Or move'} your notes across by hand:</p>
        <ol>
          <li>
            On this device, tap <b>Export notes</b>, then <b>Copy to clipboard</b>.
          </li>
          <li>Paste it into an email or note to yourself, and open that on your other device.</li>
          <li>
            Copy the text there, paste it into the <b>Import</b> box below, and tap{' '}
            <b>Import pasted notes</b>.
          </li>
        </ol>

        <h3>Export</h3>
        <div className={styles.buttons}>
          <Button {...OUTLINED} onClick={exportNotes}>
            Export notes
          </Button>
          {fromFile}
          {exported && (
            <Button {...OUTLINED} onClick={() => copyExport(exported).then(say)}>
              Copy to clipboard
            </Button>
          )}
        </div>
        {exported && (
          <p className={styles.box}>
            {plural(exported.count, 'note')} (plus any Bible and library margin notes) ready to
            transfer. Tap <b>Copy to clipboard</b>, then paste into a message or note to send to
            your other device.
          </p>
        )}

        <h3>Import</h3>
        <TextField
          fullWidth
          multiline
          minRows={3}
          maxRows={6}
          placeholder="Paste exported notes here, then tap Import."
          value={pasted}
          onChange={({ target }) => setPasted(target.value)}
        />
        <div className={styles.buttons}>
          <Button {...OUTLINED} onClick={importPasted}>
            Import pasted notes
          </Button>
          {fromFile}
        </div>
        <input
          ref={picker}
          hidden
          type="file"
          accept=".json,application/json"
          onChange={importFile}
        />
        <small>
          Importing only adds notes — it never overwrites or deletes what you already have. If a
          note with the same title exists, the imported one is added as a separate copy.
        </small>
      </DialogContent>
      {message && (
        <p role="status" className={styles.message} data-no-autolink>
          {message}
        </p>
      )}
      <DialogActions>
        <Button onClick={onClose}>Done</Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * Takes the place of the account sync while the account is local. The dialog is told to close
 * before the account screen is opened, so it does not stay over the notes.
 */
function KeptHere({ onLeave }: { onLeave(): void }) {
  function leave(): void {
    onLeave();
    openScreen('ACCOUNT', { section: 'data' });
  }

  return (
    <div className={styles.box}>
      <p>{KEPT_HERE}</p>
      <Button variant="contained" size="small" onClick={leave}>
        Back up
      </Button>
    </div>
  );
}

/**
 * Offers a sync on request and shows its outcome beside the button. Its status is its own state,
 * apart from the transfer message, and starts afresh with each opening.
 */
function AccountSync() {
  const [isSyncing, setIsSyncing] = useState(false);
  // Syncing is left to the main window. In any other, this sentence is shown from the start and
  // the button stays disabled.
  const [status, setStatus] = useState(isMainWindow() ? '' : 'The main window syncs your notes.');

  async function sync(): Promise<void> {
    // Disables the button while the sync runs, so a second press cannot start another one from
    // here.
    setIsSyncing(true);
    setStatus(syncStatusText(await syncNow()).text);
    setIsSyncing(false);
  }

  return (
    <div className={styles.box}>
      <h3>Sync with your account</h3>
      <p>
        Your notes are stored with your Quillmeridian account and follow you to any device you sign
        in on.
      </p>
      <p>The pictures that your notes show come along, up to {LARGEST_PICTURE} each.</p>
      {usePicturesLeftOut().map((sentence) => (
        <p key={sentence}>{sentence}</p>
      ))}
      <div className={styles.buttons}>
        <Button
          variant="contained"
          size="small"
          disabled={isSyncing || !isMainWindow()}
          onClick={sync}
        >
          {isSyncing ? 'Syncing…' : 'Sync now'}
        </Button>
        <span role="status">{status}</span>
      </div>
    </div>
  );
}

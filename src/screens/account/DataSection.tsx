/*
 * Backs up, restores and exports the user's work, one job at a time. Each button hands its job to
 * a common runner, which disables all three, passes on a function for interim reports and shows
 * the final report or the failure in the same line of text.
 */
import Button from '@mui/material/Button';
import Typography from '@mui/material/Typography';
import { type ChangeEvent, useEffect, useRef, useState } from 'react';
import styles from './AccountScreen.module.css';
import { backUp, exportNotes, type Report, restore } from './backup';
import { SettingRow } from './rows';

export function DataSection() {
  const [isBusy, setIsBusy] = useState(false);
  const [report, setReport] = useState<Report>('');
  // The file input is hidden, and the restore button clicks it through this ref.
  const picker = useRef<HTMLInputElement>(null);
  const reported = useRef<HTMLParagraphElement>(null);

  // In a low window it would be written below the edge.
  useEffect(() => {
    // The runner empties the report before each job, so even the same text as last time is a
    // change and scrolls into view again.
    if (report) reported.current?.scrollIntoView?.({ block: 'nearest' });
  }, [report]);

  async function run(step: (tell: (report: Report) => void) => Promise<Report>): Promise<void> {
    setIsBusy(true);
    setReport('');
    // The job may call setReport while it works; what it returns replaces that. A rejection
    // becomes text here, so the line after it still runs and frees the buttons.
    setReport(await step(setReport).catch((error: Error) => `That did not work: ${error.message}`));
    setIsBusy(false);
  }

  function restoreFrom({ target }: ChangeEvent<HTMLInputElement>): void {
    // Has to be read before the value is cleared, since clearing empties the list of files. It is
    // undefined if nothing was chosen, and then no job starts.
    const file = target.files?.[0];
    // The same file may be chosen again.
    target.value = '';
    if (file) run((tell) => restore(file, tell));
  }

  return (
    <>
      <SettingRow
        label="Local data"
        hint="Your work is kept on this computer. Use “Back up now” to keep a copy of all of it elsewhere."
      >
        <div className={styles.buttons}>
          <Button variant="outlined" disabled={isBusy} onClick={() => run(backUp)}>
            Back up now
          </Button>
          <Button variant="outlined" disabled={isBusy} onClick={() => picker.current?.click()}>
            Restore from a backup
          </Button>
        </div>
        <input
          ref={picker}
          hidden
          type="file"
          accept=".json,application/json"
          onChange={restoreFrom}
        />
      </SettingRow>
      <SettingRow
        label="Export notes & highlights"
        hint="Only your notes, also those beside verses and in books, and your highlights"
      >
        <Button variant="outlined" disabled={isBusy} onClick={() => run(exportNotes)}>
          Export
        </Button>
      </SettingRow>
      <Typography ref={reported} role="status" variant="body2" sx={{ overflowWrap: 'anywhere' }}>
        {report}
      </Typography>
    </>
  );
}

import Button from '@mui/material/Button';
import Typography from '@mui/material/Typography';
import { useState } from 'react';
import { backUp, exportNotes, type Report } from './backup';
import { SettingRow } from './rows';

export function DataSection() {
  const [isBusy, setIsBusy] = useState(false);
  const [report, setReport] = useState<Report>('');

  async function run(makeCopy: () => Promise<Report>): Promise<void> {
    setIsBusy(true);
    setReport('');
    setReport(await makeCopy().catch((error: Error) => `That did not work: ${error.message}`));
    setIsBusy(false);
  }

  return (
    <>
      <SettingRow
        label="Local data"
        hint="Your notes are files on this computer. Use Export to keep a copy elsewhere."
      >
        <Button variant="outlined" disabled={isBusy} onClick={() => run(backUp)}>
          Back up now
        </Button>
      </SettingRow>
      <SettingRow label="Export notes & highlights" hint="Save a copy of your study data">
        <Button variant="outlined" disabled={isBusy} onClick={() => run(exportNotes)}>
          Export
        </Button>
      </SettingRow>
      <Typography role="status" variant="body2" sx={{ overflowWrap: 'anywhere' }}>
        {report}
      </Typography>
    </>
  );
}

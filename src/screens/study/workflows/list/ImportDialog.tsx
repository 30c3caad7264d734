/*
 * Lets the user import workflows from a chosen file or from pasted text. Both ways go through run,
 * which reports the counts to the owner on success and shows the reason in the dialog on failure.
 * The dialog does not close itself after an import; that is left to onImported.
 */
import {
  Alert,
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogContentText,
  DialogTitle,
  TextField,
} from '@mui/material';
import { type ChangeEvent, useRef, useState } from 'react';
import { type ImportCounts, importWorkflowFile, importWorkflows } from '../store/exportFile';

interface Props {
  onImported(counts: ImportCounts): void;
  onClose(): void;
}

export function ImportDialog({ onImported, onClose }: Props) {
  // The file input is hidden, and the visible button opens it through this ref.
  const picker = useRef<HTMLInputElement>(null);
  const [fileName, setFileName] = useState('');
  const [text, setText] = useState('');
  const [error, setError] = useState('');

  // Awaiting takes both the direct result for text and the promise for a file. The reader is
  // called inside the try, so an error thrown at once is caught like a rejected promise.
  async function run(read: () => ImportCounts | Promise<ImportCounts>): Promise<void> {
    setError('');
    try {
      onImported(await read());
    } catch (refusal) {
      // Anything thrown that is no Error, or an Error with an empty message, gets the general text
      // below.
      const message = refusal instanceof Error && refusal.message;
      setError(message || 'The file could not be imported.');
    }
  }

  function importFile({ target }: ChangeEvent<HTMLInputElement>): void {
    // Has to be taken before the input is cleared, because clearing also empties its list of
    // files.
    const file = target.files?.[0];
    // So that the same file can be chosen again.
    target.value = '';
    if (!file) return;
    setFileName(file.name);
    run(() => importWorkflowFile(file));
  }

  return (
    <Dialog open fullWidth maxWidth="sm" data-testid="wf-import-dialog" onClose={onClose}>
      <DialogTitle>Import workflows</DialogTitle>
      <DialogContent sx={{ display: 'grid', gap: 2 }}>
        <DialogContentText variant="body2">
          Choose a file exported from Study Workflows (.qm-workflows.json). Each workflow in it is
          added to My Workflows; nothing you have is replaced.
        </DialogContentText>
        <Button variant="outlined" onClick={() => picker.current?.click()}>
          {fileName || 'Choose a file…'}
        </Button>
        <input
          ref={picker}
          hidden
          type="file"
          accept=".json,application/json"
          data-testid="wf-import-file"
          onChange={importFile}
        />
        <TextField
          multiline
          minRows={3}
          maxRows={8}
          label="Or paste the exported text"
          value={text}
          onChange={({ target }) => {
            // An error belongs to the text that was tried, so it goes as soon as the text changes.
            setText(target.value);
            setError('');
          }}
          slotProps={{
            htmlInput: { 'data-testid': 'wf-import-text', style: { fontFamily: 'monospace' } },
          }}
        />
        {error && (
          <Alert severity="error" data-testid="wf-import-error">
            {error}
          </Alert>
        )}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Cancel</Button>
        <Button
          variant="contained"
          disabled={!text.trim()}
          data-testid="wf-import-go"
          onClick={() => run(() => importWorkflows(text))}
        >
          Import
        </Button>
      </DialogActions>
    </Dialog>
  );
}

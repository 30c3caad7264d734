/*
 * Lets the user choose a transcript file, decodes it and hands its text and name to the caller,
 * which does the rest. A file that can't be read or has no text leaves the page open with a
 * message. If a transcript is already stored, it can be opened again from here.
 */
import { decodeAnyText } from '@core/text/decodeText';
import { Alert, Button, Stack, Typography } from '@mui/material';
import { useRef, useState } from 'react';
import { useStored } from '@/store/storedValue';
import { failedTo } from '@/utils/errorReports';
import { lastTranscript } from './lastTranscript';

interface Props {
  onProcessingComplete: (text: string, fileName: string) => void;
  onOpenLast: () => void;
  onClose: () => void;
}

/** Takes the whole window while the user chooses a transcript to read in. */
export default function IngestionPage({ onProcessingComplete, onOpenLast, onClose }: Props) {
  const last = useStored(lastTranscript);
  const [problem, setProblem] = useState('');
  // The input itself is hidden, and the visible button opens its file dialog through this ref.
  const picker = useRef<HTMLInputElement>(null);

  async function read(file: File | undefined) {
    if (!file) return;
    // Takes the bytes and not file.text(), which would decode them as UTF-8 whatever they are. A
    // failure ends as null, which keeps it apart from an empty file.
    const text = await file
      .arrayBuffer()
      .then((bytes) => decodeAnyText(new Uint8Array(bytes)))
      .catch(failedTo('read the file', null));
    // A file of nothing but white space counts as empty. The text is trimmed only for this check
    // and passed on as it was read.
    if (text?.trim()) onProcessingComplete(text, file.name);
    else setProblem(`${file.name} ${text === null ? 'could not be read' : 'is empty'}.`);
  }

  return (
    <Stack
      component="main"
      spacing={3}
      sx={{ alignItems: 'start', maxWidth: 640, mx: 'auto', p: 3 }}
    >
      <Button autoFocus onClick={onClose}>
        Back to Dashboard
      </Button>
      <Typography variant="h2" component="h1">
        Read in a transcript
      </Typography>
      <Typography color="textSecondary">
        Choose a debate transcript in plain text. Each speech begins on a new line with the
        speaker’s name and a colon; footnotes are marked like [1].
      </Typography>
      <Button variant="contained" onClick={() => picker.current?.click()}>
        Choose a file…
      </Button>
      <input
        ref={picker}
        hidden
        type="file"
        accept=".txt,text/plain"
        aria-label="Transcript file"
        onChange={({ target }) => read(target.files?.[0])}
      />
      {last && <Button onClick={onOpenLast}>Open “{last.title}” again</Button>}
      {problem && <Alert severity="error">{problem}</Alert>}
    </Stack>
  );
}

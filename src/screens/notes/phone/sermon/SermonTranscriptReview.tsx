/*
 * Lets a sermon transcript be corrected and saved as a note. Its segments are grouped into
 * paragraphs, which fill both the editable text, with a timestamp before each paragraph, and the
 * "As heard" list shown as its source. Edits go through the form draft, which is ended after a
 * confirmed cancel or a successful save, so a failed save leaves the corrected text in place.
 */
import { Alert, FormControlLabel, Switch } from '@mui/material';
import { useState } from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import { useFormDraft } from '@/kit/formDraft';
import type { SermonTranscript } from '../plugins';
import type { SaveNewNote } from '../review/newNote';
import { ScanReview } from '../review/ScanReview';
import styles from './sermon.module.css';
import {
  formatClock,
  groupTranscriptParagraphs,
  maskTimestamps,
  sermonDates,
  sermonNoteBody,
  timestampedText,
} from './transcript';

interface Props {
  transcript: SermonTranscript;
  onCancel(): void;
  onSave: SaveNewNote;
}

const HEADING = 'Review sermon';

export function SermonTranscriptReview({ transcript, onCancel, onSave }: Props) {
  // The grouping runs on the first render only, so a different `transcript` passed to the same
  // mounted component would not be regrouped.
  const [paragraphs] = useState(() => groupTranscriptParagraphs(transcript.segments));
  // The phone gives a transcript back that was not saved, but not what was corrected in it.
  const { fields, type, end } = useFormDraft(`sermon transcript ${transcript.startedAt}`, {
    text: timestampedText(paragraphs),
  });
  const [keepTimestamps, setKeepTimestamps] = useState(true);
  const [error, setError] = useState('');

  // A refusal leaves the draft and the screen as they were. After consent the draft ends before
  // the parent is told.
  async function cancel() {
    const question = 'Discard this sermon transcript? It cannot be recovered.';
    if (!(await askToConfirm(HEADING, question))) return;
    end();
    onCancel();
  }

  // The text comes from the argument that ScanReview passes, not from `fields.text`. Timestamps
  // are dropped here and not when the switch is turned, so turning it back on before saving loses
  // nothing.
  async function save({ title, linked }: { title: string; linked: string }) {
    const isSaved = await onSave({
      title,
      body: sermonNoteBody(transcript, linked, keepTimestamps),
    });
    if (isSaved) end();
    else setError('Could not save the note. Your transcript is still here.');
  }

  const notices = (
    <>
      {transcript.recovered && (
        <Alert severity="info">
          This transcript wasn't saved last time, so it was recovered. Review it and save it as a
          note.
        </Alert>
      )}
      {paragraphs.length === 0 && (
        <Alert severity="warning">Nothing was heard. You can type notes in, or cancel.</Alert>
      )}
    </>
  );

  const asHeard = (
    <div className={styles.asHeard}>
      <h3>As heard</h3>
      {paragraphs.map(({ start, text }) => (
        <p key={start} className={styles.row}>
          <time>{formatClock(start)}</time>
          {text}
        </p>
      ))}
    </div>
  );

  return (
    <ScanReview
      heading={HEADING}
      textLabel="Transcript"
      initialTitle={`Sermon ${sermonDates(transcript).short}`}
      text={fields.text}
      onTextChange={(text) => type({ text })}
      mask={maskTimestamps}
      error={error}
      onErrorClose={() => setError('')}
      notices={notices}
      source={asHeard}
      sourceName="transcript"
      toolbar={
        <FormControlLabel
          label="Keep timestamps in the note"
          slotProps={{ typography: { variant: 'caption' } }}
          control={
            <Switch checked={keepTimestamps} onChange={(_, isOn) => setKeepTimestamps(isOn)} />
          }
        />
      }
      onCancel={cancel}
      onSave={save}
    />
  );
}

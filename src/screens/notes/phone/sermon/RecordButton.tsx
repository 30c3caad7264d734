/*
 * Offers sermon recording and moves between the recorder and the review of its transcript. On
 * mount it asks the plugin for its state: a running recording reopens the recorder, and a stopped
 * one with segments goes straight to review. Cancelling the review or saving the note ends it and
 * clears the plugin's record.
 */
import Mic from '@mui/icons-material/Mic';
import { Button } from '@mui/material';
import { useEffect, useState } from 'react';
import type { SermonTranscript, TranscribePlugin } from '../plugins';
import type { NewNote, SaveNewNote } from '../review/newNote';
import { isRunning } from './recorder';
import { SermonRecorder } from './SermonRecorder';
import { SermonTranscriptReview } from './SermonTranscriptReview';

/**
 * For plugin calls whose failure needs no message: the button stays hidden, or nothing is resumed.
 */
const ignore = () => {};

/** Also comes back to a recording that still runs, or to a transcript that was never saved. */
export default function RecordButton({
  plugin,
  onSave,
}: {
  plugin: TranscribePlugin;
  onSave: SaveNewNote;
}) {
  const [isAvailable, setAvailable] = useState(false);
  const [isRecorderOpen, setRecorderOpen] = useState(false);
  const [transcript, setTranscript] = useState<SermonTranscript | null>(null);

  useEffect(() => {
    plugin.availability().then(({ available }) => setAvailable(available), ignore);
    plugin.getState().then((record) => {
      // Running is tested first, because a recording in progress can have segments as well.
      if (isRunning(record)) setRecorderOpen(true);
      else if (record?.segments?.length) setTranscript(record);
    }, ignore);
  }, [plugin]);

  function review(stopped: SermonTranscript) {
    setRecorderOpen(false);
    setTranscript(stopped);
  }

  function endReview() {
    // The review closes at once, without waiting for the plugin to clear.
    setTranscript(null);
    plugin.clear().catch(ignore);
  }

  async function save(note: NewNote) {
    const isSaved = await onSave(note);
    // After a failed save the transcript stays, both here and in the plugin, so the user can try
    // again.
    if (isSaved) endReview();
    return isSaved;
  }

  // Availability governs only the button, so a resumed recording or transcript appears without it.
  // The review waits until the recorder is closed.
  return (
    <>
      {isAvailable && (
        <Button size="small" startIcon={<Mic />} onClick={() => setRecorderOpen(true)}>
          Record sermon
        </Button>
      )}
      {isRecorderOpen && (
        <SermonRecorder
          plugin={plugin}
          onClose={() => setRecorderOpen(false)}
          onFinished={review}
        />
      )}
      {transcript && !isRecorderOpen && (
        <SermonTranscriptReview
          key={transcript.startedAt}
          transcript={transcript}
          onCancel={endReview}
          onSave={save}
        />
      )}
    </>
  );
}

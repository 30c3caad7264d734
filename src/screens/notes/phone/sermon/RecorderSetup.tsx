/*
 * Draws what the recorder shows before it records, and the notice about consent and privacy.
 * Neither component holds state: the phase decides which button or progress is shown, and the
 * callbacks pass the user's choice to the owner.
 */
import Mic from '@mui/icons-material/Mic';
import {
  Button,
  CircularProgress,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  LinearProgress,
} from '@mui/material';
import type { RecorderState } from './recorder';
import styles from './sermon.module.css';

interface Props {
  state: RecorderState;
  onPrepare(): void;
  onStart(): void;
}

/** The recorder before it records. */
export function RecorderSetup({
  state: { phase, availability, downloaded },
  onPrepare,
  onStart,
}: Props) {
  // Nothing is known about the device yet, so neither text nor button is shown.
  if (phase === 'checking')
    return (
      <div className={styles.setup}>
        <CircularProgress />
      </div>
    );
  // Used only in the wording below; a user agent that does not name an iPad reads as iPhone.
  const device = navigator.userAgent.includes('iPad') ? 'iPad' : 'iPhone';
  // The download bar depends on downloaded being defined, not on the phase, so 0 already shows an
  // empty bar and 0.456 shows 46. While starting, the spinner stands in only when there is no bar.
  // In the setup phase one handler serves both labels: an installed model leaves only the
  // microphone to allow, otherwise the model has to be downloaded.
  return (
    <div className={styles.setup}>
      <Mic color="primary" sx={{ fontSize: 64 }} />
      <p>
        For transcription only: sermons, classes, lectures and dictated notes are turned into text
        on this {device}. No audio is saved or sent anywhere. Bible references are picked out as
        they're read.
      </p>
      <small>
        You can let the screen dim or lock the phone. It keeps listening until you tap Stop.
      </small>
      {downloaded !== undefined && (
        <div>
          <LinearProgress
            variant="determinate"
            value={Math.round(downloaded * 100)}
            sx={{ mb: 1 }}
          />
          <small>Downloading the English speech model, one time only…</small>
        </div>
      )}
      {phase === 'starting' && downloaded === undefined && <CircularProgress />}
      {phase === 'setup' && (
        <Button variant="contained" onClick={onPrepare}>
          {availability?.model === 'installed' ? 'Allow microphone' : 'Download speech model'}
        </Button>
      )}
      {phase === 'ready' && (
        <Button
          variant="contained"
          color="error"
          size="large"
          startIcon={<Mic />}
          onClick={onStart}
        >
          Start recording
        </Button>
      )}
    </div>
  );
}

/** With `onAcknowledge`, in the form that is shown before the first use. */
export function RecorderNotice({
  onClose,
  onAcknowledge,
}: {
  onClose(): void;
  /**
   * Its presence alone selects the form: with it come the first-use title and a second button,
   * without it a single Done.
   */
  onAcknowledge?(): void;
}) {
  // Dismissing the dialog and pressing "Not now" both call onClose, so neither counts as having
  // understood.
  return (
    <Dialog open onClose={onClose}>
      <DialogTitle variant="h6">
        {onAcknowledge ? 'Before you record' : 'About the recorder'}
      </DialogTitle>
      <DialogContent>
        <p>
          The recorder turns speech into text on this device and keeps no audio. The text becomes a
          note only when you save it, and then syncs like your other notes.
        </p>
        <p>Ask the speaker first: in many places, recording someone takes their consent.</p>
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>{onAcknowledge ? 'Not now' : 'Done'}</Button>
        {onAcknowledge && (
          <Button variant="contained" onClick={onAcknowledge}>
            I understand
          </Button>
        )}
      </DialogActions>
    </Dialog>
  );
}

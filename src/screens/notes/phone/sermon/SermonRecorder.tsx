/*
 * Runs one recording on a full screen, from setup through live transcript to the finished text. A
 * recorder object made once per mount owns the phase, error, level and transcript; this component
 * subscribes to it and calls its methods. Stopping hands the transcript to onFinished, while
 * discarding asks first and then closes. A stored flag remembers that the first-use notice was
 * accepted, and preparing is held back until it is set.
 */
import InfoOutlined from '@mui/icons-material/InfoOutlined';
import { Alert, Button, CircularProgress, IconButton, LinearProgress } from '@mui/material';
import { useEffect, useState } from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import { storedValue, useStored } from '@/store/storedValue';
import type { SermonTranscript, TranscribePlugin } from '../plugins';
import { FullScreen } from '../review/FullScreen';
import { LiveTranscript } from './LiveTranscript';
import { RecorderNotice, RecorderSetup } from './RecorderSetup';
import { createRecorder } from './recorder';
import styles from './sermon.module.css';
import { formatClock } from './transcript';

interface Props {
  plugin: TranscribePlugin;
  onClose(): void;
  onFinished(transcript: SermonTranscript): void;
}

const HEADING = 'Record a sermon';
const noticeSeen = storedValue('qm_recorder_notice_seen', { fallback: false });

export function SermonRecorder({ plugin, onClose, onFinished }: Props) {
  // The initialiser runs once, so every render uses the same recorder; a later change of plugin
  // would not replace it.
  const [recorder] = useState(() => createRecorder(plugin));
  const state = useStored(recorder);
  const [notice, setNotice] = useState<'firstUse' | 'about' | null>(
    noticeSeen.get() ? null : 'firstUse',
  );
  const { phase, error, transcript } = state;
  const isStopping = phase === 'stopping';
  // Stopping still counts as live, so the transcript stays on screen and the effect that follows
  // it is not restarted between the two phases.
  const isLive = phase === 'recording' || isStopping;

  // The void keeps the call's result from being taken for the effect's cleanup.
  useEffect(() => void recorder.check(), [recorder]);
  // Here the result is the cleanup: what follow returns is called when the recording ends or the
  // screen closes.
  useEffect(() => (isLive ? recorder.follow() : undefined), [recorder, isLive]);

  async function stop() {
    const stopped = await recorder.stop();
    // Without a transcript the screen stays open.
    if (stopped) onFinished(stopped);
  }

  async function discard() {
    const isSure = await askToConfirm(HEADING, 'Stop recording and throw this transcript away?');
    // Closes only if the user agrees and the recorder reports success; on a refusal the recording
    // goes on.
    if (isSure && (await recorder.discard())) onClose();
  }

  function acknowledge() {
    // Only stores the answer and closes the notice; the user still has to press the prepare
    // button.
    noticeSeen.set(true);
    setNotice(null);
  }

  const stopButton = (
    <Button
      variant="contained"
      color="error"
      disabled={isStopping}
      startIcon={isStopping && <CircularProgress size={16} color="inherit" />}
      onClick={stop}
    >
      {isStopping ? 'Finishing' : 'Stop'}
    </Button>
  );

  // While live, the screen has no onDismiss, so leaving means Stop or Discard. In the error phase
  // the alert cannot be closed and the setup is hidden. The prepare button reads the stored flag
  // at the click, so after "Not now" the notice comes back instead. The first-use notice is held
  // back while live, as when returning to a running recording.
  return (
    <FullScreen
      label={HEADING}
      onDismiss={isLive ? undefined : onClose}
      left={
        <Button disabled={isStopping} onClick={isLive ? discard : onClose}>
          {isLive ? 'Discard' : 'Close'}
        </Button>
      }
      middle={
        <>
          {isLive ? <Elapsed transcript={transcript} /> : HEADING}
          <IconButton
            aria-label="About the recorder"
            data-testid="recorder-info"
            onClick={() => setNotice('about')}
          >
            <InfoOutlined fontSize="small" />
          </IconButton>
        </>
      }
      right={isLive && stopButton}
    >
      {isLive && (
        <LinearProgress
          variant="determinate"
          aria-label="Microphone level"
          value={Math.round(state.level * 100)}
        />
      )}
      {error && (
        <Alert
          severity="error"
          onClose={phase === 'error' ? undefined : recorder.closeError}
          sx={{ m: 1 }}
        >
          {error}
        </Alert>
      )}
      {isLive && transcript.state === 'interrupted' && (
        <Alert severity="warning" sx={{ m: 1 }}>
          {transcript.reason || 'Recording paused.'} It picks up again by itself.
        </Alert>
      )}
      {isLive && <LiveTranscript transcript={transcript} />}
      {!isLive && phase !== 'error' && (
        <RecorderSetup
          state={state}
          onPrepare={() => (noticeSeen.get() ? recorder.prepare() : setNotice('firstUse'))}
          onStart={recorder.start}
        />
      )}
      {notice === 'about' && <RecorderNotice onClose={() => setNotice(null)} />}
      {notice === 'firstUse' && !isLive && (
        <RecorderNotice onClose={() => setNotice(null)} onAcknowledge={acknowledge} />
      )}
    </FullScreen>
  );
}

function Elapsed({ transcript: { state, startedAt = 0 } }: { transcript: SermonTranscript }) {
  // Passed as a function, so the clock is read once for the first render.
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    // Each tick reads the clock again rather than adding a second, so late or skipped ticks cause
    // no drift. A difference of 95000 ms is passed on as 95 seconds, and interruptions are counted
    // in.
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, []);
  return (
    <>
      <span className={styles.dot} data-state={state} />
      <span role="timer" className={styles.elapsed}>
        {formatClock((now - startedAt) / 1000)}
      </span>
    </>
  );
}

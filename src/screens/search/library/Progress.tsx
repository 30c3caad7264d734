/*
 * Shows a running sequence of step names while a search is under way. The steps follow a timer and
 * not the real progress, so they start over after the last one, every 15 seconds.
 */
import SyncIcon from '@mui/icons-material/Autorenew';
import { LinearProgress } from '@mui/material';
import { useEffect, useState } from 'react';
import styles from '../LibrarySearchScreen.module.css';

const STEP_MS = 2500;

const STEPS = [
  'Scanning library...',
  'Matching passages...',
  'Ranking sources...',
  'Reading passages...',
  'Building citations...',
  'Formatting results...',
];

/** Shows that a search is under way; the service does not say how far it has come. */
export function Progress() {
  const [step, setStep] = useState(0);
  useEffect(() => {
    // The updater gets the current step, so the timer can be set once and need not restart at each
    // step. After the last step, 5, comes (5 + 1) % 6, which is 0.
    const timer = setInterval(() => setStep((now) => (now + 1) % STEPS.length), STEP_MS);
    return () => clearInterval(timer);
  }, []);

  // React leaves out an attribute whose value is undefined, so data-done stands only on the steps
  // reached so far.
  return (
    <div role="status" className={styles.progress}>
      <SyncIcon />
      {STEPS[step]}
      <LinearProgress />
      <div aria-hidden="true">
        {STEPS.map((name, i) => (
          <i key={name} data-done={i <= step || undefined} />
        ))}
      </div>
    </div>
  );
}

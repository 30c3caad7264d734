import { useEffect } from 'react';
import styles from './ImmersiveMode.module.css';
import { EXIT_ID, setImmersive, watchForImmersion } from './immersive';

/** Immersive mode, for as long as this is mounted, and the button that leads out of it. */
export function ImmersiveMode() {
  useEffect(watchForImmersion, []);
  return (
    <button
      type="button"
      id={EXIT_ID}
      data-testid="immersive-exit"
      aria-label="Show the menu bar"
      className={styles.exit}
      onClick={() => setImmersive(false)}
    >
      ▾ Menu
    </button>
  );
}

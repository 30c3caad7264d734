import { useEffect, useState } from 'react';
import styles from './SaveWarning.module.css';

/** Stays on view as long as the host cannot write to the disk. */
export function SaveWarning() {
  const [isFailing, setFailing] = useState(false);
  useEffect(() => globalThis.quillmeridianHost?.on('store-failing', setFailing), []);

  if (!isFailing) return null;
  return (
    <p role="alert" className={styles.warning}>
      Your latest changes could not be written to disk yet. They are kept here and tried again;
      please leave the window open.
    </p>
  );
}

import { on } from '@contract/events';
import { useEffect, useState } from 'react';
import styles from './LinkToast.module.css';

const VISIBLE_MS = 4500;

/** The short notice that a reference or link could not be opened. */
export function LinkToast() {
  const [notice, setNotice] = useState<{ message: string } | null>(null);

  useEffect(
    () =>
      on('qm-link-toast', (detail) => {
        // A new object each time: the same message again starts its time anew.
        if (detail?.message) setNotice({ message: detail.message });
      }),
    [],
  );

  useEffect(() => {
    if (!notice) return;
    const timer = setTimeout(() => setNotice(null), VISIBLE_MS);
    return () => clearTimeout(timer);
  }, [notice]);

  if (!notice) return null;
  return (
    <div role="status" aria-live="polite" data-testid="link-toast" className={styles.toast}>
      <button type="button" onClick={() => setNotice(null)}>
        {notice.message}
      </button>
    </div>
  );
}

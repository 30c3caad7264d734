import type { ReactNode, Ref } from 'react';
import styles from './GreekNTReader.module.css';

/** Scrolls the Greek text, and says whose text is selected or copied there. */
export function GreekPane({ ref, children }: { ref: Ref<HTMLDivElement>; children: ReactNode }) {
  return (
    <div ref={ref} className={styles.pane} data-qm-lang="greek" data-qm-cite="Greek New Testament">
      {children}
    </div>
  );
}

import type { ReactNode, RefObject } from 'react';
import { citedAs } from '@/shared/library/citations/citedAs';
import styles from './GreekNTReader.module.css';

interface Props {
  ref: RefObject<HTMLDivElement | null>;
  children: ReactNode;
}

/** Scrolls the Greek text, and says whose text is selected or copied there. */
export function GreekPane({ ref, children }: Props) {
  return (
    <div
      ref={ref}
      className={styles.pane}
      data-qm-lang="greek"
      {...citedAs('', () => 'Greek New Testament')}
    >
      {children}
    </div>
  );
}

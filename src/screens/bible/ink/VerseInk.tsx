import { useLayoutEffect, useRef, useState } from 'react';
import type { InkItem } from '@/store/ink';
import type { VerseLayout } from './followWords';
import { InkLayers } from './InkLayers';
import styles from './ink.module.css';
import { useInkPaint } from './useInkPaint';
import { observeVerse, verseLayout } from './verseLayout';

interface Props {
  inkKey: string;
  verse: number;
  items: readonly InkItem[];
}

/** The stored ink of one verse, in its row. Only verses with ink have one. */
export function VerseInk(props: Props) {
  const marker = useRef<HTMLSpanElement>(null);
  const [layout, setLayout] = useState<VerseLayout>();
  const paint = useInkPaint();

  useLayoutEffect(() => {
    const row = marker.current?.parentElement;
    if (!row) return;
    const measure = () => {
      // In a hidden tab it keeps the ink that it has.
      if (row.getBoundingClientRect().width === 0) return;
      setLayout((before) => {
        const now = verseLayout(row);
        return JSON.stringify(before) === JSON.stringify(now) ? before : now;
      });
    };
    measure();
    return observeVerse(row, measure);
  }, []);

  return (
    <>
      <span ref={marker} className={styles.inked} />
      {layout && (
        <InkLayers
          {...props}
          layout={layout}
          paint={paint}
          className={`${styles.layer} qm-ink-layer`}
        />
      )}
    </>
  );
}

import type { PresentationPassage } from '@contract/passage';
import { type CSSProperties, useEffect, useLayoutEffect, useRef, useState } from 'react';
import styles from './PresentationView.module.css';

/** Dark by itself: night mode must not turn it light. */
const VIEW = `${styles.view} qm-noinvert`;

/** The passage of the study window, large enough for a room. */
export function PresentationView() {
  const [passage, setPassage] = useState<PresentationPassage | null>(null);
  const selected = useRef<HTMLParagraphElement>(null);

  useEffect(() => {
    document.title = 'Quillmeridian — Presentation';
    const host = globalThis.quillmeridianHost;
    const unsubscribe = host?.on('passage-update', (update) => {
      if (update) setPassage(update);
    });
    host?.send('presentation-ready');
    return unsubscribe;
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each passage has its own verse.
  useLayoutEffect(() => void selected.current?.scrollIntoView({ block: 'center' }), [passage]);

  if (!passage) {
    return (
      <main className={VIEW}>
        <p className={styles.waiting}>Waiting for a passage from the study window…</p>
      </main>
    );
  }

  const { reference, translation, verses, verse } = passage;
  return (
    <main className={VIEW}>
      <h1 className={styles.reference}>{reference}</h1>
      {translation && <p className={styles.translation}>{translation}</p>}
      <div
        key={reference}
        // The keys then scroll a long passage.
        ref={focusVerses}
        tabIndex={-1}
        className={styles.verses}
        style={{ fontSize: verseSize(verses.length) }}
      >
        {verses.map(({ num, text }, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two passages may have verses of one number.
          <p key={at} ref={num === verse ? selected : undefined}>
            <sup>{num}</sup>
            {text}
          </p>
        ))}
      </div>
    </main>
  );
}

function focusVerses(verses: HTMLElement | null): void {
  verses?.focus({ preventScroll: true });
}

/** The fewer verses, the larger their type. */
function verseSize(count: number): CSSProperties['fontSize'] {
  if (count <= 4) return '3.8vw';
  if (count <= 8) return '3.2vw';
  return '2.6vw';
}

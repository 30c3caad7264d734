import type { PresentationPassage } from '@contract/passage';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import styles from './PresentationView.module.css';

/** Dark by itself: night mode must not turn it light. */
const VIEW = `${styles.view} qm-noinvert`;

const SIZES = [
  { size: '3.8vw', most: 4 },
  { size: '3.2vw', most: 8 },
  { size: '2.6vw', most: Number.POSITIVE_INFINITY },
];

/** The passage of the study window, large enough for a room. */
export function PresentationView() {
  const [passage, setPassage] = useState<PresentationPassage | null>(null);
  const text = useRef<HTMLDivElement>(null);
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

  useEffect(() => {
    const press = (event: KeyboardEvent) => {
      if (event.key === 'Escape') close();
      // There is nothing to go to, and the keys would scroll no more.
      if (event.key === 'Tab') event.preventDefault();
    };
    addEventListener('keydown', press);
    return () => removeEventListener('keydown', press);
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each passage has its own verse.
  useLayoutEffect(() => {
    const setSize = () => fitVerses(text.current);
    setSize();
    // The keys then scroll a long passage.
    text.current?.focus({ preventScroll: true });
    selected.current?.scrollIntoView({ block: 'center' });
    addEventListener('resize', setSize);
    return () => removeEventListener('resize', setSize);
  }, [passage]);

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
      <div key={reference} ref={text} tabIndex={-1} className={styles.verses}>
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

/** The fewer verses, the larger their type. What would only just be cut off is set smaller. */
function fitVerses(text: HTMLElement | null): void {
  if (!text) return;
  const sizes = SIZES.filter(({ most }) => text.childElementCount <= most);
  const fits = ({ size }: { size: string }) => {
    text.style.fontSize = size;
    return text.scrollHeight <= text.clientHeight;
  };
  if (!sizes.some(fits)) text.style.fontSize = sizes[0]?.size ?? '';
}

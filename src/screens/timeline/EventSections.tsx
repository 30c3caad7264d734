import type { ReactNode } from 'react';
import { Emoji } from '@/kit/Emoji';
import { openScreen } from '@/kit/openScreen';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import styles from './EventSections.module.css';
import { parseTimelineRef } from './parseTimelineRef';

interface RefsProps {
  refs: string[];
}

export function ReferenceChips({ refs }: RefsProps) {
  const popup = useVersePopup();
  return (
    <section className={styles.references} data-no-autolink>
      <h4>
        <Emoji>📖</Emoji> Scripture References
      </h4>
      <div>
        {refs.map((ref) => (
          <button
            key={ref}
            type="button"
            onClick={(event) => {
              const place = parseTimelineRef(ref);
              if (!place) return;
              const { book, chapter, verse } = place;
              if (popup) popup.showPopup(book, chapter, verse, event);
              else openScreen('BIBLE TEXTS', { book, chapter, verse: verse ?? undefined });
            }}
          >
            {ref}
          </button>
        ))}
      </div>
      <small>
        <Emoji>📖</Emoji> Tap any reference to open the passage
      </small>
    </section>
  );
}

interface BoxProps {
  icon?: string;
  heading: string;
  children: ReactNode;
}

export function DetailBox({ icon, heading, children }: BoxProps) {
  return (
    <section className={styles.box}>
      <h4>
        {icon && <Emoji>{icon}</Emoji>} {heading}
      </h4>
      <p>{children}</p>
    </section>
  );
}

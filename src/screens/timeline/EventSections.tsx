/*
 * Draws an event's references as buttons, and its other details as boxes with a heading. A click
 * on a reference parses it, then shows the passage in the popup if the context gives one, or else
 * opens the Bible texts screen.
 */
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
              // A reference that can't be parsed keeps its button, but a click on it does nothing.
              if (!place) return;
              const { book, chapter, verse } = place;
              if (popup) popup.showPopup(book, chapter, verse, event, ...endOf(ref, verse));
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

/** The 9 of "Matt 17:1-9", or what "Gen 1-2" and "Gen 6:9-9:17" end with in a later chapter. */
function endOf(ref: string, verse: number | null) {
  const [, end = null] = /[-–]([\d:]+)\s*$/.exec(ref) ?? [];
  // Without a start verse the end is a chapter, the 2 of "Gen 1-2"; a colon marks chapter and
  // verse, as in "9:17". With neither, the end is a verse of the same chapter.
  const isLater = !verse || end?.includes(':');
  return [isLater ? null : end, null, { laterEnd: isLater ? end : null }] as const;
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

/*
 * Lists a verse's cross references beside it, the first eight until the reader asks for all. The
 * references come from the reader, and a click shows one in the verse popup where there is one, or
 * else opens it on the Bible screen.
 */
import { findBook } from '@core/bible/books';
import { type MouseEvent, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import type { VerseText } from '@/scripture/bibleService';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import { refHeading, refLabel } from '@/scripture/verseRef';
import { useReader } from '../reader';
import styles from './CrossRefMargin.module.css';

const SHOWN_AT_FIRST = 8;

export function CrossRefMargin({ verse }: { verse: VerseText }) {
  const { reference, crossRefs } = useReader();
  const popup = useVersePopup();
  const [showsAll, setShowsAll] = useState(false);
  // Books are keyed in lower case. A gap at any step, even references not loaded yet, gives an
  // empty list.
  const all = crossRefs?.[reference.book.toLowerCase()]?.[reference.chapter]?.[verse.num] ?? [];
  // An empty margin keeps its room, so that all verses have one measure.
  if (all.length === 0) return <div className={styles.margin} />;

  // A book that findBook doesn't know keeps the name it has in the data.
  const refs = all
    .slice(0, showsAll ? undefined : SHOWN_AT_FIRST)
    .map(([book, chapter, verse]) => ({ book: findBook(book)?.name ?? book, chapter, verse }));

  function open(ref: (typeof refs)[number], event: MouseEvent): void {
    if (popup) popup.showPopup(ref.book, ref.chapter, ref.verse, event);
    else openScreen('BIBLE TEXTS', ref);
  }

  // With 12 references, 8 are drawn and the last button reads "all 12"; with exactly 8 there is no
  // such button.
  return (
    <div className={styles.margin}>
      <b>v{verse.num}</b>
      {refs.map((ref) => (
        <button key={refLabel(ref)} type="button" onClick={(event) => open(ref, event)}>
          {refHeading(ref)}
        </button>
      ))}
      {all.length > SHOWN_AT_FIRST && (
        <button type="button" aria-expanded={showsAll} onClick={() => setShowsAll(!showsAll)}>
          {showsAll ? 'fewer' : `all ${all.length}`}
        </button>
      )}
    </div>
  );
}

import { emit } from '@contract/events';

/** An imported sermon's quotations lead to where they stand: in the Bible or in a book. */
export function openSourceLink(clicked: EventTarget): boolean {
  const link =
    clicked instanceof Element && clicked.closest<HTMLElement>('a[data-qm-verse], a[data-qm-book]');
  if (!link) return false;
  const { qmVerse, qmBook, qmSec, qmSnip } = link.dataset;
  if (qmVerse) {
    const [, book, chapter, verse] = qmVerse.match(/^(.+?)\s+(\d+):(\d+)/) ?? [];
    if (book) {
      const data = { book, chapter: Number(chapter), verse: Number(verse) };
      emit('qm-open-in-quadrant', { module: 'BIBLE TEXTS', data });
    }
  } else if (qmBook) {
    const place = { sectionIdx: qmSec ? Number(qmSec) : undefined, snippet: qmSnip || undefined };
    const data = { openBookId: qmBook, ...place, _alwaysNew: true };
    emit('qm-open-in-quadrant', { module: 'LIBRARY', data });
  }
  return true;
}

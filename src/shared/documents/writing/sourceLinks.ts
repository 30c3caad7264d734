import { openScreen } from '@/kit/openScreen';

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
      openScreen('BIBLE TEXTS', data, 'otherPane');
    }
  } else if (qmBook) {
    const place = { sectionIdx: qmSec ? Number(qmSec) : undefined, snippet: qmSnip || undefined };
    openScreen('LIBRARY', { openBookId: qmBook, ...place }, 'newTab');
  }
  return true;
}

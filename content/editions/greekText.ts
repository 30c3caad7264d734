import type { GreekEditionBook, GreekEditionId } from '@contract/editions';
import type { GreekChapter, InterlinearWord } from '@contract/interlinear';
import { type BookInfo, books, greekCode } from '@core/bible/books';
import { type Bible, putVerse, type VerseRef, verseAt } from '../formats/bible';
import type { Folder } from '../step';
import { septuagintPlace } from './septuagintNumbers';

/** The words of the SBL text, as the chapter files have them. */
export function readGreekText(originals: Folder): Bible<InterlinearWord[]> {
  const bible: Bible<InterlinearWord[]> = new Map();
  for (const book of books.filter(({ testament }) => testament === 'NT')) {
    for (let chapter = 1; chapter <= book.chapters; chapter++) {
      const path = `/data/greekNT/${greekCode(book)}_${chapter}.json`;
      const verses: GreekChapter = JSON.parse(originals.text(path));
      for (const { v, words } of verses) putVerse(bible, { book, chapter, verse: v }, words);
    }
  }
  return bible;
}

/** What the step `editions` wrote. Verses that the edition does not print are missing. */
export function readBuiltEdition(editions: Folder, id: GreekEditionId): Bible<InterlinearWord[]> {
  const bible: Bible<InterlinearWord[]> = new Map();
  const built = new Set(editions.list().map((path) => `/${path}`));
  for (const book of books) {
    const path = editionPath(id, book);
    if (!built.has(path)) continue;
    const chapters: GreekEditionBook = JSON.parse(editions.text(path));
    for (const [chapter, verses] of Object.entries(chapters)) {
      for (const [verse, words] of Object.entries(verses)) {
        const read = words.map(([t, g = '', l = '', digits, m = '']) => {
          return { t, l, s: digits ? `G${digits}` : '', m, g };
        });
        putVerse(bible, { book, chapter: Number(chapter), verse: Number(verse) }, read);
      }
    }
  }
  return bible;
}

export function editionPath(id: GreekEditionId, book: BookInfo): string {
  return `/data/greekEditions/${id}/${String(book.id).padStart(2, '0')}.json`;
}

/** The Septuagint's words for a verse of the Hebrew Bible; none if the step `editions` lacks it. */
export function readBuiltSeptuagint(editions: Folder): (hebrew: VerseRef) => InterlinearWord[] {
  const text = readBuiltEdition(editions, 'LXX');
  return (hebrew) => verseAt(text, septuagintPlace(hebrew)) ?? [];
}

import type { GreekEditionBook, GreekEditionId } from '@contract/editions';
import type { GreekChapter, InterlinearWord } from '@contract/interlinear';
import { books, greekCode } from '@core/bible/books';
import { type Bible, putVerse } from '../formats/bible';
import type { Folder } from '../step';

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

/** What the step `editions` wrote of a New Testament. Verses that it does not print are missing. */
export function readBuiltEdition(editions: Folder, id: GreekEditionId): Bible<InterlinearWord[]> {
  const bible: Bible<InterlinearWord[]> = new Map();
  for (const book of books.filter(({ testament }) => testament === 'NT')) {
    const path = `/data/greekEditions/${id}/${book.id}.json`;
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

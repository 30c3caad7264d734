/** The words of each verse, in the order of the text. */
import type { HebrewChapter, InterlinearWord } from '@contract/interlinear';
import type { VerseKey } from '@contract/searchIndexes';
import { bookCode, books } from '@core/bible/books';
import { hebrewToEnglishRef } from '@core/bible/versification';
import { readBuiltEdition, readGreekText } from '../editions/greekText';
import { mapVerses, verseAt } from '../formats/bible';
import { verseKey } from '../formats/verseKey';
import type { Folder } from '../step';

/**
 * A verse has the words of the SBL text, and after them those that only the Received Text has, since
 * some English versions follow the one and some the other.
 */
export function greekWords(originals: Folder, editions: Folder): Map<VerseKey, InterlinearWord[]> {
  const sbl = readGreekText(originals);
  const verses = new Map<VerseKey, InterlinearWord[]>();
  mapVerses(readBuiltEdition(editions, 'KJTR'), (received, ref) => {
    const ours = verseAt(sbl, ref) ?? [];
    const added = received.filter((word) => !ours.some(({ s }) => s === word.s));
    verses.set(
      verseKey(ref),
      [...ours, ...added].filter(({ s }) => s),
    );
  });
  return verses;
}

/** Written forms that are not read are left out. */
export function hebrewNumbers(originals: Folder): Map<VerseKey, string[]> {
  const verses = new Map<VerseKey, string[]>();
  const chapters = new Set(originals.list());
  for (const book of books.filter(({ testament }) => testament === 'OT'))
    for (let chapter = 1; ; chapter++) {
      const path = `data/hebrewOT/${bookCode(book)}_${chapter}.json`;
      if (!chapters.has(path)) break;
      const file: HebrewChapter = JSON.parse(originals.text(path));
      for (const { v, words } of file.verses) {
        const english = hebrewToEnglishRef(book.name, chapter, v);
        const key: VerseKey = `${book.id}:${english.chapter}:${english.verse ?? 1}`;
        const numbers = words.flatMap(({ s, k, nq }) => (s && !k && !nq ? s : []));
        verses.set(key, [...(verses.get(key) ?? []), ...numbers]);
      }
    }
  return verses;
}

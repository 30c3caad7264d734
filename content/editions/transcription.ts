import { getBookById } from '@core/bible/books';
import { type Bible, putVerse, type VerseRef, verseAt } from '../formats/bible';
import { spellingKey } from '../originals/greek/pairing';

/** What a transcription has where the text goes on without the verse. */
export const NO_VERSE = '-';

/** Greek verses of which English counts the end as the next verse, which begins with these words. */
const DIVIDED = new Map([
  ['44019040', ['και', 'ταυτα']],
  ['47013012', ['ασπαζονται']],
]);
/** Greek verses that belong to another one in English. */
const MOVED: Record<string, string> = {
  '47013013': '47013014',
  '64001015': '64001014',
  '66012018': '66013001',
};

/**
 * Reads a text that has a line for each verse, "43003016 Οὕτως γὰρ …", and gives the verses the
 * numbers of the English Bibles. Of a passage that a scribe wrote twice the first copy counts.
 */
export function readTranscription(text: string): Bible<string> {
  const lines = new Map<string, string>();
  for (const [, key = '', verse = ''] of text.matchAll(/^(\d{8}) (.+)$/gm)) {
    if (!lines.has(key)) lines.set(key, verse.replace('¶', '').trim());
  }
  const bible: Bible<string> = new Map();
  const add = (ref: VerseRef, words: string[]) => {
    const all = [...(verseAt(bible, ref)?.split(' ') ?? []), ...words];
    const present = all.filter((word) => word !== NO_VERSE);
    if (all.length > 0) putVerse(bible, ref, present.join(' ') || NO_VERSE);
  };
  for (const [key, verse] of lines) {
    const ref = readRef(MOVED[key] ?? key);
    const words = verse.split(' ');
    const next = DIVIDED.get(key);
    const end = words.findIndex((_, index) =>
      next?.every((start, offset) => spellingKey(words[index + offset] ?? '') === start),
    );
    add(ref, end < 0 ? words : words.slice(0, end));
    if (end >= 0) add({ ...ref, verse: ref.verse + 1 }, words.slice(end));
  }
  return bible;
}

function readRef(key: string): VerseRef {
  const book = getBookById(Number(key.slice(0, 2)));
  if (!book) throw new Error(`a transcription has a verse ${key}`);
  return { book, chapter: Number(key.slice(2, 5)), verse: Number(key.slice(5)) };
}

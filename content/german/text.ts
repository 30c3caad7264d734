/*
 * Reads a German Bible and a dictionary arranged by Strong's numbers, each from a zip with one
 * document. Regular expressions walk the markup in document order, and the loops remember the last
 * book, chapter, item or title seen, so that a later verse or reference can be placed. The
 * concordance is keyed by place and masked form, so whoever looks a word up must pass it through
 * the same masking.
 */
import { getBookById } from '@core/bible/books';
import { unzipSync } from 'fflate';
import { type Bible, putVerse } from '../formats/bible';
import type { Folder } from '../step';
import { countAsInEnglish, type Renumbering } from '../translations/englishVerses';
import { cutWords, type PrintedWord } from '../translations/words';

/**
 * Verses of books with a lower number are skipped, which leaves the New Testament.
 */
const FIRST_BOOK = 40;
const PLACES =
  /<BIBLEBOOK [^>]*bnumber="(\d+)"|<CHAPTER cnumber="(\d+)"|<VERS vnumber="(\d+)">(.*?)<\/VERS>/gs;

const RENUMBERING: Renumbering = {
  divided: [
    ['Acts', 19, 40, 28],
    ['2Cor', 13, 12, 7],
  ],
  joined: [['3John', 1, 15]],
  moved: [['Rev', 12, 18, 'start']],
};

export function readLuther(source: Folder): Bible<PrintedWord[]> {
  const bible: Bible<PrintedWord[]> = new Map();
  const place = { book: 0, chapter: 0 };
  for (const [, book, chapter, verse, text = ''] of readInner(source, 'Bibles').matchAll(PLACES)) {
    if (book) place.book = Number(book);
    else if (chapter) place.chapter = Number(chapter);
    else if (place.book >= FIRST_BOOK) {
      const info = getBookById(place.book);
      // Notes go first and with their contents; stripping the tags alone would leave the text of
      // the notes in the verse.
      const plain = text.replace(/<NOTE.*?<\/NOTE>/gs, '').replace(/<[^>]*>/g, '');
      const ref = { chapter: place.chapter, verse: Number(verse) };
      if (info) putVerse(bible, { book: info, ...ref }, cutWords(plain));
    }
  }
  // Changes the map in place, and runs only once all verses are in it.
  countAsInEnglish(bible, RENUMBERING);
  return bible;
}

/** The Greek word's Strong's number, by the place and form of the German one. */
export type Concordance = Map<string, string>;

const LINKS = /<item id="([GH]\d+)">|<title>([^<]*), \d+<\/title>|<reflink mscope="(\d+;\d+;\d+)"/g;

export function readConcordance(source: Folder): Concordance {
  const concordance: Concordance = new Map();
  let strongs = '';
  let form = '';
  for (const [, item, title, place] of readInner(source, 'Dictionaries').matchAll(LINKS)) {
    if (item) strongs = item;
    else if (title !== undefined) form = title;
    else if (strongs.startsWith('G')) {
      // "Söhne" at "40;1;1" gets the key "40;1;1 S?hne". Once a clash has emptied an entry it
      // stays empty, since no later number equals the empty string.
      const key = `${place} ${concordanceKey(form)}`;
      // A form that stands for two Greek words of the verse says nothing.
      concordance.set(key, concordance.has(key) && concordance.get(key) !== strongs ? '' : strongs);
    }
  }
  return concordance;
}

/** By Strong's number, its most common word. */
export function readCommonWords(source: Folder): Map<string, string> {
  const common = new Map<string, string>();
  const items = readInner(source, 'Dictionaries').matchAll(/<item id="([GH]\d+)">(.*?)<\/item>/gs);
  for (const [, strongs = '', item = ''] of items) {
    const words = [...item.matchAll(/<title>([^<]*), (\d+)<\/title>/g)];
    // Compared as numbers, because as text "9" would come before "12". On a tie the title that
    // stands first in the item wins.
    const [most] = words.sort(([, , a], [, , b]) => Number(b) - Number(a));
    if (most?.[1]) common.set(strongs, most[1]);
  }
  return common;
}

/** The concordance has a question mark for each umlaut and ß. */
export function concordanceKey(form: string): string {
  // One mark for each letter, so "größer" becomes "gr??er". Apostrophes are masked as well.
  return form.replace(/[äöüßÄÖÜ’']/g, '?');
}

/** Each file of the source is a zip with one document. */
function readInner(source: Folder, folder: string): string {
  const path = source.list().find((name) => name.includes(`/${folder}/`) && name.endsWith('.zip'));
  // Without a matching zip the answer is an empty string, in which the callers find no matches, so
  // their maps stay empty.
  const [document] = path ? Object.values(unzipSync(source.bytes(path))) : [];
  return document ? Buffer.from(document).toString('utf8') : '';
}

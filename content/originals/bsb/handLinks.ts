/*
 * Turns a small table of word orders, written by hand, into links for the verses it lists. The
 * lookup goes by book and verse, and the entries are matched by position with the English words of
 * the verse, then gathered under each Hebrew word. For a listed verse linkedBsb uses neither the
 * alignment files nor the tagged phrases; undefined sends it back to those.
 */
import type { BookInfo } from '@core/bible/books';
import type { NumberedWord } from './originals';
import { type BsbLink, type BsbVerse, isEnglishWord, verseKey } from './verses';

/**
 * For each English word of a verse the place of the Hebrew word that it renders, or "-". The first
 * verse of a psalm has no phrases, and in the others here the phrases are cut in another way.
 */
const LINKS: Record<string, string> = {
  'Num 6:25': '0 1 1 0 2 2 0 0 3 3 4 4 4 4 4',
  'Josh 1:9': '0 0 0 1 1 2 2 2 3 3 4 4 5 5 6 6 7 7 8 10 10 11 11 9 9 9 12 14 14',
  'Ps 4:1': '1 1 0 0 0 2 2 3 3 3 5 5 5 4 4 7 7 7 8 8 9 9',
  'Ps 8:1': '0 0 1 1 2 3 3 4 4 5 5 6 6 8 8 8 9 9 10 11 11',
  'Ps 19:1': '0 0 1 2 2 3 3 7 7 6 4 4 5 5 5',
  'Ps 22:1': '0 0 1 1 2 3 3 3 3 - - - 4 4 5 5 5 - - - - 6 7 7',
  'Ps 23:1': '2 2 3 3 3 5 5 4 5',
  'Ps 24:1': '3 3 2 2 2 4 4 4 4 5 5 6 6 6 6 7',
  'Ps 27:1': '1 1 2 2 2 3 3 3 4 5 5 5 6 6 7 7 7 8 8 8 9 10 10 10',
  'Ps 34:1': '0 0 0 2 2 3 3 4 6 6 - 5 - 7 7 7',
  'Ps 42:1': '0 0 0 1 2 3 4 4 5 6 6 7 8 8 9 9',
  'Ps 46:1': '0 - 1 2 3 3 - 6 4 5 5 5 5',
  'Ps 51:1': '0 0 0 0 1 1 2 2 2 2 2 3 3 4 3 4 5 5 6 6',
  'Ps 67:1': '1 0 1 1 1 1 2 2 2 - 3 4 4 3 3 5 5 6',
  'Ps 84:1': '0 1 1 2 2 2 3 3 4 4',
  'Ps 90:1': '4 6 7 7 8 5 5 9 9 9',
  'Ps 98:1': '1 2 2 2 3 4 3 5 7 7 7 6 10 10 10 11 12 11 8 8 9 8 8',
  'Ps 100:1': '2 2 2 2 3 3 3 4 5 5',
  'Ps 103:1': '1 4 4 2 2 2 5 6 6 6 6 - 9 9 8',
  'Ps 110:1': '3 3 2 4 4 4 5 6 6 6 6 7 8 8 9 9 10 10 11 11 11',
  'Ps 121:1': '2 2 2 3 3 4 5 5 6 6 7 8 8 7',
  'Ps 122:1': '3 3 3 4 4 4 5 5 8 8 8 6 6 6 7 7 7',
  'Ps 126:1': '2 3 3 2 5 5 6 6 7 7 8 8',
  'Ps 127:1': '3 4 4 6 7 7 10 10 9 8 8 12 13 13 15 16 16 19 19 18 18 17 17',
  'Ps 130:1': '2 2 2 2 3 3 3 3 4 4',
  'Ps 133:1': '3 4 5 6 7 - - 8 9 8 11 11 11',
  'Ps 139:1': '3 3 4 4 4 4 5 5 5',
  'Prov 3:6': '0 0 1 1 2 2 3 3 4 4 5 5 4',
  'Prov 22:6': '0 0 1 1 2 4 4 4 4 4 - 6 7 7 7 9 9 8 9 10 10',
  'Isa 9:6':
    '0 3 3 1 1 2 2 6 6 4 4 5 5 7 8 8 7 7 9 10 10 11 11 11 11 11 13 14 16 15 18 17 19 20 20',
  'Jer 29:11': '0 1 2 4 4 6 - 8 8 9 10 10 11 12 12 12 13 13 14 14 14 15 15 16 17 17 18 18 18',
};

export function handLinks(
  { abbrev }: BookInfo,
  { chapter, verse, tokens }: BsbVerse,
  words: NumberedWord[],
): BsbLink[] | undefined {
  const at = `${abbrev} ${verseKey(chapter, verse)}`;
  const links = LINKS[at]?.split(' ');
  if (!links) return undefined;
  const english = [...tokens.keys()].filter((place) => isEnglishWord(tokens[place]));
  // One entry too many or too few would shift all the links after it, so a changed text must stop
  // the build.
  if (english.length !== links.length) throw new Error(`${at} has ${english.length} words`);
  return words.flatMap((word, index) => {
    // Here place counts English words, while own keeps their token indexes. In Num 6:25, "0 1 1 0"
    // gives word 0 the first and fourth English words. A "-" equals no index, so its word stays
    // without a link.
    const own = english.filter((_, place) => links[place] === String(index));
    // A Hebrew word that no entry names, such as 6 in Ps 4:1, gets no link.
    return own.length > 0 ? { english: own, originals: [word] } : [];
  });
}

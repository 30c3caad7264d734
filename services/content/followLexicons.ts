/** What the dictionaries of Greek and Hebrew words have on a word, in whatever way that is written. */
import { closeSync, existsSync, openSync, readSync } from 'node:fs';
import { join } from 'node:path';
import {
  type BdbEntry,
  LEXICON_BOOKS,
  type LexiconBookEntry,
  type LexiconBookIndex,
} from '@contract/lexicons';
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import {
  BIBLE_NAMES_FILE,
  type BibleNames,
  WORD_SOUNDS_FILES,
  type WordSounds,
} from '@contract/searchIndexes';
import { bookPath } from '@core/books/catalog';
import { paragraphRangeText, splitBookParagraphs } from '@core/books/lexiconText';
import { transliterateGreek } from '@core/morphology/transliterateGreek';
import { transliterateHebrew } from '@core/morphology/transliterateHebrew';
import { soundKey } from '@core/morphology/words/transliterations';
import { stemWord } from '@core/search/stemWord';
import { foldForSearch } from '@core/text/foldForSearch';
import { pointedHebrew } from '@core/text/pointedHebrew';
import { detectScriptLanguage, strongsKey } from '@core/text/wordLanguage';
import { followFile, followJson } from './followedFiles';

/** What a lexicon has on a word. */
export interface LexiconArticle {
  author: string;
  title: string;
  headword: string;
  /** It begins with the headword. */
  text: string;
  /** Where it stands in the library */
  bookId?: string;
  pn?: number;
}

interface Lexicon {
  /** The numbers of the words that are written so */
  numbersOf(word: string): string[];
  articlesOn(number: string): LexiconArticle[];
}

export interface Lexicons {
  /** On a word in its letters, by its Strong's number, or in whatever Latin letters */
  articlesOn(word: string): LexiconArticle[];
}

const BDB = { author: 'Brown, Driver and Briggs', title: 'A Hebrew and English Lexicon (BDB)' };
const BDB_FILE = '/lexicon/bdb.json';

export function followLexicons(contentFolder: string): Lexicons {
  const followContent = <T>(file: string) => followJson<T>(join(contentFolder, file));
  const sounds = Object.values(WORD_SOUNDS_FILES).map((it) => followContent<WordSounds>(it));
  const readEnglish = followContent<BibleNames>(BIBLE_NAMES_FILE);
  const readCatalog = followContent<CatalogBook[]>(CATALOG_FILE);
  const lexicons = [
    followFile(join(contentFolder, BDB_FILE), readBdb),
    ...Object.values(LEXICON_BOOKS).flatMap((book) =>
      'index' in book
        ? [followFile(join(contentFolder, book.index), (json) => readBook(json, book.slug))]
        : [],
    ),
  ];

  function readBook(json: string, slug: string): Lexicon {
    const { entries }: LexiconBookIndex = JSON.parse(json);
    const entriesOf = (number: string) => [entries[number] ?? []].flat();
    const file = bookPath(slug);
    return {
      numbersOf: findHeadwords(
        Object.keys(entries).flatMap((number) =>
          entriesOf(number).map(({ lemma }): [string, string] => [lemma, number]),
        ),
      ),
      articlesOn(number) {
        const book = readCatalog()?.find(({ xmlUrl }) => xmlUrl === file);
        if (!book) return [];
        const { author, title, id } = book;
        return entriesOf(number).flatMap((entry) => {
          const text = readArticle(join(contentFolder, file), entry);
          const headword = entry.lemma.normalize();
          return text ? [{ author, title, headword, text, bookId: String(id), pn: entry.pn }] : [];
        });
      },
    };
  }

  function numbersOf(word: string): string[] {
    const number = strongsKey(word);
    if (number) return [number];
    const sound = soundOf(word);
    const written = lexicons.flatMap((read) => read()?.numbersOf(word) ?? []);
    const spoken = detectScriptLanguage(word) && written.length > 0 ? [] : sounds;
    const numbers = [...written, ...spoken.flatMap((read) => read()?.[sound] ?? [])];
    // What most lexicons have under that headword comes first.
    const count = (wanted: string) => numbers.filter((it) => it === wanted).length;
    return [...new Set(numbers)].sort((one, other) => count(other) - count(one));
  }

  function articlesOn(word: string): LexiconArticle[] {
    const articles = numbersOf(word).flatMap((number) =>
      lexicons.flatMap((read) => read()?.articlesOn(number) ?? []),
    );
    // "Agape" and "logos" are English, too, but "noun" only sounds like a form of νοῦς.
    const isEnglish = readEnglish()?.modernWords.includes(` ${stemWord(word.toLowerCase())} `);
    return isEnglish ? articles.filter(({ headword }) => isSpelledSo(headword, word)) : articles;
  }

  return { articlesOn };
}

const inLatin = (word: string): string =>
  detectScriptLanguage(word) === 'hebrew'
    ? transliterateHebrew(word).join('')
    : transliterateGreek(word);

const soundOf = (word: string): string => soundKey(foldForSearch(inLatin(word)));

const isSpelledSo = (headword: string, word: string): boolean =>
  foldForSearch(inLatin(headword)) === foldForSearch(word);

function readBdb(json: string): Lexicon {
  const entries: Record<string, BdbEntry> = JSON.parse(json);
  return {
    numbersOf: findHeadwords(
      Object.entries(entries).map(([number, { headword }]) => [headword, number]),
    ),
    articlesOn(number) {
      const entry = entries[number];
      if (!entry) return [];
      const { headword, glosses, full_text } = entry;
      const others = glosses.filter((it) => !full_text.includes(it)).join(', ');
      const text = [others, ...sensesOf(entry)].filter(Boolean).join(' / ');
      return [{ ...BDB, headword, text: `${headword}: ${text}` }];
    },
  };
}

/** In the whole text they follow one another without a stop. */
function sensesOf({ full_text, senses }: BdbEntry): string[] {
  let start = 0;
  const starts = senses.flatMap(({ text }) => {
    const at = full_text.indexOf(text, start);
    if (at < 0) return [];
    start = at + text.length;
    return [at];
  });
  return [0, ...starts].map((from, i) => full_text.slice(from, starts[i]).trim());
}

/** With its vowels or accents a word is that one, without them any that has its letters, or sounds so. */
function findHeadwords(headwords: [word: string, number: string][]) {
  const numbers = new Map<string, Set<string>>();
  const keysOf = [pointedHebrew, foldForSearch, soundOf];
  for (const [word, number] of headwords)
    for (const keyOf of keysOf) {
      const key = keyOf(word);
      numbers.set(key, (numbers.get(key) ?? new Set()).add(number));
    }
  return (word: string): string[] => [
    ...(keysOf.map((keyOf) => numbers.get(keyOf(word))).find(Boolean) ?? []),
  ];
}

/** Empty where the book isn't installed, or was built anew since its index was read. */
function readArticle(file: string, { at: [start, end], n = 0 }: LexiconBookEntry): string {
  if (!existsSync(file)) return '';
  const bytes = Buffer.alloc(end - start);
  const book = openSync(file, 'r');
  try {
    readSync(book, bytes, 0, bytes.length, start);
  } finally {
    closeSync(book);
  }
  const xml = bytes.toString('utf8').normalize();
  if (!/^<p\b.*<\/p>$/s.test(xml)) return '';
  return paragraphRangeText(splitBookParagraphs(xml), { pn: 0, n }).join(' / ');
}

/** The paragraphs that speak of the verses which a question names. */
import { closeSync, openSync, readSync } from 'node:fs';
import { join } from 'node:path';
import {
  type Bytes,
  type CompactEntry,
  TITLE_MARK,
  VERSE_INDEX_FOLDER,
  VERSE_MANIFEST_FILE,
  type VerseIndexManifest,
  type VerseIndexShard,
} from '@contract/verseIndex';
import { readPassages } from '@core/search/passages';
import type { QueryReference } from '@core/search/queryReferences';
import { followJson } from '../content/followedFiles';
import type { PassageRow, Passages } from './passages';

type AskedVerses = Pick<QueryReference, 'bookName' | 'chapter' | 'verses'>;

export interface VersePlace {
  /** Of the Bible. */
  bookName: string;
  chapter: number;
  slug: string;
  section: number;
  paragraph: number;
  /** How many of the verses it cites. */
  cited: number;
  /** Where the paragraph cites the first of them. */
  extract: string;
  /** It opens a chapter of a book on this part of the Bible, and names the verses that follow. */
  isHeading: boolean;
  /** How many paragraphs speak of the verse: a note on it goes on up to that on a later one. */
  length: number;
}

/** Few notes are longer, and none is missing on so many verses in a row. */
const [LONGEST_NOTE, MOST_WITHOUT_NOTE] = [15, 5];
const MOST_PLACES = 400;

export function followVerseIndex(contentFolder: string) {
  const inContent = (path: string) => join(contentFolder, path);
  const readManifest = followJson<VerseIndexManifest>(inContent(VERSE_MANIFEST_FILE));

  /** A question asks for chapters of many books, and a whole book takes up to 20 MB of memory. */
  function readChapter(bookName: string, chapter: number): VerseIndexShard {
    const { file, names, chapters } = readManifest()?.shards?.[bookName] ?? {};
    const verses = chapters?.[chapter];
    if (!file || !names || !verses) return {};
    const [head, index] = readParts(inContent(VERSE_INDEX_FOLDER + file), [names, verses]);
    return { ...head, index };
  }

  /** None while the index is not built. */
  return function placesOf(references: AskedVerses[], most = MOST_PLACES): VersePlace[] {
    const places = new Map<string, VersePlace>();
    for (const { bookName, chapter, verses } of references) {
      const { books = [], sections = [], index = {} } = readChapter(bookName, chapter);
      const chapterKey = `${bookName} ${chapter}:`;
      const keys =
        verses.length > 0 ? verses.map((verse) => chapterKey + verse) : Object.keys(index);
      const entriesOf = (key: string) => (index[key] ?? []) as CompactEntry[];
      for (const entry of keys.flatMap(entriesOf)) {
        const [book, section, paragraph, , , extract = ''] = entry;
        const [slug = '', title = ''] = books[book]?.split(TITLE_MARK) ?? [];
        const key = `${slug} ${section} ${paragraph}`;
        const place = places.get(key) ?? {
          bookName,
          chapter,
          slug,
          section,
          paragraph,
          cited: 0,
          extract,
          isHeading: title.includes(bookName.replace(/^\d /, '')) && isHeading(paragraph, extract),
          length: isNote(entry) ? noteLength(entry) : 1,
        };
        place.cited += 1;
        places.set(key, place);
      }

      /** In a section on the chapter, a paragraph that stands at a verse without citing it. */
      function isNote([, , , title, , extract = '']: CompactEntry): boolean {
        const on = readPassages(sections[title] ?? '')?.[0];
        const isOnChapter = on?.book === bookName && on.chapter === chapter;
        return verses.length > 0 && isOnChapter && !/\d/.test(extract);
      }

      function noteLength([book, section, paragraph]: CompactEntry): number {
        const last = verses.at(-1) ?? 0;
        const later = Array.from({ length: MOST_WITHOUT_NOTE }, (_, i) => last + 1 + i)
          .flatMap((verse) => entriesOf(chapterKey + verse))
          .filter((it) => it[0] === book && it[1] === section && it[2] > paragraph && isNote(it))
          .map((it) => it[2] - paragraph);
        return Math.min(...later, LONGEST_NOTE);
      }
    }
    return [...places.values()]
      .sort((a, b) => Number(b.isHeading) - Number(a.isHeading) || b.cited - a.cited)
      .slice(0, most);
  };
}

/** What stands at a place; a heading speaks for the paragraphs below it. */
export function readPlace(passages: Passages, place: VersePlace): PassageRow[] {
  const { slug, section, paragraph, isHeading, length } = place;
  const steps = isHeading ? [1, 2, 3] : Array.from({ length }, (_, step) => step);
  return steps.flatMap((step) => passages.readParagraph(slug, section, paragraph + step));
}

/** What explains a chapter, or its asked verses: a commentary need not cite them. */
export function readOnChapter(passages: Passages, asked: AskedVerses): PassageRow[] {
  const { verses } = asked;
  const isOnVerse = ({ text }: PassageRow) =>
    verses.length === 0 || verses.includes(Number(/^(\d+)\b/.exec(text)?.[1]));
  return passages.sectionsOn(asked).flatMap(passages.readSection).filter(isOnVerse);
}

function readParts(path: string, parts: Bytes[]) {
  const file = openSync(path, 'r');
  try {
    return parts.map(([start, end]) => {
      const bytes = Buffer.alloc(end - start);
      readSync(file, bytes, 0, bytes.length, start);
      return JSON.parse(`{${bytes}}`);
    });
  } finally {
    closeSync(file);
  }
}

/** "Romans viii. 1-11", or a quotation that ends "”—Acts viii. 14-18." */
function isHeading(paragraph: number, extract: string): boolean {
  const [, place = ''] = /(?:^|”\s?[—–]\s?)(?:St\. )?([^”]+)$/.exec(extract) ?? [];
  return paragraph < 2 && readPassages(place.replace(/\s*\(R\.V\.\)/, '')) !== null;
}

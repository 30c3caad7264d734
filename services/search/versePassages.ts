/** The paragraphs that speak of the verses which a question names. */
import { join } from 'node:path';
import {
  type CompactEntry,
  TITLE_MARK,
  VERSE_INDEX_FOLDER,
  VERSE_MANIFEST_FILE,
  type VerseIndexManifest,
  type VerseIndexShard,
} from '@contract/verseIndex';
import type { QueryReference } from '@core/search/queryReferences';
import { followEach, followJson } from '../content/followedFiles';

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
}

const MOST_PLACES = 400;
/** One takes up to 20 MB of memory. */
const MOST_SHARDS = 4;

export function followVerseIndex(contentFolder: string) {
  const inContent = (path: string) => join(contentFolder, path);
  const readManifest = followJson<VerseIndexManifest>(inContent(VERSE_MANIFEST_FILE));
  const readFile = followEach(followJson<VerseIndexShard>, MOST_SHARDS);

  function readShard(bookName: string): VerseIndexShard | undefined {
    const file = readManifest()?.shards?.[bookName]?.file;
    return file ? readFile(inContent(VERSE_INDEX_FOLDER + file)) : undefined;
  }

  /** None while the index is not built. */
  return function placesOf(references: AskedVerses[], most = MOST_PLACES): VersePlace[] {
    const places = new Map<string, VersePlace>();
    for (const { bookName, chapter, verses } of references) {
      const { books = [], index = {} } = readShard(bookName) ?? {};
      const chapterKey = `${bookName} ${chapter}:`;
      const keys = verses.length > 0 ? verses.map((verse) => chapterKey + verse) : chapterKeys();
      for (const entry of keys.flatMap((key) => index[key] ?? [])) {
        const [book, section, paragraph, , , extract = ''] = entry as CompactEntry;
        const slug = books[book]?.split(TITLE_MARK)[0] ?? '';
        const key = `${slug} ${section} ${paragraph}`;
        const place = places.get(key) ?? {
          bookName,
          chapter,
          slug,
          section,
          paragraph,
          cited: 0,
          extract,
        };
        place.cited += 1;
        places.set(key, place);
      }

      function chapterKeys(): string[] {
        return Object.keys(index).filter((key) => key.startsWith(chapterKey));
      }
    }
    return [...places.values()].sort((a, b) => b.cited - a.cited).slice(0, most);
  };
}

/*
 * Counts how often each library book appears among a verse's entries in the verse index. The
 * catalogue and the manifest are read once, when the lookup is made, and the shard of the Bible
 * book is parsed anew at each call.
 */
import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import {
  TITLE_MARK,
  VERSE_INDEX_FOLDER,
  VERSE_MANIFEST_FILE,
  type VerseIndexManifest,
  type VerseIndexShard,
} from '@contract/verseIndex';
import { groupBy } from '@core/groupBy';
import type { StepContext } from '../step';

const MOST_BOOKS = 6;
/** Commentaries and lexicons have their own places beside a verse. */
const LEFT_OUT = ['Commentary', 'Language & Exegesis'];

/** Finds the books that cite a verse, those that do so most often first, by their catalogue ids. */
export function createBooksOn(outputOf: StepContext['outputOf']): (verse: string) => number[] {
  const catalog: CatalogBook[] = JSON.parse(outputOf('library').text(CATALOG_FILE));
  const index = outputOf('verseIndex');
  const { shards = {} }: VerseIndexManifest = JSON.parse(index.text(VERSE_MANIFEST_FILE));

  // A book of a left-out category gives undefined, as does one that the catalogue lacks. They fall
  // into one group, which is dropped below.
  function idOf(slug: string | undefined): number | undefined {
    const book = catalog.find(({ xmlUrl }) => xmlUrl === `/xml-v3/${slug}.xml`);
    return book?.categories.some((name) => LEFT_OUT.includes(name)) ? undefined : book?.id;
  }

  return (verse) => {
    // "1 John 2:1" becomes "1 John", the key of the manifest. A Bible book without a shard has no
    // citations.
    const file = shards[verse.replace(/ \d+:\d+$/, '')]?.file;
    if (!file) return [];
    const shard: VerseIndexShard = JSON.parse(index.text(VERSE_INDEX_FOLDER + file));
    // An entry that is a list holds the position of its book, whose name is cut down to the slug.
    // The other kind has the slug itself in b.
    const slugs = (shard.index?.[verse] ?? []).map((entry) =>
      Array.isArray(entry) ? shard.books?.[entry[0]]?.split(TITLE_MARK)[0] : entry.b,
    );
    return [...groupBy(slugs, idOf)]
      .flatMap(([id, uses]) => (id ? [{ id, count: uses.length }] : []))
      .sort((a, b) => b.count - a.count)
      .slice(0, MOST_BOOKS)
      .map(({ id }) => id);
  };
}

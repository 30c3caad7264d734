/*
 * Sorts the citations of the library by Bible book and writes a JSON file for each, with a
 * manifest that lists them. Calls of add collect the entries, and write places them afterwards.
 * Titles of books and sections are stored once per file, and an entry holds their positions. The
 * text is put together from measured pieces, so that the manifest can give the byte ranges of the
 * names and of each chapter.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import {
  bibleBookSlug,
  type CompactEntry,
  TITLE_MARK,
  VERSE_INDEX_FOLDER,
  VERSE_MANIFEST_FILE,
  type VerseIndexManifest,
} from '@contract/verseIndex';
import type { Output } from '../step';
import type { Citation } from './citations';
import { createPlacedJson } from './placedJson';

/**
 * The number beside each title is its position in the order of insertion. The keys, written in
 * that order, are the list to which the entries refer.
 */
interface Shard {
  books: Map<string, number>;
  sections: Map<string, number>;
  /** By chapter, and in it by verse. */
  chapters: Map<number, Record<string, CompactEntry[]>>;
}

/**
 * The first text gets 0, the next new one 1, and a known text keeps its number. Nothing may be
 * deleted from the map, or a number would be given twice.
 */
function positionIn(list: Map<string, number>, text: string): number {
  if (!list.has(text)) list.set(text, list.size);
  return list.get(text) as number;
}

export function createShards() {
  const shards = new Map<string, Shard>();

  function add(slug: string, { title }: CatalogBook, citations: Citation[]): void {
    for (const { book, chapter, verse, section, paragraph, explicit, extract } of citations) {
      const shard: Shard = shards.get(book) ?? {
        books: new Map(),
        sections: new Map(),
        chapters: new Map(),
      };
      shards.set(book, shard);
      const verses = shard.chapters.get(chapter) ?? {};
      shard.chapters.set(chapter, verses);
      const key = `${book} ${chapter}:${verse}`;
      verses[key] ??= [];
      // The values are read by position, so their order is fixed. The third is the paragraph's
      // place in its section: pn 12 where pn0 is 10 gives 2.
      verses[key].push([
        positionIn(shard.books, slug + TITLE_MARK + title),
        section.xmlIdx ?? 0,
        (paragraph.pn ?? 0) - (section.pn0 ?? 0),
        positionIn(shard.sections, section.title),
        Number(explicit),
        extract,
      ]);
    }
  }

  function write(output: Output): void {
    const listed: VerseIndexManifest['shards'] = {};
    for (const [name, shard] of shards) {
      const file = `${bibleBookSlug(name)}.json`;
      // What remains in places are the byte ranges of the names and of the chapters.
      const { text, verses, ...places } = placeShard(shard);
      output.write(VERSE_INDEX_FOLDER + file, text);
      listed[name] = { file, verses, bytes: Buffer.byteLength(text), ...places };
    }
    // No clock enters a build, so that the same books give the same files.
    const generated = `from ${new Set([...shards.values()].flatMap(({ books }) => [...books.keys()])).size} books`;
    output.json(VERSE_MANIFEST_FILE, { generated, shards: listed });
  }

  return { add, write };
}

/** The file, and the places of what a page reads of it for one chapter. */
function placeShard({ books, sections, chapters }: Shard) {
  const json = createPlacedJson();
  // Takes off the outer braces, so {"a":1} becomes "a":1 and can stand among other members of one
  // object. Whoever reads such a range has to put the braces back.
  const inner = (value: object) => JSON.stringify(value).slice(1, -1);
  json.add('{');
  const names = json.add(inner({ books: [...books.keys()], sections: [...sections.keys()] }));
  json.add(',"index":{');
  const places = json.addEach([...chapters], ([chapter, verses]) => [
    chapter,
    json.add(inner(verses)),
  ]);
  json.add('}}');
  // Counts the verses that are cited, not their citations.
  const verses = [...chapters.values()].reduce((sum, it) => sum + Object.keys(it).length, 0);
  return { text: json.text(), verses, names, chapters: Object.fromEntries(places) };
}

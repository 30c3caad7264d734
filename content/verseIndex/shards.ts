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

interface Shard {
  books: Map<string, number>;
  sections: Map<string, number>;
  index: Record<string, CompactEntry[]>;
}

function positionIn(list: Map<string, number>, text: string): number {
  if (!list.has(text)) list.set(text, list.size);
  return list.get(text) as number;
}

export function createShards() {
  const shards = new Map<string, Shard>();

  function add(slug: string, { title }: CatalogBook, citations: Citation[]): void {
    for (const { book, chapter, verse, section, paragraph, explicit, extract } of citations) {
      const shard: Shard = shards.get(book) ?? { books: new Map(), sections: new Map(), index: {} };
      shards.set(book, shard);
      const key = `${book} ${chapter}:${verse}`;
      shard.index[key] ??= [];
      shard.index[key].push([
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
    for (const [name, { books, sections, index }] of shards) {
      const file = `${bibleBookSlug(name)}.json`;
      const json = JSON.stringify({
        books: [...books.keys()],
        sections: [...sections.keys()],
        index,
      });
      output.write(VERSE_INDEX_FOLDER + file, json);
      listed[name] = { file, verses: Object.keys(index).length, bytes: Buffer.byteLength(json) };
    }
    // No clock enters a build, so that the same books give the same files.
    const generated = `from ${new Set([...shards.values()].flatMap(({ books }) => [...books.keys()])).size} books`;
    output.json(VERSE_MANIFEST_FILE, { generated, shards: listed });
  }

  return { add, write };
}

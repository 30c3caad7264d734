/*
 * Gathers the comments of the commentaries by Bible book and writes three files for each: an index
 * from chapter and verse to paragraphs, the texts of those paragraphs, and a list of chapters with
 * their byte ranges in the other two. Calls of add fill one shared map, and write turns it into
 * files, so it has to come after the last of them. An entry finds its text by position in the
 * commentary's list, which therefore may only grow at its end.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import {
  bibleBookSlug,
  COMMENTARY_FOLDER,
  type CommentaryChapters,
  type CommentaryEntry,
  type CommentaryPopupIndex,
  type CommentaryTexts,
} from '@contract/verseIndex';
import { speechText } from '@core/books/paragraphText';
import { withoutTags } from '@core/books/searchText';
import { writersOf } from '@core/citations/model';
import { copyOf } from '../formats/copyOf';
import type { Output } from '../step';
import type { Comment, Verse } from './citations';
import { type Bytes, createPlacedJson } from './placedJson';

type Files = CommentaryPopupIndex & { texts: CommentaryTexts };
type ChapterTexts = CommentaryChapters['chapters'][string]['texts'];

export function createPopupFiles() {
  const byBook = new Map<string, Files>();

  // A comment is filed under the book and chapter of its first verse, so each must have one.
  // commentsOf keeps none without verses or paragraphs.
  function add(slug: string, record: CatalogBook, comments: Comment[]): void {
    for (const { verses, section, paragraphs } of comments) {
      const { book, chapter } = verses[0] as Verse;
      const files = byBook.get(book) ?? { index: {}, meta: {}, texts: {} };
      byBook.set(book, files);
      // Some commentaries have another writer for each Bible book.
      const meta = files.meta[slug] ?? {
        title: record.shortTitle ?? record.title,
        author: writersOf({ book: record, section }),
      };
      files.meta[slug] = meta;
      const texts = files.texts[slug] ?? [];
      files.texts[slug] = texts;
      // Positions count on from the texts already there: after five texts, two paragraphs get 5
      // and 6. This has to come before the push below, which changes the length.
      const entries = paragraphs.map((paragraph, at) => {
        const author = writersOf({ book: record, section, paragraph });
        const entry = { book: slug, idx: texts.length + at, pn: paragraph.pn };
        // The author is repeated only where it differs from the one in meta.
        return author === meta.author ? entry : { ...entry, author };
      });
      texts.push(...paragraphs.map((paragraph) => copyOf(withoutTags(speechText(paragraph)))));

      const byVerse = files.index[chapter] ?? {};
      files.index[chapter] = byVerse;
      // All verses of the comment point to the same texts, which are stored once. Entries that a
      // verse already has stay in front.
      for (const { verse } of verses) byVerse[verse] = [...(byVerse[verse] ?? []), ...entries];
    }
  }

  function write(output: Output): void {
    for (const [book, { index, meta, texts }] of byBook) {
      const name = COMMENTARY_FOLDER + bibleBookSlug(book);
      // The places are byte offsets in exactly these strings, so both must be written unchanged.
      const [verses, paragraphs] = [writeIndex({ index, meta }), writeTexts(texts)];
      output.write(`${name}-index.json`, verses.json);
      output.write(`${name}-index-text.json`, paragraphs.json);
      const chapters = verses.places.map(([chapter, place]) => {
        const entries = Object.values(index[chapter] ?? {}).flat();
        return [chapter, { verses: place, texts: textsOf(entries, paragraphs.places) }];
      });
      output.json(`${name}-chapters.json`, { meta, chapters: Object.fromEntries(chapters) });
    }
  }

  return { add, write };
}

function writeIndex({ index, meta }: CommentaryPopupIndex) {
  const { add, addEach, text } = createPlacedJson();
  add(`{"meta":${JSON.stringify(meta)},"index":{`);
  // A place covers the value after the colon, not the key, and so can be parsed by itself.
  const places = addEach(Object.entries(index), ([chapter, verses]) => {
    add(`"${chapter}":`);
    return [chapter, add(JSON.stringify(verses))] as const;
  });
  add('}}');
  return { json: text(), places };
}

function writeTexts(texts: CommentaryTexts) {
  const { add, addEach, text } = createPlacedJson();
  const places: Record<string, Bytes[]> = {};
  add('{');
  addEach(Object.entries(texts), ([slug, paragraphs]) => {
    add(`"${slug}":[`);
    // A place covers one JSON string without the comma after it. From the start of one to the end
    // of a later one, the bytes are a list that lacks only its brackets.
    places[slug] = addEach(paragraphs, (paragraph) => add(JSON.stringify(paragraph)));
    add(']');
  });
  add('}');
  return { json: text(), places };
}

/** Of each commentary, from the first paragraph that the entries name to the last. */
function textsOf(entries: CommentaryEntry[], places: Record<string, Bytes[]>): ChapterTexts {
  const texts: ChapterTexts = {};
  for (const [slug, own] of Object.entries(places)) {
    const named = entries.flatMap((entry) =>
      typeof entry === 'object' && entry.book === slug ? entry.idx : [],
    );
    // If the entries name 4 and 7, the range also takes in 5 and 6. If they name none, the bounds
    // are infinite, no place is found, and the commentary is left out.
    const [first, last] = [Math.min(...named), Math.max(...named)];
    const [start, end] = [own[first]?.[0], own[last]?.[1]];
    if (start !== undefined && end !== undefined) texts[slug] = [first, start, end];
  }
  return texts;
}

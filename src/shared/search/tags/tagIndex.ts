/** Which hashtags the user wrote, where and how often. The answers wait for the note files. */
import { libraryTags } from '@/shared/library/libraryTags';
import { findNoteTags } from '@/store/noteText/noteLinks';
import { createDocumentScanner } from './scanDocuments';
import {
  parseDateMs,
  readSource,
  type Source,
  type SourceOptions,
  type SourcePlace,
  sourceDocuments,
  subscribeWriting,
  toDateISO,
  wordsFrom,
} from './sources';

export interface TagEntry extends SourcePlace {
  /** Without its "#", in the letter case that it was written in. */
  tag: string;
  /**
   * The words after the hashtag, or for a hashtag set on a book the snippet that was stored with
   * it.
   */
  snippet: string;
  dateISO: string | null;
}

export interface TagCount {
  tag: string;
  count: number;
  /**
   * The first three are there from the start, with 0 if need be, while mystudy appears only with
   * its first hit.
   */
  sources: Record<Exclude<Source, 'mystudy'>, number> & { mystudy?: number };
}

interface TagOptions extends SourceOptions {
  /** The hashtags set on library books; `library` stands for the paragraph notes. */
  libraryTags?: boolean;
}

const SNIPPET_WORDS = 5;
const COUNTS_KEPT_MS = 5000;

/**
 * The promise is kept, not its result, so calls made while the entries are still being gathered
 * share one run. The time is that of the start.
 */
let plainCounts: { at: number; counts: Promise<TagCount[]> } | undefined;

// Subscribed on import and for good. Only the counts are dropped: the scanner keeps its memory, so
// the next count scans just the texts that changed.
subscribeWriting(() => {
  plainCounts = undefined;
});

/**
 * The snippet starts behind the "#" and the tag: a "#Grace" at 14 gives 14 + 1 + 5 = 20.
 */
const scanForTags = createDocumentScanner((text) =>
  extractTags(text).map(({ tag, index }) => ({
    tag,
    snippet: tagSnippet(text, index + 1 + tag.length),
  })),
);

export function extractTags(text: string | null | undefined): { tag: string; index: number }[] {
  return findNoteTags(text ?? '').map(({ tag, index }) => ({ tag, index }));
}

/** Unlike the library's, this leaves a leading "#". */
export function normalizeTag(tag: string | null | undefined): string {
  return tag?.toLowerCase() ?? '';
}

/** Of margin notes, paragraph notes, library hashtags, My Study and note files, in this order. */
export async function allEntries(options: TagOptions = {}): Promise<TagEntry[]> {
  const found = await scanForTags(await sourceDocuments(options));
  const entries = found.map(([{ text: _, ...place }, { tag, snippet }]) => {
    return { tag, ...place, snippet, dateISO: toDateISO(place.dateMs) };
  });
  const isShortNote = ({ source }: TagEntry) => source === 'margin' || source === 'library';
  // Hashtags set on books come from a store that sourceDocuments does not read, so the entries are
  // parted here to put them between the paragraph notes and My Study.
  return [
    ...entries.filter(isShortNote),
    ...readSource(options.libraryTags, libraryHashtagEntries),
    ...entries.filter((entry) => !isShortNote(entry)),
  ];
}

export async function entriesForTag(tag: string, options?: TagOptions): Promise<TagEntry[]> {
  // Both sides are lowered in case, so "grace" finds "GRACE" too. A leading "#" in the wanted tag
  // would match nothing written without it.
  return (await allEntries(options)).filter(
    (entry) => normalizeTag(entry.tag) === normalizeTag(tag),
  );
}

/** The most used first. Without options, the answer is kept for a few seconds. */
export function tagCounts(options: TagOptions = {}): Promise<TagCount[]> {
  // An answer with options holds for those alone, so it neither uses nor replaces the kept one. An
  // empty object counts as no options.
  if (Object.keys(options).length > 0) return allEntries(options).then(countTags);
  if (!plainCounts || Date.now() - plainCounts.at >= COUNTS_KEPT_MS)
    plainCounts = { at: Date.now(), counts: allEntries().then(countTags) };
  return plainCounts.counts;
}

function countTags(entries: TagEntry[]): TagCount[] {
  const counts = new Map<string, TagCount>();
  for (const { tag, source } of entries) {
    const key = normalizeTag(tag);
    // The first entry with a key decides the spelling that is shown, so the order of allEntries
    // matters here.
    const counted = counts.get(key) ?? {
      tag,
      count: 0,
      sources: { margin: 0, library: 0, note: 0 },
    };
    counted.count += 1;
    // The fallback to 0 is for mystudy, which has no starting value.
    counted.sources[source] = (counted.sources[source] ?? 0) + 1;
    counts.set(key, counted);
  }
  return [...counts.values()].sort((a, b) => b.count - a.count || a.tag.localeCompare(b.tag));
}

function libraryHashtagEntries(): TagEntry[] {
  // The keys are book ids as text, the form that the bookId test in filterEntries compares with.
  // Records without a tag are left out.
  return Object.entries(libraryTags.getAll()).flatMap(([bookId, records]) =>
    records
      .filter((record) => record?.tag)
      .map(({ id, tag, scope, sectionIdx, paraIdx, snippet, bookTitle, createdAt }) => {
        const dateMs = parseDateMs(createdAt);
        // A null index becomes undefined, so the navigation data carries no null.
        const data = {
          openBookId: bookId,
          sectionIdx: sectionIdx ?? undefined,
          paraIdx: paraIdx ?? undefined,
        };
        // A wider scope is added to the title, as in "On Romans · chapter"; a paragraph's is not.
        // Without a title the book's id is shown.
        return {
          tag,
          source: 'library',
          id,
          ref: (bookTitle || bookId) + (scope && scope !== 'paragraph' ? ` · ${scope}` : ''),
          bookId,
          sectionIdx,
          paraIdx,
          snippet: snippet ?? '',
          dateMs,
          dateISO: toDateISO(dateMs),
          nav: { module: 'LIBRARY', data },
        };
      }),
  );
}

function tagSnippet(text: string, afterTag: number): string {
  // Asks for one word more than is shown, to learn whether the text goes on: six words give five
  // and "…", while exactly five stand alone.
  const words = wordsFrom(text, afterTag, SNIPPET_WORDS + 1);
  return words.slice(0, SNIPPET_WORDS).join(' ') + (words.length > SNIPPET_WORDS ? '…' : '');
}

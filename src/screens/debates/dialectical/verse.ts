import type { DebateTagIndex } from '@contract/debates';
import type { ReceivedNavData } from '@contract/navigation';
import type { Printed } from '@contract/printed';
import type { DialecticalAction } from '@contract/screens/debates';
import { books } from '@core/bible/books';
import { tagProposition } from '@core/debates/dialecticModel';
import { isPlainObject } from '@core/isPlainObject';
import { oncePer } from '@core/oncePer';
import { asPrinted } from '@core/printed';
import { refLabel } from '@/scripture/verseRef';
import { debateTags } from '@/shared/debates/verifier';
import { tryTo } from '@/utils/errorReports';
import { parseJSON } from '@/utils/parseJSON';
import { tagsOnVerse } from '../corpus';

/** The verse on view. Only `ref` is there for a reference such as "Genesis 17". */
export interface DialecticalVerse {
  /** As the tags name it; it may be a range: "Genesis 26:3-4". */
  ref: string;
  book?: string;
  chapter?: number;
  verseNumber?: number;
  /** Of a range. */
  lastVerse?: number;
  text?: Printed;
}

type Nav = ReceivedNavData<'DIALECTICAL VIEW'> | null | undefined;

/** In the window's own storage, JSON of the verse that was last asked for. */
const LAST_VERSE = 'lastDialecticalVerse';

const VERSE = /^(.*\S)\s+(\d+):(\d+)(?:-(\d+))?$/;

export function readVerse(ref: string): DialecticalVerse {
  const [, book, chapter, verse, lastVerse] = ref.match(VERSE) ?? [];
  if (!book) return { ref };
  const first = { ref, book, chapter: Number(chapter), verseNumber: Number(verse) };
  return lastVerse ? { ...first, lastVerse: Number(lastVerse) } : first;
}

const FILTER_TYPES = ['verse', 'tag', 'proposition', 'speaker', 'category'] as const;

/** A tag that cites no verse stands for its proposition. */
export function readFilter(nav: Nav): DialecticalAction | undefined {
  const filter = isPlainObject(nav?.dialecticalFilter) ? nav.dialecticalFilter : {};
  const type = FILTER_TYPES.find((known) => known === filter.type);
  if (!type || typeof filter.value !== 'string' || !filter.value) return undefined;
  const tag = type === 'tag' ? debateTags().tags[filter.value] : undefined;
  const proposition = tag && !tag.verseRefs?.length && tagProposition(tag);
  return proposition ? { type: 'proposition', value: proposition } : { type, value: filter.value };
}

/** What the screen was asked for or, when that names no verse, the last one that was. */
export function resolveDialecticalVerse(nav: Nav): DialecticalVerse | undefined {
  const filter = readFilter(nav);
  const verseRef = typeof nav?.verseRef === 'string' ? nav.verseRef : '';
  const [ofTag] = filter?.type === 'tag' ? (debateTags().tags[filter.value]?.verseRefs ?? []) : [];
  const ref = (filter?.type === 'verse' && filter.value) || ofTag || verseRef;
  return toVerse(nav?.verse) ?? (ref ? readVerse(ref) : lastVerse());
}

function toVerse(stored: unknown): DialecticalVerse | undefined {
  if (!isPlainObject(stored)) return undefined;
  const { book, chapter, verseNumber, text } = stored;
  if (!book || !chapter || !verseNumber) return undefined;
  const place = { book: String(book), chapter: Number(chapter), verseNumber: Number(verseNumber) };
  const ref = refLabel({ ...place, verse: verseNumber });
  // The Bible hands over the words of its verse.
  return { ref, ...place, ...(typeof text === 'string' && text && { text: asPrinted(text) }) };
}

function lastVerse(): DialecticalVerse | undefined {
  return toVerse(
    parseJSON(tryTo('read the last verse', () => sessionStorage.getItem(LAST_VERSE)) ?? null),
  );
}

export function rememberVerse(verse: DialecticalVerse): void {
  tryTo('keep the last verse', () => sessionStorage.setItem(LAST_VERSE, JSON.stringify(verse)));
}

const BOOK_ORDER = new Map(books.map(({ id, name }) => [name, id]));
BOOK_ORDER.set('Psalm', BOOK_ORDER.get('Psalms') ?? 0);
const [OTHER_BOOKS, WITHOUT_VERSE] = [998, 999];

/** Every reference of the corpus, in the order of the Bible. */
export const canonicalVerseOrder = oncePer((index: DebateTagIndex): readonly string[] => {
  const { compare } = new Intl.Collator();
  return Object.keys(index.byVerseRef)
    .map((ref) => ({ ref, place: placeInBible(ref) }))
    .sort((a, b) => a.place - b.place || compare(a.ref, b.ref))
    .map(({ ref }) => ref);
});

function placeInBible(ref: string): number {
  const { book, chapter = 0, verseNumber = 0 } = readVerse(ref);
  const order = book ? (BOOK_ORDER.get(book) ?? OTHER_BOOKS) : WITHOUT_VERSE;
  return order * 1_000_000 + chapter * 1000 + verseNumber;
}

/** Those with a tag that a person has looked at. */
export const reviewedVerseRefs = oncePer((index: DebateTagIndex): readonly string[] =>
  canonicalVerseOrder(index).filter((ref) =>
    tagsOnVerse(index, ref).some(({ reviewStatus = '' }) =>
      /^(approved|edited)$/i.test(reviewStatus),
    ),
  ),
);

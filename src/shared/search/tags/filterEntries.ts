/*
 * Narrows a list of entries by whichever filter fields are set. filterEntries goes through the
 * keys of TESTS, skips the unset fields and keeps an entry only if it passes all the other tests,
 * so fields combine as "and". The result is a new array in the old order.
 */
import { parseDateMs, type Source, type SourcePlace } from './sources';

export interface EntryFilter {
  source?: Source | '';
  tag?: string;
  person?: string;
  category?: string;
  book?: string;
  bookId?: string | number;
  chapter?: string | number | null;
  verse?: string | number | null;
  /** A part of the entry's `ref`. */
  ref?: string;
  from?: string | number | null;
  to?: string | number | null;
  /** A part of the snippet or of `ref`. */
  text?: string;
}

type Entry = SourcePlace & { snippet: string; tag?: string; candidates?: string[] };

/**
 * Null and undefined become an empty text and numbers become digits, so a wanted chapter 5 equals
 * a stored "5".
 */
const lower = (value: unknown) => String(value ?? '').toLowerCase();
const isSame = (value: unknown, wanted: string | number) => lower(value) === lower(wanted);
const holds = (value: string, wanted: string | number) => lower(value).includes(lower(wanted));

/**
 * The Record type demands a test for each field of EntryFilter, so a new filter field does not
 * compile until it has one here.
 */
const TESTS: Record<keyof EntryFilter, (entry: Entry, wanted: string | number) => boolean> = {
  source: ({ source }, wanted) => source === wanted,
  tag: ({ tag }, wanted) => isSame(tag, wanted),
  person: ({ candidates = [] }, wanted) => candidates.some((name) => isSame(name, wanted)),
  category: ({ category }, wanted) => category === wanted,
  book: ({ book }, wanted) => isSame(book, wanted),
  bookId: ({ bookId }, wanted) => bookId === String(wanted),
  chapter: ({ chapter }, wanted) => isSame(chapter, wanted),
  verse: ({ verse }, wanted) => isSame(verse, wanted),
  ref: ({ ref }, wanted) => holds(ref, wanted),
  // Once a bound is set, an entry without a date fails. A bound that cannot be parsed becomes
  // infinite and lets every dated entry pass.
  from: ({ dateMs }, wanted) => dateMs !== null && dateMs >= (parseDateMs(wanted) ?? -Infinity),
  to: ({ dateMs }, wanted) => dateMs !== null && dateMs <= (parseDateMs(wanted) ?? Infinity),
  text: ({ snippet, ref }, wanted) => holds(snippet, wanted) || holds(ref, wanted),
};

/** The hashtag or people entries that pass the test of every field that is set. */
export function filterEntries<T extends Entry>(
  entries: readonly T[],
  filter: EntryFilter = {},
): T[] {
  const fields = Object.keys(TESTS) as (keyof EntryFilter)[];
  return entries.filter((entry) =>
    fields.every((field) => {
      // Null, undefined and an empty text all mean "not set", while 0 is a real value and is
      // tested.
      const wanted = filter[field] ?? '';
      return wanted === '' || TESTS[field](entry, wanted);
    }),
  );
}

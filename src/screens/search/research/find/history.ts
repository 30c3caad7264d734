/** Who wrote the books found and when, and what else happened. */
import { splitAuthors, splitNames } from '@core/citations/names';
import { loadPeopleIndex } from '@/shared/library/people/peopleIndex';
import { loadWorldEvents } from '@/shared/timeline/worldEvents';
import { byWriter, type LibraryBookHits, passageCount } from './books';
import { classifyQuery, queryWords } from './query';

export interface PersonHits {
  id: string;
  name: string;
  passages: number;
  /** Their titles. */
  books: string[];
}

export type TimelineHit = { year: number; label: string; title: string } & (
  | { kind: 'work'; author: string; bookId: string }
  | { kind: 'event' }
);

/**
 * Adds up, for each known writer, the passages found in what that writer wrote. It throws when the
 * index cannot be loaded, so that a failed load is not taken for a search that found nobody.
 */
export async function peopleForBooks(books: LibraryBookHits[]): Promise<PersonHits[]> {
  const index = await loadPeopleIndex();
  if (!index) throw new Error('the people index could not be loaded');
  // Keyed by name, because a book gives its writers as text. Where two people in the index share a
  // name, the later one is kept.
  const writers = new Map(
    index.people
      .filter(({ wrote = [] }) => wrote.length > 0)
      .map((person) => [person.name, person]),
  );
  const hits = new Map<string, PersonHits>();
  // A part signed by several known writers counts in full for each: 3 passages under two names add
  // 3 to both. Names that the index does not hold are passed over.
  for (const { author, book } of books.flatMap(byWriter))
    for (const writer of splitNames(author).flatMap((name) => writers.get(name) ?? [])) {
      const { id, name } = writer;
      const hit = hits.get(id) ?? { id, name, passages: 0, books: [] };
      hits.set(id, hit);
      hit.passages += passageCount(book);
      // One book can come up several times for the same writer, so its title is added once while
      // its passages go on adding up.
      if (!hit.books.includes(book.bookTitle)) hit.books.push(book.bookTitle);
    }
  return [...hits.values()].sort((a, b) => b.passages - a.passages || a.name.localeCompare(b.name));
}

/** The earliest first. */
export async function timelineForQuery(
  query: string,
  books: LibraryBookHits[],
): Promise<TimelineHit[]> {
  const works = books.flatMap((book): TimelineHit[] => {
    const label = String(book.bookYear ?? '').trim();
    // A book without a plain year has no place on the line and is left out: 1850 and "320" pass,
    // while "c. 1850", "95" and an empty year do not.
    if (!/^\d{3,4}$/.test(label)) return [];
    const { bookId, bookTitle: title, bookAuthor } = book;
    // An editor may have lived long after what he has put together was written.
    const author = splitAuthors({ author: bookAuthor }).authors.length > 0 ? bookAuthor : '';
    return [{ year: Number(label), label, title, kind: 'work', author: author ?? '', bookId }];
  });
  // The sort keeps equal years in the order given, so in a shared year the works stand before the
  // events.
  return [...works, ...(await findEvents(query))].sort((a, b) => a.year - b.year);
}

async function findEvents(query: string): Promise<TimelineHit[]> {
  // "John 3:16" does not ask for King John.
  if (classifyQuery(query).kind === 'passages') return [];
  // Length is measured before other signs are stripped. A Greek word of five letters passes the
  // first filter and is then emptied, and the last filter must drop it, since an empty pattern
  // would match nearly any event.
  const words = queryWords(query)
    .filter(({ length }) => length >= 4)
    .map((word) => word.replace(/[^a-z0-9]/g, ''))
    .filter(Boolean);
  // Without this return, `every` on an empty list would be true and all events would be found.
  if (words.length === 0) return [];
  // Bound at the start of a word alone, so "reform" also finds "Reformation". With nothing but
  // letters and digits left, no escaping is needed.
  const patterns = words.map((word) => new RegExp(`\\b${word}`, 'i'));
  const events = (await loadWorldEvents()) ?? [];
  return events
    .filter(({ title, summary = '' }) => patterns.every((word) => word.test(`${title} ${summary}`)))
    .map(({ year, yearLabel, title }) => ({ year, label: yearLabel, title, kind: 'event' }));
}

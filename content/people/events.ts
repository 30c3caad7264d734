/** Finds the sentence that bears out each event of a life. */
import type { LifeEvent } from '@contract/people';
import { formatLifeDate } from '@core/books/people/lifeDate';
import { type Book, citeOf, type Paragraph, sentencesOf } from './books';
import { EVENT_WORDS, type EventKind, type Life } from './lives/life';
import { exactDate } from './printedDates';

/**
 * Runs from the paragraph numbered sketch to the end of its section. A life without a sketch gives
 * null, but a number that no section holds stops the build.
 */
export function sketchOf({ name, sketch }: Life, book: Book) {
  if (sketch === undefined) return null;
  const section = book.sections.find(({ paragraphs }) =>
    paragraphs.some(({ pn }) => pn === sketch),
  );
  if (!section) throw new Error(`${book.slug} has no sketch of ${name} at ${sketch}`);
  return { title: section.title, paragraphs: section.paragraphs.filter(({ pn }) => pn >= sketch) };
}

export function eventsOf(life: Life, book: Book): LifeEvent[] {
  return Object.entries(life.events).map(([kind, listed]) => {
    // A bare date leaves pn undefined, and the whole sketch is searched; a pair confines the
    // search to that paragraph. With neither a sketch nor a number there is nothing to search, and
    // the event fails below.
    const [date, pn] = typeof listed === 'string' ? [listed] : listed;
    const paragraphs: Paragraph[] =
      pn === undefined
        ? (sketchOf(life, book)?.paragraphs ?? [])
        : book.sections.flatMap(({ paragraphs }) => paragraphs.filter((one) => one.pn === pn));
    for (const paragraph of paragraphs) {
      const words = sentencesOf(paragraph).find((one) => bearsOut(one, kind as EventKind, date));
      if (words)
        return { kind, date: exactDate(date, words), words, cite: citeOf(book, paragraph, words) };
    }
    throw new Error(`${book.slug} does not say: ${life.name}, ${kind}, ${date}`);
  });
}

export function bearsOut(sentence: string, kind: EventKind, date: string): boolean {
  const parts = formatLifeDate(date).split(/,? /);
  // The word boundaries keep day 2 from matching inside "22d", while the optional ending lets 22
  // match "22d" as well as "22nd". The parts may stand anywhere in the sentence, in any order.
  const isPrinted = (part: string) => new RegExp(`\\b${part}(?:st|n?d|rd|th)?\\b`).test(sentence);
  return EVENT_WORDS[kind].test(sentence) && parts.every(isPrinted);
}

/** One event of each kind, in order of time; the most exact account leads. */
export function mergeEvents(events: LifeEvent[]): LifeEvent[] {
  // A more exact date is a longer string: 10 characters for a day, 7 for a month, 4 for a year.
  // Accounts of equal length keep their order.
  const exactFirst = events.toSorted((a, b) => (b.date?.length ?? 0) - (a.date?.length ?? 0));
  const merged = exactFirst.flatMap((event) => {
    const [first, ...others] = exactFirst.filter(({ kind }) => kind === event.kind);
    if (event !== first) return [];
    // Every other date must be the beginning of the leading one: 1703 agrees with 1703-06-17, but
    // 1704 does not.
    if (others.some(({ date = '' }) => !event.date?.startsWith(date))) {
      throw new Error(`Two dates for: ${event.words}`);
    }
    const also = others.flatMap(({ cite }) => (cite ? { cite } : []));
    return also.length > 0 ? { ...event, sources: also.length + 1, also } : event;
  });
  return merged.sort(({ date: a = '' }, { date: b = '' }) =>
    a.localeCompare(b, 'en', { numeric: true }),
  );
}

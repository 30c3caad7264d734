import { type BookInfo, books } from '@core/bible/books';
import { plural } from '@core/text/plural';
import type { DivisionMode, PlanScope } from '@/store/readingPlans';

/** "Genesis 1", "Genesis 2" … */
export function scopeChapters(scope: PlanScope): string[] {
  return booksOf(scope).flatMap(({ name, chapters }) =>
    Array.from({ length: chapters }, (_, at) => `${name} ${at + 1}`),
  );
}

function booksOf(scope: PlanScope): readonly BookInfo[] {
  const named = (wanted: string) => books.filter(({ name }) => name === wanted);
  switch (scope.type) {
    case 'book':
      return named(scope.book);
    case 'books':
      return scope.books.flatMap(named);
    case 'testament':
      return books.filter(({ testament }) => testament === (scope.which === 'ot' ? 'OT' : 'NT'));
    default:
      return books;
  }
}

/**
 * The items in groups: for as many days, or of as many items. Groups for days are of one size, so
 * there can be fewer than days.
 */
export function divide<Item>(items: Item[], mode: DivisionMode, count: number): Item[][] {
  if (mode === 'manual') return [];
  return mode === 'calendar' ? splitIntoDays(items, count) : chunkBy(items, count);
}

/** "10 readings", for 13 days: what a calendar makes of so many chapters. */
export function calendarLabel(items: number, days: number): string {
  return plural(Math.ceil(items / daySize(items, days)), 'reading');
}

export function splitIntoDays<Item>(items: Item[], days: number): Item[][] {
  return chunkBy(items, daySize(items.length, days));
}

const daySize = (items: number, days: number) => Math.ceil(items / Math.max(1, days));

export function chunkBy<Item>(items: Item[], count: number): Item[][] {
  const size = Math.max(1, Math.floor(count));
  return Array.from({ length: Math.ceil(items.length / size) }, (_, at) =>
    items.slice(at * size, (at + 1) * size),
  );
}

/** "Genesis 49 – Job 2" */
export function rangeLabel(group: string[]): string {
  return [...new Set([group[0], group.at(-1)])].join(' – ');
}

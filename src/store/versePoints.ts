import { isPlainObject } from '@core/isPlainObject';
import { type StoredValue, storedValue } from './storedValue';

export const POINTS_A_VERSE = 20;

/** The texts of a verse's points by their numbers, "1" to "20". A blank point isn't stored. */
export type PointsOfVerse = Readonly<Record<string, string>>;

/** By book, chapter and verse: "John:3:16". A verse without any has no key. */
export type VersePoints = Record<string, PointsOfVerse>;

const stored: StoredValue<VersePoints> = storedValue('qm_verse_points', {
  fallback: {},
  event: 'qm-verse-points-changed',
});

/** The same object until a point changes. */
export const getAllVersePoints = stored.get;
export const subscribeVersePoints = stored.subscribe;

/** Twenty texts, the blank ones included. */
export function getVersePoints(book: string, chapter: number, verse: number): string[] {
  const points = pointsIn(stored.get(), keyOf(book, chapter, verse));
  return Array.from({ length: POINTS_A_VERSE }, (_, at) => pointText(points, at + 1));
}

export function pointText(points: PointsOfVerse | undefined, number: number): string {
  const text: unknown = points?.[number];
  return typeof text === 'string' ? text : '';
}

export function countVersePoints(book: string, chapter: number, verse: number): number {
  return getVersePoints(book, chapter, verse).filter(Boolean).length;
}

/** False for a number that no point has. */
export function setVersePoint(
  book: string,
  chapter: number,
  verse: number,
  number: number,
  text: string,
): boolean {
  if (!Number.isInteger(number) || number < 1 || number > POINTS_A_VERSE) return false;
  const key = keyOf(book, chapter, verse);
  const trimmed = text.trim();
  stored.update((all) => {
    const { [number]: _, ...others } = pointsIn(all, key) ?? {};
    const points = trimmed ? { ...others, [number]: trimmed } : others;
    const { [key]: __, ...rest } = all;
    return Object.keys(points).length > 0 ? { ...all, [key]: points } : rest;
  });
  return true;
}

function pointsIn(all: VersePoints, key: string): PointsOfVerse | undefined {
  return Object.hasOwn(all, key) && isPlainObject(all[key]) ? all[key] : undefined;
}

function keyOf(book: string, chapter: number, verse: number): string {
  return `${book}:${chapter}:${verse}`;
}

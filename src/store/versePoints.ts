import { isPlainObject } from '@core/isPlainObject';
import { withEdit } from './edits';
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

/** `known` is the text that this one was made from. False for a number that no point has. */
export function setVersePoint(
  book: string,
  chapter: number,
  verse: number,
  number: number,
  text: string,
  known: string,
): boolean {
  if (!Number.isInteger(number) || number < 1 || number > POINTS_A_VERSE) return false;
  const key = keyOf(book, chapter, verse);
  const edit = { typed: { [number]: text.trim() }, read: { [number]: known.trim() } };
  stored.update((all) => {
    const { [key]: _, ...others } = all;
    const edited = withEdit(stored.key, pointsIn(all, key) ?? {}, edit);
    const points = Object.entries(edited).filter(([, text]) => text);
    return points.length > 0 ? { ...all, [key]: Object.fromEntries(points) } : others;
  });
  return true;
}

function pointsIn(all: VersePoints, key: string): PointsOfVerse | undefined {
  return Object.hasOwn(all, key) && isPlainObject(all[key]) ? all[key] : undefined;
}

function keyOf(book: string, chapter: number, verse: number): string {
  return `${book}:${chapter}:${verse}`;
}

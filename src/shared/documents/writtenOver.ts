/**
 * Next week's sermon is written over last week's, the next lesson over a saved class. The rule follows
 * a work from one change to the next, and tells when the user has made another one of it: what stood
 * there then stays in My Study, whole and under its own title.
 */

import { dateKey } from '@core/calendar';
import { linesOf, shareLost } from '@/store/textMerge';

/** A sermon, a class or a worksheet, as the rule reads it. */
export interface Work {
  title: string;
  /** The day that it is for, such as "2026-04-05". */
  date?: string;
  parts: string[];
}

export interface Past<T> {
  /** The work as it was before its title or a part of it was written over. */
  whole: T;
  /** When it was last written in. */
  at: string;
  /** Its day has passed: what is written over now is for another day. */
  isDone?: boolean;
  /** What it was made of, and what stands in My Study already. */
  origin?: T;
}

interface Followed<T> {
  past: Past<T>;
  /** What another work was made of. */
  left?: T;
}

const MOST = 0.5;
const HALF_DAY_MS = 12 * 3_600_000;

/** `read` finds the work in a record of the caller's own kind. */
export function followWork<T>(read: (record: T) => Work) {
  return (past: Past<T>, before: T, now: T): Followed<T> => {
    const at = new Date().toISOString();
    const leave = (left: T) => ({ left, past: { whole: before, at, origin: left } });
    const isOver = hasPassed(read(before), past.at);
    const isWhole = isWrittenOn(read(before), past, read);
    if (isOver && past.isDone && !isWhole) return leave(past.whole);

    const isSettled = isOver || isWhole;
    const whole = isSettled ? before : past.whole;
    const origin = isOver ? undefined : past.origin;
    const isDone = isOver || past.isDone;
    const others = [now, origin].flatMap((it) => (it ? read(it).parts : []));
    const { parts } = read(whole);
    const gone = partsLost(parts, others, MOST).length;
    const signs = [isDone, isRenamed(read(whole), read(now), isDone), gone > 0];
    const isAnother =
      signs.filter(Boolean).length > 1 ||
      (gone > 1 && partsLost([parts.join('\n')], others, MOST).length > 0);
    return isAnother ? leave(whole) : { past: { whole, at, isDone, origin } };
  };
}

/** Nothing in it was written over, and a new title is followed by more text. */
function isWrittenOn<T>(now: Work, { whole, isDone, origin }: Past<T>, read: (it: T) => Work) {
  const { parts, ...before } = read(whole);
  if (origin && partsLost(parts, read(origin).parts, 0).length === 0) return true;
  if (partsLost(parts, now.parts, isDone ? 0 : MOST).length > 0) return false;
  const added = now.parts.join('').length - parts.join('').length;
  return isRenamed({ parts, ...before }, now, isDone) ? added > 0 : added >= 0;
}

/** It has another title or date. */
function isRenamed(before: Work, now: Work, isDone = false): boolean {
  const isOther = (one = '', other = '') => !!one.trim() && one.trim() !== other.trim();
  const isNowDated = isDone && !before.date && !!now.date;
  return isNowDated || isOther(before.title, now.title) || isOther(before.date, now.date);
}

/**
 * Its date or else the next Sunday: an old date may just stand there still. What is written in the
 * afternoon is for another day.
 */
function hasPassed({ date = '' }: Work, writtenAt: string): boolean {
  const written = new Date(Date.parse(writtenAt) + HALF_DAY_MS);
  const from = dateKey(written);
  written.setDate(written.getDate() + ((7 - written.getDay()) % 7));
  const day = date >= from ? date : dateKey(written);
  return day < dateKey(new Date(Date.now() + HALF_DAY_MS));
}

/** The parts of which more than a share stands in none of the others. */
function partsLost(parts: string[], others: string[], share: number): string[] {
  const isLost = (part: string) => shareLost(linesOf(part), others.flatMap(linesOf)) > share;
  return parts.filter((part) => part && !others.includes(part) && isLost(part));
}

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
  /** When the work was last written in. */
  at: string;
  /** The work as it was before its title or a part of it was written over. */
  whole?: T;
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
const NEARLY_ALL = 0.9;
const HALF_DAY_MS = 12 * 3_600_000;

/** `read` finds the work in a record of the caller's own kind. */
export function followWork<T>(read: (record: T) => Work) {
  return (past: Past<T>, before: T, now: T): Followed<T> => {
    const isOver = hasPassed(read(before), past.at);
    const isDone = isOver || past.isDone;
    // Once its day has passed, a work is as it was left then.
    const whole = (isOver && !past.isDone ? null : past.whole) ?? before;
    const origin = isOver ? undefined : past.origin;
    const known = origin ? read(origin).parts : [];
    // Written over after its day, and left so until the next one.
    const isLeftSo = isOver && past.isDone && past.whole;
    const isLeft = isLeftSo || isMadeOf(read(whole), read(now), known, isDone);

    const at = new Date().toISOString();
    const next = isLeft ? { at, whole: before, origin: whole } : { at, whole, isDone, origin };
    return {
      past: isWrittenOn(next, now, read) ? { ...next, whole: undefined } : next,
      left: isLeft ? whole : undefined,
    };
  };
}

/** Two signs of three are enough: its day has passed, it has another title, a part of it is gone. */
function isMadeOf(before: Work, now: Work, known: string[], isDone = false): boolean {
  const others = [...now.parts, ...known];
  const gone = partsLost(before.parts, others, MOST).length;
  const signs = [isDone, isRenamed(before, now, isDone), gone > 0].filter(Boolean).length;
  const isMostGone = () => partsLost([before.parts.join('\n')], others, MOST).length > 0;
  return signs > 1 || (gone > 1 && isMostGone());
}

/** The work goes on: nothing in it was written over, or it has got another part since. */
function isWrittenOn<T>({ whole, origin, isDone }: Past<T>, now: T, read: (it: T) => Work) {
  if (!whole) return true;
  const [before, after] = [read(whole), read(now)];
  const earlier = origin && read(origin);
  if (earlier && partsLost(before.parts, earlier.parts, 0).length === 0) return true;
  // What it still had of the earlier one, such as its title, was not its own.
  const isParted =
    earlier && partsLost([earlier.parts.join('\n')], after.parts, NEARLY_ALL).length > 0;
  const known = earlier && (isParted || isRenamed(earlier, before)) ? earlier.parts : [];
  const lost = partsLost(before.parts, [...after.parts, ...known], isDone ? 0 : MOST).length;
  const own = ({ parts }: Work) => parts.filter((part) => !known.includes(part)).join('').length;
  const title = isParted && before.title === earlier.title ? '' : before.title;
  const date = isParted && before.date === earlier.date ? '' : before.date;
  const isRetitled = isRenamed({ ...before, title, date }, after, isDone);
  // A passage under a new title may be that of the next work.
  const isMore = own(after) > (isRetitled ? 1.05 : 0) * own(before);
  if (!isDone && lost < 2 && filled(after) > filled(before) && isMore) return true;
  // While it gets shorter, it may be taken out letter by letter.
  return lost === 0 && own(after) >= own(before) && !isRetitled;
}

const filled = ({ parts }: Work) => parts.filter((part) => part.trim()).length;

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

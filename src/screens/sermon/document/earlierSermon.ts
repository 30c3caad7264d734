import { dateKey } from '@core/calendar';
import { lostWords } from '@/store/conflicts';
import type { MyStudyItem } from '@/store/study/myStudy';
import { readSermon, type SermonDraft } from './sermon';

/** The sermon as it was when this writing began: it stays when another one is made of it. */
export interface EarlierSermon {
  sermon: SermonDraft;
  /** It was saved by hand, opened from My Study, or left for hours: it is no mere draft. */
  isDone: boolean;
}

/** After such a pause the user comes back to a sermon, and doesn't go on with a sentence. */
const PAUSE_MS = 2 * 3_600_000;

/** Follows what the document holds, until something of it is written over. */
export function sermonBefore(
  sermon: SermonDraft,
  document: MyStudyItem,
  before: EarlierSermon | undefined,
): EarlierSermon | undefined {
  const stored = readSermon(document.sermonData);
  const isLeft = Date.now() - Date.parse(document.updatedAt) > PAUSE_MS;
  if (isLeft) return { sermon: stored, isDone: true };
  // Another title is the first thing that one writes of the next sermon.
  if (before && isMoved(stored, before) && !isCut(stored, before.sermon)) return before;
  if (before?.isDone && before.sermon.sermonTitle)
    return isCut(before.sermon, stored) ? before : { sermon: stored, isDone: true };
  const latest = { sermon: stored, isDone: false };
  return isMoved(sermon, latest) ? latest : before;
}

const FEW = 0.1;
const MOST = 0.5;

/** Another title or date, with some of it gone; or most of it gone. Of a mere draft only both tell. */
export function isAnother(sermon: SermonDraft, { sermon: before, isDone }: EarlierSermon): boolean {
  const lost = lostShare(before, sermon);
  const isOther = isMoved(sermon, { sermon: before, isDone });
  if (!isDone) return isOther && lost > MOST;
  const { sermonDate: day } = before;
  // Not "0002-02-13", whose year is still being typed.
  const isPreached = /^[12]/.test(day) && day < dateKey(new Date());
  return isOther ? isPreached || lost > 0 : lost > (isPreached ? FEW : MOST);
}

/** It has another title or date. */
function isMoved(sermon: SermonDraft, { sermon: before, isDone }: EarlierSermon): boolean {
  const isOther = (name: 'sermonTitle' | 'sermonDate') =>
    !!before[name].trim() && sermon[name].trim() !== before[name].trim();
  const isNowDated = isDone && !before.sermonDate && !!sermon.sermonDate;
  return isNowDated || isOther('sermonTitle') || isOther('sermonDate');
}

/** What was written over `before` by the time that another sermon was made of it. */
export function draftSince(document: MyStudyItem, before: SermonDraft): EarlierSermon | undefined {
  const sermon = readSermon(document.sermonData);
  return isCut(sermon, before) ? { sermon, isDone: false } : undefined;
}

/** Some of its text doesn't stand in the other. */
const isCut = (sermon: SermonDraft, other: SermonDraft): boolean => lostShare(sermon, other) > 0;

function lostShare(sermon: SermonDraft, ...others: SermonDraft[]): number {
  const [text = '', ...known] = [sermon, ...others].map((it) =>
    JSON.stringify({ ...it, sermonTitle: '' }),
  );
  const length = (lines: string[]) => lines.join('').length;
  return length(lostWords(text, ...known)) / (length(lostWords(text)) || 1);
}

/** What the user has saved by hand stays too, but for small changes that he has made in it since. */
export const isKeptBeside = (
  kept: SermonDraft | undefined,
  ...others: SermonDraft[]
): kept is SermonDraft => !!kept && lostShare(kept, ...others) > FEW;

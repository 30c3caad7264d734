import { dateKey } from '@core/calendar';
import { wordsOf } from '@/store/conflicts';
import type { MyStudyItem } from '@/store/study/myStudy';
import { shareLost } from '@/store/textMerge';
import { readSermon, type SermonDraft } from './sermon';

/** The sermon as it was before its title or a part of it was written over. */
export interface EarlierSermon {
  sermon: SermonDraft;
  /** Its day has passed, or the user had left it for days: it is no draft any more. */
  isDone?: boolean;
  /** What it was made of, which stands in My Study: none of its words are lost. */
  origin?: SermonDraft;
}

const MOST = 0.5;
const HALF_DAY_MS = 12 * 3_600_000;

/** Follows what the document holds, and stands still as soon as something is written over. */
export function followSermon(document: MyStudyItem, earlier?: EarlierSermon): EarlierSermon {
  const sermon = readSermon(document.sermonData);
  if (!earlier) return { sermon, isDone: isPreachedSince(document.createdAt, sermon) };
  const isPreached = isPreachedSince(document.updatedAt, sermon);
  const isDone = isPreached || earlier.isDone;
  const { sermon: before, origin } = earlier;
  const others = origin && !earlier.isDone ? [sermon, origin] : [sermon];
  const isTitleAlone =
    !isPreached && isRenamed(sermon, earlier) && partsGone(sermon, before).length === 0;
  const isWrittenOver =
    partsGone(before, ...others).length > 0 || (!!earlier.isDone && lostShare(before, sermon) > 0);
  if (isTitleAlone || isWrittenOver) return { ...earlier, isDone };
  return { sermon, isDone, origin: isPreached ? undefined : origin };
}

/**
 * On its day, or the next Sunday: an old date may just stand there still. What is written in the
 * afternoon is for another day.
 */
function isPreachedSince(time: string, { sermonDate }: SermonDraft): boolean {
  const written = new Date(Date.parse(time) + HALF_DAY_MS);
  const [from = '', today = ''] = [written, new Date()].map(dateKey);
  written.setDate(written.getDate() + ((7 - written.getDay()) % 7));
  const day = sermonDate >= from ? sermonDate : `${dateKey(written)}`;
  return day < today;
}

/** Whether the user has made another sermon of it. One sentence in place of another is no sermon. */
export function isAnother(sermon: SermonDraft, earlier: EarlierSermon): boolean {
  const { sermon: before, isDone, origin } = earlier;
  const others = origin ? [sermon, origin] : [sermon];
  const gone = partsGone(before, ...others).length;
  if (origin && gone === 0) return false;
  const signs = [isDone, isRenamed(sermon, earlier), gone > 0];
  return signs.filter(Boolean).length > 1 || (gone > 1 && lostShare(before, ...others) > MOST);
}

/** What the document held when another sermon was made of `before`: more may have been written since. */
export function sermonSince(document: MyStudyItem, before: SermonDraft): EarlierSermon {
  const sermon = readSermon(document.sermonData);
  return { sermon, origin: before, isDone: partsGone(sermon, before).length > 0 };
}

/** It has another title or date. */
function isRenamed(sermon: SermonDraft, { sermon: before, isDone }: EarlierSermon): boolean {
  const isOther = (name: 'sermonTitle' | 'sermonDate') =>
    !!before[name].trim() && sermon[name].trim() !== before[name].trim();
  const isNowDated = !!isDone && !before.sermonDate && !!sermon.sermonDate;
  return isNowDated || isOther('sermonTitle') || isOther('sermonDate');
}

/** The passage, introduction, conclusion and points of which most stands nowhere else. */
function partsGone(before: SermonDraft, ...others: SermonDraft[]): string[] {
  const { textPassage, introduction, conclusion, mainPointDetails } = before;
  return [textPassage, introduction, conclusion, ...mainPointDetails].filter(
    (text) => lostShare({ text }, ...others) > MOST,
  );
}

/** How much of a text stands in none of these sermons. */
function lostShare(text: object, ...sermons: SermonDraft[]): number {
  const words = wordsOf(JSON.stringify({ ...text, sermonTitle: '' }));
  return shareLost(words, wordsOf(JSON.stringify(sermons)));
}

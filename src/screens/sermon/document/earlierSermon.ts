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

const LEFT_MS = 5 * 24 * 3_600_000;
const MOST = 0.5;

/** Follows what the document holds, and stands still as soon as something is written over. */
export function followSermon(document: MyStudyItem, earlier?: EarlierSermon): EarlierSermon {
  const sermon = readSermon(document.sermonData);
  const isLeft = Date.now() - Date.parse(document.updatedAt) > LEFT_MS;
  const isDone = isLeft || isPreached(document, sermon);
  if (!earlier || isLeft || (isDone && !earlier.isDone)) return { sermon, isDone };
  const { sermon: before, origin } = earlier;
  const isTitleAlone = isRenamed(sermon, earlier) && !isPartGone(sermon, before);
  const isWrittenOver = earlier.isDone ? lostShare(before, sermon) > 0 : isPartGone(before, sermon);
  const isInMyStudy = !!origin && !isPartGone(before, origin);
  return isTitleAlone || (isWrittenOver && !isInMyStudy) ? earlier : { ...earlier, sermon };
}

/** One that was begun after its day has not got its own yet. */
function isPreached({ createdAt }: MyStudyItem, { sermonDate }: SermonDraft): boolean {
  const [begun = '', today = ''] = [new Date(createdAt), new Date()].map(dateKey);
  return begun <= sermonDate && sermonDate < today;
}

/** Whether the user has made another sermon of it. One sentence in place of another is no sermon. */
export function isAnother(sermon: SermonDraft, earlier: EarlierSermon): boolean {
  const { sermon: before, isDone, origin = sermon } = earlier;
  const gone = partsGone(before, sermon, origin).length;
  const signs = [isDone, isRenamed(sermon, earlier), gone > 0];
  return signs.filter(Boolean).length > 1 || (gone > 1 && lostShare(before, sermon, origin) > MOST);
}

/** It has another title or date. */
function isRenamed(sermon: SermonDraft, { sermon: before, isDone }: EarlierSermon): boolean {
  const isOther = (name: 'sermonTitle' | 'sermonDate') =>
    !!before[name].trim() && sermon[name].trim() !== before[name].trim();
  const isNowDated = !!isDone && !before.sermonDate && !!sermon.sermonDate;
  return isNowDated || isOther('sermonTitle') || isOther('sermonDate');
}

const isPartGone = (before: SermonDraft, other: SermonDraft): boolean =>
  partsGone(before, other).length > 0;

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

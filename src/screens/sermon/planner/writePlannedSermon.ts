import { type PlanEntry, type SermonPlan, sermonPlan } from '@/store/sermonPlan';
import { getMyStudyItem } from '@/store/study/myStudy';
import { tryTo } from '@/utils/errorReports';
import { recentSermons, reopenSermon, saveSermon, startNewSermon } from '../document/savedSermons';
import { BLANK_SERMON, readSermon, type SermonDraft } from '../document/sermon';
import { changeSermon, sermonDocument } from '../document/sermonDocument';
import { withSermon } from './plan';
import { flushPlanTexts } from './planTexts';

/**
 * Begins the sermon of a planned day, or goes on with it. The one in progress is kept in My Study. False when
 * that failed, and the user would rather go on with it.
 */
export async function writePlannedSermon(date: string): Promise<boolean> {
  flushPlanTexts();
  const { entries } = sermonPlan.get();
  const { notes = '', sermonId = '' } = entries[date] ?? {};
  const planned = { ...headOf(entries[date]), sermonDate: date };
  const begun = getMyStudyItem(sermonId)?.sermonData ? sermonId : findBegun(planned, entries);
  const isOpen = await (begun
    ? reopenSermon(begun)
    : startNewSermon({ ...BLANK_SERMON, ...planned, ...readOutline(notes) }));
  if (!isOpen) return false;
  if (sermonDocument.get().sermon.sermonDate !== date) changeSermon({ sermonDate: date });
  const saved = tryTo('save the planned sermon', saveSermon);
  if (saved) sermonPlan.update((plan) => withSermon(plan, date, saved.id));
  return true;
}

type Head = Pick<SermonDraft, 'sermonTitle' | 'textPassage'>;

const headOf = ({ topic = '', text = '' }: PlanEntry = {}): Head => ({
  sermonTitle: topic.trim(),
  textPassage: text.trim(),
});

const isSame = (one: string, other: string) => one !== '' && one.trim() === other;

/**
 * The id of the sermon that was begun for a day whose plan doesn't name it, as those of earlier versions. It
 * may have been moved, or its title changed since.
 */
function findBegun(
  planned: Head & { sermonDate: string },
  entries: SermonPlan['entries'],
): string | undefined {
  const { sermonTitle, textPassage, sermonDate } = planned;
  const sermons = recentSermons().map(({ id, sermonData }) => ({ ...readSermon(sermonData), id }));
  const isAs = (head: Head) => (it: Head) =>
    it.sermonTitle.trim() === head.sermonTitle && it.textPassage.trim() === head.textPassage;
  const ofDay = sermons.filter((it) => it.sermonDate === sermonDate);
  const moved = sermons.filter(
    (it) =>
      it.sermonDate.slice(0, 4) === sermonDate.slice(0, 4) &&
      !isAs(headOf(entries[it.sermonDate]))(it),
  );
  const begun =
    ofDay.find(isAs(planned)) ??
    moved.find(isAs(planned)) ??
    ofDay.find(
      (it) => isSame(it.sermonTitle, sermonTitle) || isSame(it.textPassage, textPassage),
    ) ??
    // Only its series was planned.
    (sermonTitle || textPassage ? undefined : ofDay[0]);
  return begun?.id;
}

/** "1. Go", "II) Go" or "- Go" */
const POINT = /^\s*(?:(?:\d{1,2}|[ivx]{1,4})[.)]|[-–•*])\s+(\S.*)$/i;

/** The points of an outline, with what stands below each. What comes before them is the introduction. */
export function readOutline(notes: string): Partial<SermonDraft> {
  const introduction: string[] = [];
  const points: { title: string; lines: string[] }[] = [];
  for (const line of notes.split('\n')) {
    const title = POINT.exec(line)?.[1]?.trim();
    if (title) points.push({ title, lines: [] });
    else (points.at(-1)?.lines ?? introduction).push(line.trim());
  }
  const textOf = (lines: string[]) => lines.join('\n').trim();
  return {
    introduction: textOf(introduction),
    ...(points.length > 0 && {
      mainPoints: points.map(({ title }) => title),
      mainPointDetails: points.map(({ lines }) => textOf(lines)),
    }),
  };
}

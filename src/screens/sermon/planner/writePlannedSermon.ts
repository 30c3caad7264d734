import { nameSameVerse } from '@core/search/passages';
import { type SermonPlan, sermonPlan } from '@/store/sermonPlan';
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
  const { topic = '', text = '', notes = '' } = entries[date] ?? {};
  const planned = { sermonTitle: topic.trim(), textPassage: text.trim(), sermonDate: date };
  const begun = findBegun(planned, entries);
  const isOpen = await (begun
    ? reopenSermon(begun.id)
    : startNewSermon({ ...BLANK_SERMON, ...planned, ...readOutline(notes) }));
  if (!isOpen) return false;
  if (sermonDocument.get().sermon.sermonDate !== date) changeSermon({ sermonDate: date });
  const saved = tryTo('save the planned sermon', saveSermon);
  if (saved) sermonPlan.update((plan) => withSermon(plan, date, saved.id));
  return true;
}

type Planned = Pick<SermonDraft, 'sermonTitle' | 'textPassage' | 'sermonDate'>;

/**
 * The sermon that the plan names for the day, whatever became of its title and passage. Else one that was
 * begun for the day without the planner, or before the plan named them.
 */
function findBegun(planned: Planned, entries: SermonPlan['entries']) {
  const { sermonTitle, textPassage, sermonDate } = planned;
  const days = new Map(Object.entries(entries).map(([day, { sermonId }]) => [sermonId, day]));
  const topicOf = (day: string) => entries[day]?.topic?.trim();
  const sermons = recentSermons().map(({ id, sermonData }) => {
    const { sermonTitle: title, textPassage: passage, sermonDate: day } = readSermon(sermonData);
    const sermon = { id, title: title.trim(), passage, day };
    // Where the next one was written in its place, it is that of the other day.
    const isOnTopic = title && sermon.title === topicOf(day) && !entries[day]?.sermonId;
    return isOnTopic ? sermon : { ...sermon, day: days.get(id) ?? day };
  });
  const ownId = entries[sermonDate]?.sermonId;
  const ofDay = sermons
    .filter(({ day }) => day === sermonDate)
    .sort((a, b) => Number(b.id === ownId) - Number(a.id === ownId));
  const isTitled = ({ title }: { title: string }) => title !== '' && title === sermonTitle;
  // Of two days whose topics were typed anew, each may have that of the other.
  const hasOther = ({ title, day }: (typeof sermons)[0]) =>
    title !== topicOf(day) && sermons.some((it) => it.title !== '' && it.title === topicOf(day));
  const topics = Object.keys(entries).map(topicOf);
  const isAsPlanned = ({ title, passage }: (typeof sermons)[0]) =>
    (!title || !topics.includes(title)) &&
    // Only its series may be planned.
    ((!sermonTitle && !textPassage) || nameSameVerse(passage, textPassage));
  return (
    ofDay.find(isTitled) ??
    sermons.find((it) => isTitled(it) && hasOther(it)) ??
    ofDay.find((it) => it.id === ownId || isAsPlanned(it))
  );
}

/** "1. Go", "II) Go" or "- Go", with its indent and its mark. */
const POINT = /^(\s*)(?:(\d{1,2}[.)])|([ivx]{1,4}[.)])|[-–•*])\s+(\S.*)$/i;
const VERSE = /^\s*vv?\.\s*\d/i;

/**
 * The points of an outline, with what stands below each. What comes before them is the introduction, and
 * what is further in, or has another kind of number, belongs to the point above it.
 */
export function readOutline(notes: string): Partial<SermonDraft> {
  const introduction: string[] = [];
  const points: { title: string; lines: string[] }[] = [];
  let first = '';
  for (const line of notes.split('\n')) {
    const [, indent = '', number, roman, title = ''] =
      (!VERSE.test(line) && POINT.exec(line)) || [];
    const kind = indent.length + (number ? 'number' : roman ? 'roman' : 'dash');
    if (title) first ||= kind;
    if (title && kind === first) points.push({ title: title.trim(), lines: [] });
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

import { askToChoose } from '@/kit/askToConfirm';
import { sermonPlan, withSermon } from '@/store/sermonPlan';
import { getMyStudyItem } from '@/store/study/myStudy';
import { tryTo } from '@/utils/errorReports';
import {
  hasText,
  recentSermons,
  reopenSermon,
  saveSermon,
  saveUnlessDeleted,
  startNewSermon,
} from '../document/savedSermons';
import { BLANK_SERMON, readSermon, type SermonDraft } from '../document/sermon';
import { changeSermon, sermonDocument } from '../document/sermonDocument';
import { findBegun, type Planned } from './findBegun';
import { matchSermonsAndPlan, plannedFor, settlePlannedTitles } from './matchSermons';

/**
 * Begins the sermon of a planned day, or goes on with it. The one in progress is kept in My Study. False when
 * that failed, and the user would rather go on with it.
 */
export async function writePlannedSermon(date: string): Promise<boolean> {
  if (!(await settlePlannedTitles())) return false;
  matchSermonsAndPlan();
  const { entries } = sermonPlan.get();
  const planned = plannedFor(date, entries);
  const begun = findBegun(planned, entries);
  const isOpen = await (begun ? goOnWith(begun.id, date) : begin(planned));
  if (!isOpen) return false;
  const { sermon } = sermonDocument.get();
  if (sermon.sermonDate !== date) changeSermon({ sermonDate: date });
  if (!hasText(sermon)) changeSermon(readOutline(entries[date]?.notes ?? ''));
  const saved = tryTo('save the planned sermon', saveSermon);
  if (saved) sermonPlan.update((plan) => withSermon(plan, date, saved.id));
  matchSermonsAndPlan();
  return true;
}

async function goOnWith(begunId: string, date: string): Promise<boolean> {
  const id = await chooseForDay(begunId, date);
  return id !== undefined && reopenSermon(id);
}

async function begin(planned: Planned): Promise<boolean> {
  const text = await chooseText(planned);
  return text !== undefined && startNewSermon({ ...text, startedAt: undefined, ...planned });
}

/** The same sermon may be planned for two places, and be the one in progress. */
async function chooseText(planned: Planned): Promise<SermonDraft | undefined> {
  const { sermonTitle, textPassage } = planned;
  tryTo('save the sermon in progress', saveUnlessDeleted);
  const isSame = (it: SermonDraft) =>
    it.sermonTitle.trim() === sermonTitle && it.textPassage.trim() === textPassage;
  const drafts = recentSermons().map(({ sermonData }) => readSermon(sermonData));
  const written = drafts.find((it) => isSame(it) && hasText(it));
  if (!sermonTitle || !written) return BLANK_SERMON;
  const question = `You have written “${sermonTitle}” for another day. Do you begin with that text?`;
  const buttons = ['With that text', 'With an empty page', 'Cancel'];
  return [written, BLANK_SERMON][await askToChoose('Sermon Planner', question, buttons)];
}

/** Another one may have been typed over it for the same day, and only the preacher knows which will be heard. */
async function chooseForDay(begunId: string, date: string): Promise<string | undefined> {
  const begun = getMyStudyItem(begunId);
  const later = recentSermons().find(
    ({ writtenOver, sermonData }) =>
      writtenOver === begunId && readSermon(sermonData).sermonDate === date,
  );
  if (!begun || !later || later.updatedAt < begun.updatedAt) return begunId;
  const question = `Two sermons are for this day: “${begun.title}”, and “${later.title}”, which was written over it. Which one do you mean?`;
  const buttons = [later.title, begun.title, 'Cancel'];
  return [later.id, begunId][await askToChoose('Sermon Planner', question, buttons)];
}

/** "1. Go", "II) Go" or "- Go", with its indent and its mark. */
const POINT = /^(\s*)(?:(\d{1,2}[.)])|([ivx]{1,4}[.)])|[-–•*])\s+(\S.*)$/i;
const VERSE = /^\s*vv?\.\s*\d/i;

/**
 * The points of an outline, with what stands below each. What comes before them is the introduction, and
 * what is further in, or has another kind of number, belongs to the point above it.
 */
function readOutline(notes: string): Partial<SermonDraft> {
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

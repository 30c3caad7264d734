import { sermonPlan } from '@/store/sermonPlan';
import { recentSermons, reopenSermon, startNewSermon } from '../document/savedSermons';
import { BLANK_SERMON, readSermon, type SermonDraft } from '../document/sermon';
import { flushPlanTexts } from './planTexts';

/**
 * Begins the sermon of a planned day, or goes on with it. The one in progress is kept in My Study. False when
 * that failed, and the user would rather go on with it.
 */
export async function writePlannedSermon(date: string): Promise<boolean> {
  flushPlanTexts();
  const { topic = '', text = '', notes = '' } = sermonPlan.get().entries[date] ?? {};
  const planned = { sermonTitle: topic.trim(), textPassage: text.trim(), sermonDate: date };
  const begun = recentSermons().find(({ sermonData }) => {
    const { sermonTitle, textPassage, sermonDate } = readSermon(sermonData);
    // Its title or its passage may have been changed since.
    const isSame = [
      [sermonTitle, planned.sermonTitle],
      [textPassage, planned.textPassage],
    ].some(([now = '', then = '']) => then && now.trim() === then);
    return sermonDate === date && isSame;
  });
  if (!begun) return startNewSermon({ ...BLANK_SERMON, ...planned, ...readOutline(notes) });
  await reopenSermon(begun.id);
  return true;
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

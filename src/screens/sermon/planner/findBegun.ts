import { dateKey } from '@core/calendar';
import { nameSameVerse } from '@core/search/passages';
import type { SermonPlan } from '@/store/sermonPlan';
import { documentOf } from '../document/openDocument';
import { hasText, recentSermons } from '../document/savedSermons';
import { readSermon, type SermonDraft } from '../document/sermon';
import { sermonDocument } from '../document/sermonDocument';
import { TO_BE_BEGUN } from './plan';

export type Planned = Pick<SermonDraft, 'sermonTitle' | 'textPassage' | 'sermonDate'>;

interface Begun {
  id: string;
  title: string;
  passage: string;
  day: string;
  isWritten: boolean;
}

/**
 * The sermon that the plan names for the day, whatever became of its title and passage. Else one that was
 * begun for the day without the planner, or before the plan named them.
 */
export function findBegun(planned: Planned, entries: SermonPlan['entries']): Begun | undefined {
  const { sermonTitle, textPassage, sermonDate } = planned;
  const days = new Map(Object.entries(entries).map(([day, { sermonId }]) => [sermonId, day]));
  const topicOf = (day: string) => entries[day]?.topic?.trim();
  const sermons = recentSermons().map(({ id, sermonData }): Begun => {
    const draft = readSermon(sermonData);
    const { sermonTitle: title, textPassage: passage, sermonDate: day } = draft;
    const sermon = { id, title: title.trim(), passage, day, isWritten: hasText(draft) };
    // Where the next one was written in its place, it is that of the other day.
    const isOnTopic = title && sermon.title === topicOf(day) && !entries[day]?.sermonId;
    return isOnTopic ? sermon : { ...sermon, day: days.get(id) ?? day };
  });
  const ownId = entries[sermonDate]?.sermonId;
  const ofDay = sermons
    .filter(({ day }) => day === sermonDate)
    .sort((a, b) => Number(b.id === ownId) - Number(a.id === ownId));
  const isTitled = ({ title }: Begun) => title !== '' && title === sermonTitle;
  // Of two days whose topics were typed anew, each may have that of the other.
  const hasOther = ({ title, day }: Begun) =>
    title !== topicOf(day) && sermons.some((it) => it.title !== '' && it.title === topicOf(day));
  const isOnText = ({ passage }: Begun) =>
    !passage || !textPassage || nameSameVerse(passage, textPassage);
  const topics = Object.keys(entries).map(topicOf);
  const isAsPlanned = ({ title, passage }: Begun) =>
    ownId !== TO_BE_BEGUN &&
    (!title || !topics.includes(title)) &&
    // Only its series may be planned.
    ((!sermonTitle && !textPassage) || nameSameVerse(passage, textPassage));
  const writtenId = documentOf(sermonDocument.get().sermon)?.id;
  const today = dateKey(new Date());
  const hasPlan = (day: string) =>
    Boolean(topicOf(day) || entries[day]?.text || entries[day]?.series);
  // Over the sermon that is being written may still stand the day of the last one.
  const hasNoDay = ({ id, day }: Begun) =>
    day >= today ? !hasPlan(day) : !days.has(id) && (!day || id === writtenId);
  return (
    ofDay.find((it) => isTitled(it) && it.isWritten) ??
    ofDay.find(isTitled) ??
    sermons.find((it) => isTitled(it) && hasOther(it)) ??
    ofDay.find((it) => it.id === ownId || isAsPlanned(it)) ??
    sermons.find((it) => isTitled(it) && hasNoDay(it) && isOnText(it))
  );
}

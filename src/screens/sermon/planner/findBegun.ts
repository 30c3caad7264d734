import { dateKey } from '@core/calendar';
import { nameSameVerse } from '@core/search/passages';
import { type SermonPlan, TO_BE_BEGUN } from '@/store/sermonPlan';
import { documentOf } from '../document/openDocument';
import { hasText, recentSermons } from '../document/savedSermons';
import { readSermon, type SermonDraft } from '../document/sermon';
import { sermonDocument } from '../document/sermonDocument';

export type Planned = Pick<SermonDraft, 'sermonTitle' | 'textPassage' | 'sermonDate'>;

interface Begun {
  id: string;
  title: string;
  passage: string;
  day: string;
  isWritten: boolean;
}

type Entries = SermonPlan['entries'];

const topicOn = (day: string, entries: Entries) => entries[day]?.topic?.trim();

/** All sermons of My Study, each on the day that it has in the plan, or else on its own. */
function begunSermons(entries: Entries): Begun[] {
  const days = new Map(Object.entries(entries).map(([day, { sermonId }]) => [sermonId, day]));
  return recentSermons().map(({ id, sermonData }) => {
    const draft = readSermon(sermonData);
    const { sermonTitle, textPassage: passage, sermonDate: day } = draft;
    const title = sermonTitle.trim();
    // Where the next one was written in its place, it is that of the other day.
    const isOnTopic = title && title === topicOn(day, entries) && !entries[day]?.sermonId;
    const planned = isOnTopic ? day : (days.get(id) ?? day);
    return { id, title, passage, day: planned, isWritten: hasText(draft) };
  });
}

/**
 * The sermon that the plan names for the day, whatever became of its title and passage. Else one that was
 * begun for the day without the planner, or before the plan named them.
 */
export function findBegun(planned: Planned, entries: Entries): Begun | undefined {
  const { sermonTitle, textPassage, sermonDate } = planned;
  const sermons = begunSermons(entries);
  const topicOf = (day: string) => topicOn(day, entries);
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
  const isPlanned = (id: string) => Object.values(entries).some(({ sermonId }) => sermonId === id);
  const hasPlan = (day: string) =>
    Boolean(topicOf(day) || entries[day]?.text || entries[day]?.series);
  // Over the sermon that is being written may still stand the day of the last one.
  const hasNoDay = ({ id, day }: Begun) =>
    day >= today ? !hasPlan(day) : !isPlanned(id) && (!day || id === writtenId);
  return (
    ofDay.find((it) => isTitled(it) && it.isWritten) ??
    ofDay.find(isTitled) ??
    sermons.find((it) => isTitled(it) && hasOther(it)) ??
    ofDay.find((it) => it.id === ownId || isAsPlanned(it)) ??
    sermons.find((it) => isTitled(it) && hasNoDay(it) && isOnText(it))
  );
}

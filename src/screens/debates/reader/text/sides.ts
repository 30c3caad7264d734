import type { Debate, DebateParticipant } from '@contract/debates';
import { participantList } from '@core/debates/catalogText';

export type Side = 'home' | 'other';

/** What names the library's own church tradition in a participant's particulars. */
const HOME_WORDS = [
  'church of christ',
  'churches of christ',
  'gospel advocate',
  'non-instrumental',
  'restoration movement',
  'bethany college',
  'nashville bible school',
  'college of the bible',
];

/** The debater whose speeches take the colour of the home side: the first, unless a word tells. */
export function homeDebater({ participants }: Debate): string | undefined {
  const records = Array.isArray(participants)
    ? participants.filter((it) => typeof it === 'object')
    : [];
  return records.find(isOfHome)?.name ?? participantList(participants)[0];
}

function isOfHome({ affiliation, position, bio, name }: DebateParticipant): boolean {
  const particulars = `${affiliation || position || bio || ''} ${name}`.toLowerCase();
  return HOME_WORDS.some((words) => particulars.includes(words));
}

export function sideOf(speaker: string, home: string | undefined): Side | undefined {
  const surname = home?.split(' ').at(-1)?.toLowerCase();
  if (!speaker || !surname) return undefined;
  return speaker.toLowerCase().includes(surname) ? 'home' : 'other';
}

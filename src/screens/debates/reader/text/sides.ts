import type { Debate, DebateParticipant } from '@contract/debates';
import { participantList } from '@core/debates/catalogText';
import { isNamed, resolveSpeaker } from '@core/debates/speakers';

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

/**
 * The colour of a speaker: "home" for the first participant, or the one of the library's own
 * tradition, and for those whom the catalogue names with him. None for who takes no side.
 */
export function sideOf(speaker: string, debate: Debate): 'home' | 'other' | undefined {
  const home = homeDebater(debate);
  if (!home || !resolveSpeaker({ speaker }, debate)) return undefined;
  return isNamed(home, speaker) ? 'home' : 'other';
}

function homeDebater({ participants }: Debate): string | undefined {
  const records = Array.isArray(participants)
    ? participants.filter((it) => typeof it === 'object')
    : [];
  return records.find(isOfHome)?.name ?? participantList(participants)[0];
}

function isOfHome({ affiliation, position, bio, name }: DebateParticipant): boolean {
  const particulars = `${affiliation || position || bio || ''} ${name}`.toLowerCase();
  return HOME_WORDS.some((words) => particulars.includes(words));
}

import type { WordStatus } from '@core/morphology/statistics/status';
import { dataNames } from './dataNames';

/** Groups of several books, which a bare name would not tell. */
const FULL_NAMES: Record<string, string> = {
  'Luke-Acts': 'Luke (Luke-Acts)',
  John: 'John (his gospel and letters)',
};
const fullName = (writer: string) => FULL_NAMES[writer] ?? writer;

/** A word with so few uses is called rare. */
const RARE = 10;

/** How rare a word is and whose, but for the groups of which it is characteristic. */
export function statusLines(status: WordStatus, hebrew: boolean): string[] {
  const { name, hapax, only, distinctive } = status;
  const lines: string[] = [];
  if (name) lines.push('A name.');
  else if (hapax) lines.push(`Used once in the ${dataNames(hebrew).testament}: a hapax legomenon.`);
  if (only) lines.push(`Used only ${hebrew ? 'in' : 'by'} ${fullName(only)}.`);
  return lines.length + distinctive.length > 0 ? lines : [spread(status, hebrew)];
}

function spread({ count, usedBy, widespread }: WordStatus, hebrew: boolean): string {
  const { testament } = dataNames(hebrew);
  if (widespread && count > RARE) {
    const whose = hebrew ? 'part of the Old Testament’s' : 'writer’s';
    return `Neither rare nor any one ${whose} word: used across the ${testament}.`;
  }
  const users = new Intl.ListFormat('en').format(usedBy.map(({ writer }) => fullName(writer)));
  const times = `${count} times in the ${testament}, ${hebrew ? 'in' : 'by'} ${users}.`;
  return `${count > RARE ? 'Used' : 'Rare: used'} ${times}`;
}

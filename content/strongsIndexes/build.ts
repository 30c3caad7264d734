import type { StrongsIndex } from '@contract/searchIndexes';
import type { StepContext } from '../step';
import { greekIndex } from './greek';
import { hebrewIndex } from './hebrew';
import type { strongsIndexes } from './step';

export function build({ outputOf, output }: StepContext<typeof strongsIndexes>): void {
  const indexes: Record<string, StrongsIndex> = {
    greek: greekIndex(
      outputOf('originals/greek'),
      outputOf('editions'),
      outputOf('lexicons/greek'),
    ),
    hebrew: hebrewIndex(outputOf('originals/hebrew'), outputOf('lexicons/hebrew')),
  };
  for (const [language, index] of Object.entries(indexes)) {
    output.json(`/data/${language}-strongs-index.json`, index);
    const { totalStrongs, totalOccurrences } = index.meta;
    console.log(`Strong's index: ${totalStrongs} ${language} numbers, ${totalOccurrences} words`);
  }
}

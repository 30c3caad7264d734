/*
 * Turns the two Strong's dictionaries into one JSON file that leads from a number such as "G26" to
 * its pronunciation.
 */
import type { Pronunciations } from '@contract/lexicons';
import type { StepContext } from '../../step';
import { readStrongsGreek, readStrongsHebrew, type StrongsWord } from '../strongs';
import type { pronunciations } from './step';

export function build({ sources, output }: StepContext<typeof pronunciations>): void {
  const { strongsGreek, hebrewLexicon } = sources;
  // A source that is absent gives an empty table, and the file is still written.
  const found: Pronunciations = {
    greek: byNumber(strongsGreek ? readStrongsGreek(strongsGreek) : []),
    hebrew: byNumber(hebrewLexicon ? readStrongsHebrew(hebrewLexicon) : []),
  };
  output.json('/data/pronunciation.json', found);
}

function byNumber(words: StrongsWord[]): Record<string, string> {
  // A word with an empty pronunciation gets no key at all.
  const known = words.filter(({ pronunciation }) => pronunciation);
  return Object.fromEntries(known.map(({ strongs, pronunciation }) => [strongs, pronunciation]));
}

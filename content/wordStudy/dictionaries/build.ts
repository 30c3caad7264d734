/*
 * Builds three files from two sources: Greek entries, Hebrew entries and families of Hebrew roots.
 * The Hebrew dictionary has to be read first, because the Greek entries quote Hebrew words out of
 * it. The same Hebrew source also gives the outline that decides which words count as
 * denominative.
 */
import type { StrongsGreekFile, StrongsHebrewFile } from '@contract/wordStudy';
import { readBdb } from '../../lexicons/hebrew/bdb';
import { readStrongsHebrew } from '../../lexicons/strongs';
import { readStrongsFile } from '../../lexicons/strongsMisprints';
import type { StepContext } from '../../step';
import { readRoots } from './roots';
import type { dictionaries } from './step';
import { readGreekEntries } from './strongsGreek';

export function build({ sources, output }: StepContext<typeof dictionaries>): void {
  const { strongsGreek, hebrewLexicon } = sources;
  const hebrew = readStrongsHebrew(hebrewLexicon, (number) => number.slice(1));
  // The Greek entries look a word up as "H" and the number without leading zeros, so the keys must
  // have that form.
  const words = new Map(hebrew.map(({ strongs, word }) => [strongs, word]));

  const greekFile: StrongsGreekFile = {
    _source: 'Strong’s Greek dictionary (1890), public domain',
    entries: readGreekEntries(readStrongsFile(strongsGreek, 'strongsgreek.xml'), words),
  };
  // An empty etymology becomes undefined instead of an empty string.
  const hebrewFile: StrongsHebrewFile = {
    _source: 'Strong’s Hebrew dictionary (1890), public domain',
    lexicon: Object.fromEntries(
      hebrew.map(({ strongs, word, transliteration, etymology }) => [
        strongs,
        { word, xlit: transliteration, etymology: etymology || undefined },
      ]),
    ),
  };
  const outline = readBdb(hebrewLexicon);
  // An id that the outline lacks gives an empty part of speech, and so counts as not denominative.
  const roots = readRoots(hebrewLexicon.text('LexicalIndex.xml'), (id) =>
    /denom/.test(outline.get(id)?.part_of_speech ?? ''),
  );
  output.json('/data/wordstudy/strongs-greek.json', greekFile);
  output.json('/lexicon/strongs-hebrew.json', hebrewFile);
  output.json('/data/wordstudy/hebrew-roots.json', roots);
  console.log(
    `Strong’s dictionaries: ${Object.keys(greekFile.entries).length} Greek and ${hebrew.length} Hebrew words; ${Object.keys(roots.families).length} Hebrew roots`,
  );
}

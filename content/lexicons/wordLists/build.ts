/*
 * Builds six word lists, one for each language, from the step's dictionaries and texts, and writes
 * each to its own JSON file. The Latin, French and German lists are made first, because the
 * English one keeps only words that these lists have or that may be forms of a Latin word.
 */
import type { WordList } from '@contract/lexicons';
import type { StepContext } from '../../step';
import { englishWords } from './english';
import { frenchWords } from './french';
import { germanWords } from './german';
import { greekWords } from './greek';
import { hebrewWords } from './hebrew';
import { latinWords } from './latin';
import type { wordLists } from './step';

export function build({ sources, outputOf, output }: StepContext<typeof wordLists>): void {
  const { lsj, collatinus, taggedVulgate, frenchEnglish, germanEnglish } = sources;
  // Without its optional dictionary a list stays empty, but its file is still written.
  const inLatinLetters = {
    latin: collatinus ? latinWords(collatinus, taggedVulgate) : {},
    french: frenchEnglish ? frenchWords(frenchEnglish) : {},
    german: germanEnglish ? germanWords(germanEnglish) : {},
  };
  const lists: Record<string, WordList> = {
    greek: greekWords(outputOf('originals/greek'), outputOf('lexicons/greek'), lsj),
    hebrew: hebrewWords(outputOf('originals/hebrew'), outputOf('lexicons/hebrew')),
    ...inLatinLetters,
    english: englishWords(outputOf('bibles'), germanEnglish, inLatinLetters),
  };
  for (const [language, words] of Object.entries(lists)) {
    output.json(`/data/lexica/${language}.json`, words);
    console.log(`Word list: ${Object.keys(words).length} in ${language}`);
  }
}

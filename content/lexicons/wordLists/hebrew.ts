import type { HebrewMasterLexicon, WordList } from '@contract/lexicons';
import type { Folder } from '../../step';
import { readConcordance } from '../hebrew/concordance';

/** Of words that are written alike, the most frequent one counts. */
export function hebrewWords(originals: Folder, lexicon: Folder): WordList {
  const master: HebrewMasterLexicon = JSON.parse(
    lexicon.text('/lexicon/hebrew-lexicon-master.json'),
  );
  const entries = Object.values(master.lexicon).sort((a, b) => b.occurrences - a.occurrences);
  const concordance = readConcordance(originals);
  const words: WordList = {};
  for (const { hebrew, gloss } of entries) words[hebrew] ??= gloss;
  for (const { id, hebrew, gloss } of entries) {
    for (const { form } of concordance.get(id)?.occurrences ?? []) {
      words[form] ??= `${hebrew}: ${gloss}`;
    }
  }
  for (const { hebrew, gloss } of entries) {
    words[hebrew.replace(/\p{M}/gu, '')] ??= `${hebrew}: ${gloss}`;
  }
  return words;
}

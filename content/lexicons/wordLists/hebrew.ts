import type { HebrewMasterLexicon, WordList } from '@contract/lexicons';
import { Tally } from '../../originals/tally';
import type { Folder } from '../../step';
import { readConcordance } from '../hebrew/concordance';

/**
 * Of words that are written alike, the most frequent one counts. A headword gives way only to the
 * form of another word that is commoner than all of its own.
 */
export function hebrewWords(originals: Folder, lexicon: Folder): WordList {
  const master: HebrewMasterLexicon = JSON.parse(
    lexicon.text('/lexicon/hebrew-lexicon-master.json'),
  );
  const entries = Object.values(master.lexicon).sort((a, b) => b.occurrences - a.occurrences);
  const concordance = readConcordance(originals);
  const words: WordList = {};
  for (const { hebrew, gloss } of entries) words[hebrew] ??= gloss;
  const wordOf = new Tally();
  for (const [id, { occurrences }] of concordance) {
    // "In us" has no number, and no entry: what is written like it is "they built".
    if (id) for (const { form } of occurrences) wordOf.add(form, id);
  }
  const usesOf = new Map(entries.toReversed().map((entry) => [entry.hebrew, entry.occurrences]));
  for (const form of wordOf.keys()) {
    const [id = '', count = 0] = wordOf.ranked(form)[0] ?? [];
    const entry = master.lexicon[id];
    if (entry && entry.hebrew !== form && count > (usesOf.get(form) ?? 0))
      words[form] = `${entry.hebrew}: ${entry.gloss}`;
  }
  for (const { hebrew, gloss } of entries) {
    words[hebrew.replace(/\p{M}/gu, '')] ??= `${hebrew}: ${gloss}`;
  }
  return words;
}

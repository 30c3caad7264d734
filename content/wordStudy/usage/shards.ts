import { shardLetter } from '@core/books/lexiconText';
import { groupBy } from '@core/groupBy';
import type { Output } from '../../step';

/** A file for each first letter. */
export function writeShards<Entry>(
  output: Output,
  folder: string,
  entries: [lemma: string, entry: Entry][],
): void {
  for (const [letter, found] of groupBy(entries, ([lemma]) => shardLetter(lemma)))
    output.json(`/data/wordstudy/${folder}/${letter}.json`, Object.fromEntries(found));
}

/** A sentence or line as it is printed, with one word between ⟦ and ⟧. */
export function markedText(forms: string[], marked: number): string {
  return forms
    .map((form, index) => (index === marked ? `⟦${form}⟧` : form))
    .join(' ')
    .replace(/ (⟦?)-(?=\p{L})/gu, '$1')
    .replace(/ (?=[,.;·:!)\]])/g, '')
    .replace(/(?<=[([]) /g, '');
}

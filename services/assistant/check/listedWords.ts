/** "The fruit of the Spirit (Galatians 5:22–23):", and below it a word of the verse in each item. */
import { NOTES } from '@contract/assistantService';
import type { Citation } from '@core/bible/references/scriptureRef';
import { isItem } from './answerSentences';

/** "3. **Peace** – with everybody" */
const ITEM =
  /^(?<start>\s*(?:[-+•*]|\d+[.)])\s+[*_]*(?<word>\p{L}[\p{L}’'-]*)[*_]*)(?=\s*(?:$|[(:.,;–—]))/u;
const FEWEST_ITEMS = 4;
/** A list in words of its own has more that the verse hasn't. */
const MOST_OTHERS = 1 / 3;

/** Marks the words that the verse hasn't, in a list of its words. */
export function checkListed(
  text: string,
  refsIn: (text: string) => Citation[],
  standsIn: (ref: Citation, words: string) => boolean,
): string {
  const lines = text.split('\n');
  const items = lines.filter(isItem);
  const above = lines.slice(0, lines.findIndex(isItem));
  const refs = refsIn(above.findLast((line) => line.trim()) ?? '').filter(({ verse }) => verse);
  const wordOf = (line: string) => ITEM.exec(line)?.groups?.word ?? '';
  if (refs.length === 0 || items.length < FEWEST_ITEMS || !items.every(wordOf)) return text;
  const others = items.filter((line) => !refs.some((ref) => standsIn(ref, wordOf(line))));
  if (others.length > items.length * MOST_OTHERS) return text;
  return lines
    .map((line) => (others.includes(line) ? line.replace(ITEM, `$<start> ${NOTES.verse}`) : line))
    .join('\n');
}

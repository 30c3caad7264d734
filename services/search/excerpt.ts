import type { PassageRow } from './passages';
import { scorePassage, type WeighedWord } from './scorePassage';

const SENTENCE_END = /(?<=[.!?][”’"')\]]*) +(?=\S)/u;
const CLAUSE_END = /(?<=[;:][”’"')\]]*) +(?=\S)/u;

/** The sentences of a passage that say most of the question, as they stand, up to a length. */
export function excerptOf(
  passage: PassageRow,
  words: WeighedWord[],
  longest: number,
  end = SENTENCE_END,
): string {
  const sentences = passage.text.split(end);
  const scores = sentences.map((text) =>
    words.length > 0 ? scorePassage(words, { ...passage, text, sectionTitle: '' }) : 0,
  );
  let first = Math.max(0, scores.indexOf(Math.max(...scores)));
  let last = first;
  let length = sentences[first]?.length ?? 0;
  for (;;) {
    const [before, after] = [sentences[first - 1], sentences[last + 1]];
    if (after !== undefined && length + after.length < longest) last += 1;
    else if (before !== undefined && length + before.length < longest) first -= 1;
    else break;
    length = sentences.slice(first, last + 1).join(' ').length;
  }
  const text = sentences.slice(first, last + 1).join(' ');
  // Of a sentence that is too long by itself, the clauses that say most.
  if (text.length > longest && end === SENTENCE_END) {
    return excerptOf({ ...passage, text }, words, longest, CLAUSE_END);
  }
  return text.length <= longest ? text : `${text.slice(0, longest - 1).replace(/\s+\S*$/, '')}…`;
}

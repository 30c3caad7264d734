/**
 * What somebody says in a book without quotation marks: "He answered, I have near done." Whether he
 * speaks in the next sentence, too, can't be told.
 */
import { sentenceStarts } from './sentences';
import type { Span } from './spans';

const SAID =
  '(?:said|saying|answer(?:ed|ing)|repl(?:ied|ying)|cried(?: out)?|exclaim(?:ed|ing)|asked|added|continued)';
/** Not "I said", "some may say", "it is said", nor within another sentence, "when he said". */
const SOMEBODY =
  '(?<!\\b(?:I|[Ww]e|as|[Ii]f|have|[Ii]t|are|be|is|was|were|being|been|may|might|must|can|could|shall|will)(?: \\p{Ll}+)? )(?<!\\b(?:[Aa]s|because|if|when) (?:\\p{L}+ ){1,3})';
/** In "he answered, That he would" and "she said, He had left", the book itself tells it. */
const INDIRECT =
  '(?!(?:That|Whether|If|Who|Which|Mr|Dr|St)\\b|(?:He|She|They) (?:could|did|had|might|should|was|were|would)\\b)';
/** "She answered him calmly,", "He replied with great grief," */
const HEARER =
  '(?: (?:to|unto|with) [^,.;:]{1,40}| (?:h[ei]m?|she|her|them|they|me|us|thus))?(?: \\p{Ll}+ly)?';
const WROTE = '(?:pray(?:s|ed)|spoke|speaks|writes|wrote)(?: [^,.;:]{1,40})?';
/** Who "says, Peace" is mostly cited amid the author's own sentence. */
const SPEECH_BELOW = new RegExp(
  `${SOMEBODY}\\b(?:${SAID}${HEARER}[,:;]|(?:says|saith|answers|replies)${HEARER}:|${WROTE}:) ?(?=\\p{Lu})${INDIRECT}`,
  'u',
);
const SPEAKER = '(?:he|she|they|the \\p{L}+|(?:Mr?s?\\. |Dr\\. )?(?!I\\b)\\p{Lu}\\p{L}+)';
const WITHIN = (says: string) =>
  new RegExp(`^.{0,80}?[,;:!?—] ?\\(?${says} ${SPEAKER}\\)?[,;:!?—]`, 'su');
/** "Well, said Mr. Guthrie, a little sin may damn a soul." */
const SAID_WITHIN = WITHIN('(?:said|saith|quoth|replied|answered|continued|cried|added)');
/** "One time, says Mr. Livingston, I went to see him.", but not "Edicts, says Eusebius, were written." */
const SAYS_WITHIN = WITHIN('says');
const IN_PERSON = /\b(?:I|me|my|thee|thou|thy|we)\b(?!\.)/;
const MARKS = /[“”"]/;

export function unmarkedSpeech(text: string): Span[] {
  const starts = sentenceStarts(text);
  return starts.slice(0, -1).flatMap((start, at) => {
    const sentence = text.slice(start, starts[at + 1]).trimEnd();
    const from = startOfSpeech(sentence);
    return from === undefined ? [] : { index: start + from, length: sentence.length - from };
  });
}

function startOfSpeech(sentence: string): number | undefined {
  if (MARKS.test(sentence)) return undefined;
  const below = SPEECH_BELOW.exec(sentence);
  if (below) return below.index + below[0].length;
  const isSpeech =
    SAID_WITHIN.test(sentence) || (SAYS_WITHIN.test(sentence) && IN_PERSON.test(sentence));
  return isSpeech ? 0 : undefined;
}

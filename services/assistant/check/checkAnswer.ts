/**
 * Language models invent, so each paragraph of an answer is checked before it is shown. Nobody can tell by program
 * all that an answer has wrong, but what stands in print is known: the notes tell that, and leave the rest to the
 * reader. `checkParagraph` goes through what the answer quotes:
 *
 * 1. In quotation marks, or set apart as a whole (`quotationMarks`, `blockQuotations`). `surroundings` reads what
 *    the answer names for the words, and `lookUp` finds where they stand. The note after them has the place, who
 *    speaks there (`speakers`) or what the book says around them (`printedContext`), unless the answer tells it
 *    rightly. Words that are in no print stand in brackets in place of quotation marks, and lose the source's
 *    number. Terms, titles and what somebody says in a story need be in none, and stand in ‘single’ marks.
 * 2. Without quotation marks: in a list of a verse's words (`listedWords`), beside a verse or a name
 *    (`impliedQuotations`), or after "he said that". Printed words get their marks; what stands for a verse's and
 *    isn't gets a note with what the verse reads (`unquotedLookUp`).
 * 3. Unawares: the same for a verse's words in the answer's own sentences.
 */
import type { AssistantSource } from '@contract/assistantService';
import { createParagraphChecker } from './checkParagraph';
import { createAnswerCleaner } from './cleanAnswer';
import type { PrintedTexts } from './printedTexts';
import type { AddSource } from './sourceLookUp';

/** Where an answer breaks off: nobody can look it up. */
const HALF_WORD = /\s\S*[\p{L}\p{N}]$/u;
const PARAGRAPH_END = new RegExp(
  [
    // A blank line, but not one between the items of a list, or after what leads up to it
    String.raw`(?<=\n\s*\n)(?=\S)(?!(?:[-+•*]|\d+[.)])\s)`,
    // Any blank line after what is set as a quotation
    String.raw`(?<=(?:^|\n)[ \t]*>[^\n]*\n\s*\n)(?=\S)`,
    // The beginning of a quotation, which may stand right below its heading
    String.raw`(?<=(?:^|\n)(?![ \t]*>)[^\n]+\n)(?=[ \t]*>)`,
  ].join('|'),
);

/** An answer need not repeat whom, or what verse, the question names. */
export function createAnswerChecker(
  sources: readonly AssistantSource[],
  texts: PrintedTexts,
  question = '',
  addSource?: AddSource,
) {
  const cleaner = createAnswerCleaner(sources.length);
  const check = createParagraphChecker(sources, texts, question, addSource);
  let held = '';

  /** Each paragraph waits until the next one is whole. */
  function take(piece: string, isEnd = false): string {
    const text = held + piece;
    // Of a line that is still being written, nobody can tell whether it is an item of the list above.
    const whole = isEnd ? text.length : text.lastIndexOf('\n') + 1;
    const paragraphs = text.slice(0, whole).split(PARAGRAPH_END);
    const ready = isEnd ? paragraphs : paragraphs.slice(0, -2);
    held = paragraphs.slice(ready.length).join('') + text.slice(whole);
    return ready.map((paragraph, at) => check(paragraph, paragraphs[at + 1] ?? '')).join('');
  }

  return {
    add: (piece: string) => take(cleaner.add(piece)),
    end(isWhole = true) {
      held += cleaner.end();
      if (!isWhole) held = held.replace(HALF_WORD, '');
      return take('', true);
    },
  };
}

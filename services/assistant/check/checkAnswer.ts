/**
 * Language models invent, so each paragraph of an answer is checked before it is shown. `checkParagraph` goes
 * through what it quotes:
 *
 * 1. In quotation marks, or set apart as a whole (`quotationMarks`, `blockQuotations`). `surroundings` reads what
 *    the answer names for the words, `lookUp` finds where they stand in print, and `sayers` who says them there.
 *    A note after them has the place, unless the answer names it, and says what the answer has wrong. Words that
 *    are in no print stand in brackets in place of quotation marks, and lose the source's number. Terms, titles
 *    and what somebody says in a story need be in none, and stand in ‘single’ marks.
 * 2. Without quotation marks: in a list of a verse's words (`listedWords`), beside a verse or a name
 *    (`impliedQuotations`), or after "he said that". `unquotedLookUp` compares them with the verse, and where
 *    they are given as quoted and aren't, a note says so.
 * 3. Unawares: where the answer's own sentences nearly repeat a verse, a note says that these aren't its own words.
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

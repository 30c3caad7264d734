/**
 * Language models invent, and nobody can tell by program all that an answer has wrong. What stands in print is
 * known, though: the answer shows that beside the model's words, and leaves it to the reader to compare.
 *
 * 1. `checkParagraph` goes through what a paragraph quotes: in quotation marks, set apart as a whole, or without marks
 *    (`unmarked/`). `reading/` tells what the answer names for the words, and `lookUp` finds them: in that verse, in
 *    the cited source, anywhere in the Bible and in the library.
 * 2. Words in print stand in “double” marks, and behind them who says them and where, whatever the answer says:
 *    ‹Jesus, John 10:9 KJV›. What is given as somebody's and is nowhere says so. Terms, titles and what is said in
 *    a story stand in ‘single’ marks.
 * 3. There are more ways to set a saying than anybody can list. So whatever may be given as a man's words, and isn't in
 *    print, has a note that it is in no text here as his (`unmarked/unquotedMen`).
 * 4. `printBelow` sets the verses that the paragraph names, or retells from a passage, below it, and the print around
 *    its quotations: so whoever changes a verse or cuts a sentence off is seen to.
 */
import type { AssistantSource } from '@contract/assistantService';
import type { AddSource } from './books/sourceNames';
import { createParagraphChecker } from './checkParagraph';
import type { PrintedTexts } from './printedTexts';
import { createAnswerCleaner } from './reading/cleanAnswer';
import { awaitsKey, hasKey, withUsualGaps } from './reading/quizzes';

/** Where an answer breaks off: nobody can look it up. */
const HALF_WORD = /\s\S*[\p{L}\p{N}]$/u;
const PARAGRAPH_END = new RegExp(
  [
    // A blank line, but not one between the items of a list, or after what leads up to it
    String.raw`(?<=\n\s*\n)(?=\S)(?!(?:[-+•*]|\d+[.)])\s)`,
    // Any blank line after what is set as a quotation
    String.raw`(?<=(?:^|\n)[ \t]*>[^\n]*\n\s*\n)(?=\S)`,
    // A sentence right below a quotation that has ended
    String.raw`(?<=(?:^|\n)[ \t]*>[^\n]*[.!?]["”’)*_]*[ \t]*\n)(?=\p{Lu}\p{L}*[^\S\n]+\p{Ll}[^\n]*[.!?:])`,
    // The beginning of a quotation, which may stand right below its heading
    String.raw`(?<=(?:^|\n)(?![ \t]*>)[^\n]+\n)(?=[ \t]*>)`,
  ].join('|'),
  'u',
);

/** A worksheet is one paragraph with the key to its gaps. */
function joinSheets(paragraphs: string[]): string[] {
  const start = paragraphs.findIndex(awaitsKey);
  const end = paragraphs.findIndex((it, at) => at > start && hasKey(it));
  if (start < 0 || end < 0) return paragraphs;
  const sheet = paragraphs.slice(start, end + 1).join('');
  return joinSheets(paragraphs.toSpliced(start, end + 1 - start, sheet));
}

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
    const paragraphs = joinSheets(withUsualGaps(text.slice(0, whole)).split(PARAGRAPH_END));
    // Also the one before a sheet, which is checked with that.
    const sheet = paragraphs.findIndex(awaitsKey);
    const waiting = sheet < 0 ? 2 : Math.max(paragraphs.length - sheet + 1, 2);
    const ready = isEnd ? paragraphs : paragraphs.slice(0, -waiting);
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

/** A verse's words in an answer's own sentences: "Micah asks us to do justly", "God so loved the church (John 3:16)". */
import { hasNote, isFound, NOTES } from '@contract/assistantService';
import type { Citation } from '@core/bible/references/scriptureRef';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { isRow, mapSentences, SENTENCE_START } from './answerSentences';
import { withoutOthersReferences } from './hiddenReferences';
import { type createLookUp, FEWEST_OF_LIBRARY } from './lookUp';
import type { Stretch } from './nearlyQuoted';
import { IN_PARENTHESES, insertNote } from './sourceMarks';
import type { Surroundings } from './surroundings';
import type { createUnquotedLookUp } from './unquotedLookUp';
import { countWords, SOUNDS_OLD } from './verseLookUp';

interface Paragraph {
  text: string;
  /** What may name its verses: the paragraph itself, and what stands right above or below */
  near: string;
  /** What was looked up already */
  quotations: readonly string[];
  around(before: string, words: string, after: string): Surroundings;
}

export function createWovenVerses(
  lookUp: ReturnType<typeof createLookUp>,
  { showVerse }: ReturnType<typeof createUnquotedLookUp>,
  refsIn: (text: string) => Citation[],
) {
  const { verses, noteOn, tellReading } = lookUp;

  /** Sets quotation marks around what is a verse's, and a note behind what only nearly is. */
  return function checkVerseWords({ text, near, quotations, around }: Paragraph): string {
    const notOwn = new RegExp(`(${[...quotations.map(escapeRegExp), IN_PARENTHESES].join('|')})`);
    return mapSentences(text, (cell, line) => {
      if (!isRow(line)) return checkSentence(cell, near);
      // A note may have sentences of its own.
      if (hasNote(cell)) return cell;
      const beside = withoutOthersReferences(line);
      return cell
        .split(SENTENCE_START)
        .map((sentence) => checkSentence(sentence, beside))
        .join('');
    });

    function checkSentence(sentence: string, beside: string): string {
      const own = refsIn(sentence);
      // Whoever only tells a story beside its place gives nobody's words.
      const refs = own.length > 0 || !SOUNDS_OLD.test(sentence) ? own : refsIn(beside);
      const pieces = sentence.split(notOwn);
      return pieces
        .map((piece, i) => {
          const isLead = quotations.includes(pieces[i + 1] ?? '');
          const found =
            i % 2 === 0 && !isLead && verses.findNearlyQuoted(piece, refs, own.length > 0);
          if (!found) return piece;
          const words = piece.slice(found.from, found.to);
          if (found.isPrinted) {
            const isLed = own.length > 0 || /:\W*$/.test(piece.slice(0, found.from));
            const isQuoted =
              SOUNDS_OLD.test(words) || (isLed && countWords(words) >= FEWEST_OF_LIBRARY);
            return isQuoted ? markPrinted(piece, found, pieces.slice(i + 1).join('')) : piece;
          }
          const note = noteOnNearly(words, refs, refsIn(beside));
          return note ? insertNote(piece, found.end, note) : piece;
        })
        .join('');
    }

    function markPrinted(piece: string, { from, to }: Stretch, rest: string): string {
      const words = piece.slice(from, /[.!?]/.test(piece.charAt(to)) ? to + 1 : to);
      if (!verses.isVerse(words)) return piece;
      const [before, after] = [piece.slice(0, from), piece.slice(from + words.length)];
      const note = noteOn({ ...around(before, words, after + rest), numbers: [], words });
      const marked = note && !isFound(note) ? words : `“${words}”`;
      return note
        ? insertNote(before + marked + after, (before + marked).length, note)
        : before + marked + after;
    }

    /** They may be another verse's own words. In today's English they need be no quotation. */
    function noteOnNearly(words: string, refs: Citation[], refsNear: Citation[]) {
      const wrong = () => tellReading(NOTES.verse, { words, refs });
      if (verses.isTurned(words, refs)) return wrong();
      if (verses.isVerse(words))
        return noteOn({ ...around('', words, ''), refs, numbers: [], words });
      if (SOUNDS_OLD.test(words) && !verses.endsAs(words, refs))
        return refs.length > 0 ? wrong() : NOTES.bible;
      const named = [refs, refsNear].find((it) => verses.isLike(words, it));
      return named && showVerse(words, named);
    }
  };
}

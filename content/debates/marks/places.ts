/*
 * Turns a place, which holds only positions and a hash, back into words of a debate. The words are
 * cut out by wordsAt, and checkedWords throws unless their hash is the one kept in the place. The
 * tabs passed in must therefore be those in which the positions were counted.
 */
import type { DebateTab } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { asPrinted, sentencesAround } from '@core/printed';
import { hashWords } from '../../library/quotedWords';
import type { Place } from './marks';

/** The words at a place, as printed. */
export function wordsAt(tabs: readonly DebateTab[], place: Omit<Place, 'hash'>): Printed {
  const { tab, para, start, end, last } = place;
  // A tab or paragraph that does not exist reads as empty, so the cutting itself does not fail on
  // it.
  const textOf = (at: number) => tabs[tab]?.content[at]?.text ?? '';
  const words = [textOf(para).slice(start, end)];
  if (last) {
    // The paragraphs between are taken whole: with para 3 and last.para 6, these are 4 and 5.
    for (let at = para + 1; at < last.para; at++) words.push(textOf(at));
    words.push(textOf(last.para).slice(0, last.end));
  }
  return asPrinted(words.join('\n'));
}

/** The whole sentences in which the words at a place stand. */
export function sentencesAt(tabs: readonly DebateTab[], place: Place, mark: string): Printed {
  // Called only for its throw; the sentences are cut from the text afresh below.
  checkedWords(tabs, place, mark);
  const { tab, para, start, end, last } = place;
  const textOf = (at: number) => tabs[tab]?.content[at]?.text ?? asPrinted('');
  const first = textOf(para);
  if (!last) return sentencesAround(first, start, end);
  const words: string[] = [sentencesAround(first, start, first.length)];
  for (let at = para + 1; at < last.para; at++) words.push(textOf(at));
  words.push(sentencesAround(textOf(last.para), 0, last.end));
  return asPrinted(words.join('\n'));
}

/** Throws when the words have moved. `mark` names what stands there. */
export function checkedWords(tabs: readonly DebateTab[], place: Place, mark: string): Printed {
  const words = wordsAt(tabs, place);
  if (hashWords(words) !== place.hash) {
    const { tab, para, start } = place;
    throw new Error(
      `${mark} has lost its words, which began in tab ${tab}, paragraph ${para}, at ${start}`,
    );
  }
  return words;
}

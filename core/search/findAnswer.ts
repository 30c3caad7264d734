import { createNearness } from './nearness';
import type { SubjectIndex } from './subjectIndex';
import { synonymsOf } from './synonyms';
import { isEveryday, type Term } from './weighWords';
import { wordFamily } from './wordFamily';
import { versesWithFamily, type WordIndex } from './wordIndex';

interface Passage {
  verse: number;
  last: number;
  /** The line that speaks of it. */
  line: number;
}

/** The Bible writes "said" for them all. */
const SAY = wordFamily('say');
const SPEECH = new Set(['say', 'tell', 'speak', 'answer', 'ask'].map(wordFamily));

/**
 * Finds the verse of a passage that has most of what was asked beside the passage's name; among equals
 * the best known, and the first where the name says it all. No name tells what somebody said, so that
 * is looked for together with the speaker, who is asked for before it.
 */
export function answerFinder(
  terms: readonly Term[],
  text: WordIndex,
  { lines, fameOf }: SubjectIndex,
): (passage: Passage) => number {
  const asked = terms
    .filter((term) => SPEECH.has(term.family) || !isEveryday(term))
    .map((term) => (SPEECH.has(term.family) ? { ...term, family: SAY } : term))
    .map((term, at, all) => ({
      ...term,
      isOfSpeech: [term, all[at + 1]].some((each) => each?.family === SAY),
      verses: new Set(versesWithFamily(text, term.family)),
      lines: new Set(
        [term.family, ...synonymsOf(term.family)].flatMap((family) => [
          ...versesWithFamily(lines, family),
        ]),
      ),
    }));
  return ({ verse: first, last, line }) => {
    const sought = asked.filter((term) => term.isOfSpeech || !term.lines.has(line));
    if (sought.length === 0 || last === first) return first;
    const nearness = createNearness(text, sought);
    let best = { verse: first, score: 0 };
    for (let verse = first; verse <= last; verse++) {
      const has = sought.filter(({ verses }) => verses.has(verse)).length;
      const score = has > 0 ? has + nearness(verse) + fameOf(verse) : 0;
      if (score > best.score) best = { verse, score };
    }
    return best.verse;
  };
}

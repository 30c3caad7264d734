import type { SubjectIndex } from './subjectIndex';
import { synonymsOf } from './synonyms';
import { leastShare, type Term } from './weighWords';
import { versesWithFamily, type WordIndex } from './wordIndex';

interface Passage {
  verse: number;
  last: number;
  /** The line that speaks of it. */
  line: number;
  score: number;
}

/** What a word is worth where the line has only a synonym of it, or only the passage's text has it. */
const SYNONYM = 0.7;
const IN_TEXT = 0.45;
/** Further on in a long passage, a word of the question stands by chance. */
const VERSES_READ = 30;
/** "My husband drinks" asks for help, not for a story of a husband. */
const OWN_NEED = 1.2;
const OF_ONESELF = new Set(['i', 'my', 'me', 'we', 'our', 'us']);
/** A line that itself has less of the question is about something else. */
const LEAST_OF_LINE = 0.1;

/**
 * The passages of which books of subjects say what was asked. Who retells a story mixes the text's words
 * with his own, so they count beside the line's. What a line has beside the question makes it less of an
 * answer; what everybody calls so, more.
 */
export function rankPassages(
  { lines, placesOf, familiar, needs }: SubjectIndex,
  terms: readonly Term[],
  texts: readonly WordIndex[],
): Passage[] {
  const inLines = terms.map(({ family }) => sharesByLine(lines, family));
  const inTexts = terms.map(({ family }) => countUpTo(texts, family));
  const sum = (shareOf: (term: number) => number) =>
    terms.reduce((all, { weight }, at) => all + weight * shareOf(at), 0);
  const total = sum(() => 1);
  const ownNeed = terms.some(({ typed }) => OF_ONESELF.has(typed)) ? OWN_NEED : 1;
  const families = new Set(terms.map(({ family }) => lines.words.get(family)));

  const found: (Passage & { covered: number })[] = [];
  for (const [line, own] of coverOfLines(terms, inLines).entries()) {
    if (own < LEAST_OF_LINE * total) continue;
    const ofLine = (term: number) => inLines[term]?.[line] ?? 0;
    const written = lines.text.subarray(lines.textStarts[line], lines.textStarts[line + 1]);
    const others = written.filter((word) => !families.has(lines.families[word])).length;
    const isFamiliar = line < familiar;
    const rest = others * (isFamiliar ? 0.1 : 1.5);
    const places = placesOf(line);
    for (let at = 0; at < places.length; at += 2) {
      const [verse = 0, last = verse] = [places[at], places[at + 1]];
      const end = Math.min(last + 1, verse + VERSES_READ);
      const isInText = (term: number) =>
        (inTexts[term]?.[end] ?? 0) > (inTexts[term]?.[verse] ?? 0);
      const matched = sum((term) => Math.max(ofLine(term), isInText(term) ? IN_TEXT : 0));
      const covered = matched / total;
      const fit = covered ** 2 * (0.4 + (0.6 * matched) / (matched + rest));
      const order = isFamiliar ? 1.1 - 0.04 * at : 0.8;
      const score = fit * order * (line < needs ? ownNeed : 1);
      found.push({ verse, last, line, covered, score });
    }
  }
  return bestOfEach(found);
}

function bestOfEach(found: (Passage & { covered: number })[]): Passage[] {
  const least = leastShare(found.reduce((most, { covered }) => Math.max(most, covered), 0));
  const best = new Map<number, Passage>();
  for (const { covered, ...passage } of found)
    if (covered >= least && passage.score > (best.get(passage.verse)?.score ?? 0))
      best.set(passage.verse, passage);
  return [...best.values()];
}

function coverOfLines(terms: readonly Term[], inLines: Float32Array[]): Float32Array {
  const covered = new Float32Array(inLines[0]?.length ?? 0);
  for (const [at, shares] of inLines.entries()) {
    const weight = terms[at]?.weight ?? 0;
    for (let line = 0; line < covered.length; line++)
      covered[line] = (covered[line] ?? 0) + weight * (shares[line] ?? 0);
  }
  return covered;
}

/** By line, 1 where it has the word. */
function sharesByLine(lines: WordIndex, family: string): Float32Array {
  const shares = new Float32Array(lines.textStarts.length - 1);
  for (const other of synonymsOf(family))
    for (const line of versesWithFamily(lines, other)) shares[line] = SYNONYM;
  for (const line of versesWithFamily(lines, family)) shares[line] = 1;
  return shares;
}

/** By verse, how many verses before it have the word in any version. */
function countUpTo(texts: readonly WordIndex[], family: string): Uint16Array {
  const counts = new Uint16Array(texts[0]?.textStarts.length ?? 1);
  for (const text of texts)
    for (const verse of versesWithFamily(text, family)) counts[verse + 1] = 1;
  for (let verse = 1; verse < counts.length; verse++)
    counts[verse] = (counts[verse] ?? 0) + (counts[verse - 1] ?? 0);
  return counts;
}

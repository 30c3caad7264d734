/*
 * Turns three kinds of evidence, tags, alignments and statistical matches, into the same shape:
 * for each Strong's number, its renderings grouped by wording. Tagged phrases are gathered
 * directly, while the other two only work out which English words belong to each original word and
 * leave the counting to `ofUses`. That function also lists the words left without a rendering,
 * which the tagged kind does not.
 */
import type { TaggedItem, VersionRenderings } from '@contract/wordStudy';
import type { Testament } from '@core/bible/books';
import { addToGroup } from '@core/groupBy';
import { GRAMMAR_WORDS } from '../../originals/english/wordLinks';
import type { Folder } from '../../step';
import type { Corpus } from '../corpus';
import type { KjvPhrase } from '../kjvPhrases';
import type { Matches } from './matchWords';
import { createReadLinks, type EnglishVerse } from './versions';
import { groupByWording, isArticle, mainRun, wordingOf } from './wording';

type ByNumber = Map<string, VersionRenderings>;

/**
 * Without the words that the corpus does not have there, since the version follows another text, and
 * without those that mostly have no tag.
 */
export function taggedRenderings(
  phrases: KjvPhrase[],
  testament: Testament,
  corpus: Corpus,
  untagged: ReadonlySet<string>,
): ByNumber {
  const found = new Map<string, [string, TaggedItem][]>();
  for (const { at, words, english, strongs } of phrases) {
    if (at.book.testament !== testament) continue;
    // The small words around a Hebrew word render its prefixes and endings.
    const run = testament === 'NT' ? mainRun(words, english, isArticle) : mainRun(words, english);
    // A phrase with several numbers gives its whole wording to each of them.
    for (const number of strongs) {
      if (untagged.has(number)) continue;
      // One reference may stand for several verses of the corpus; the first that has the number is
      // taken.
      const verse = corpus
        .versesAt(at)
        .find((index) => corpus.wordsOf(index).some((word) => corpus.numberOf(word) === number));
      if (verse === undefined) continue;
      // The item holds the verse and the first and last English word of the run: a run of 3, 4 and
      // 5 in verse 70 gives [70, 3, 5].
      addToGroup(found, number, [wordingOf(words, run), [verse, run[0] ?? 0, run.at(-1) ?? 0]]);
    }
  }
  return new Map(
    [...found].map(([number, items]) => [number, { kind: 'tagged', r: groupByWording(items) }]),
  );
}

export function alignedRenderings(
  id: string,
  verses: EnglishVerse[],
  corpus: Corpus,
  alignments: Folder,
): ByNumber {
  const readLinks = createReadLinks(id, corpus, alignments);
  return ofUses('aligned', verses, corpus, (verse) => {
    const runs = new Map<number, number[]>();
    for (const [english, originals] of readLinks(verse)) {
      // Where a link joins a grammar word to others, only the others get the English. A link of
      // grammar words alone keeps them all, or they would seem unrendered.
      const telling = originals.filter((word) => !GRAMMAR_WORDS.includes(corpus.numberOf(word)));
      for (const word of telling.length > 0 ? telling : originals)
        runs.set(word, mainRun(verse.words, english));
    }
    return runs;
  });
}

/** Of a word with fewer uses a statistic only picks a neighbour: "forbearance" for ἱλαστήριον. */
const FEWEST_USES = 5;

export function matchedRenderings(
  verses: EnglishVerse[],
  matches: Matches,
  corpus: Corpus,
): ByNumber {
  // An English index of 0 is the first word of a verse, so a missing match is told by undefined
  // and not by falsiness.
  const found = ofUses('matched', verses, corpus, ({ originals }) => {
    const found = originals.flatMap((word): [number, number[]][] => {
      const english = matches.get(word);
      return english === undefined ? [] : [[word, [english]]];
    });
    return new Map(found);
  });
  // Uses are counted over all words of the verses, matched or not. A number with 4 uses is dropped
  // whole, its unmatched words included; one with 5 stays.
  const uses = new Map<string, number>();
  for (const number of verses.flatMap(({ originals }) => originals).map(corpus.numberOf))
    uses.set(number, (uses.get(number) ?? 0) + 1);
  return new Map([...found].filter(([number]) => (uses.get(number) ?? 0) >= FEWEST_USES));
}

/** `runsOf` gives the English words that render each word of a verse. */
function ofUses(
  kind: 'aligned' | 'matched',
  verses: EnglishVerse[],
  corpus: Corpus,
  runsOf: (verse: EnglishVerse) => Map<number, number[]>,
): ByNumber {
  const found = new Map<string, [string, number][]>();
  const unmatched = new Map<string, number[]>();
  const seen = new Set<number>();
  for (const verse of verses) {
    const runs = runsOf(verse);
    for (const word of verse.originals) {
      // Two English verses may share a Hebrew one.
      const run = runs.get(word);
      const number = corpus.numberOf(word);
      // A word counts once, in the first verse that holds it, and a word without a number not at
      // all.
      if (!number || seen.has(word)) continue;
      seen.add(word);
      if (run) addToGroup(found, number, [wordingOf(verse.words, run), word]);
      else addToGroup(unmatched, number, word);
    }
  }
  // Both maps give their keys, so a number that is never rendered still appears, with no wordings
  // and its words under `un`.
  const numbers = new Set([...found.keys(), ...unmatched.keys()]);
  return new Map(
    [...numbers].map((number) => [
      number,
      { kind, r: groupByWording(found.get(number) ?? []), un: unmatched.get(number) },
    ]),
  );
}

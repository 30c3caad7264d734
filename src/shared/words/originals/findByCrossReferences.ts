import type { CrossReferenceIndex, VerseKey } from '@contract/searchIndexes';
import { refToVerseKey } from '@core/bible/verseReferences';
import { parseVerseKey } from '@core/search/verseNumbers';
import { isStopWord, matcherFor } from './matchEnglish';
import { nameOf, type OriginalWordMatch, versesOf } from './matches';
import type { OriginalWord, WordTable } from './wordTable';

const OLD_TESTAMENT_BOOKS = 39;
const MOST_WORDS = 2;
/** Verbs that say nothing of the word they stand with: "to have foreknowledge". */
const LIGHT_VERBS = new Set(
  'have be become make give get go come take put let set say do'.split(' '),
);
const NOUN_ENDING = /(?:ledge|ness|ment|ions?|ings?|ed|es|s)$/;

/**
 * The Hebrew verbs that stand where the verses of the Greek words refer to. They answer a query for
 * which Hebrew has no word of its own: "foreknowledge" leads to "know".
 */
export function findByCrossReferences(
  { words, byToken }: WordTable,
  greek: OriginalWord[],
  keyToken: string,
  references: CrossReferenceIndex,
): OriginalWordMatch[] {
  const verbs = verbsOf(greek, keyToken);
  const sources = referredVerses(greek, references);
  const places = new Set(verbs.flatMap((verb) => byToken.get(verb) ?? []));
  return [...places]
    .sort((a, b) => a - b)
    .flatMap((place) => words[place] ?? [])
    .filter((word) => word.lang === 'hebrew' && !word.isName && isVerb(word, verbs))
    .map((word) => {
      const verses = versesOf(word).filter((ref) => sources.has(refToVerseKey(ref) ?? ''));
      const from = verses.flatMap((ref) => [...(sources.get(refToVerseKey(ref) ?? '') ?? [])]);
      const via = { kind: 'tsk' as const, verses, from: [...new Set(from)] };
      return { ...nameOf(word), lang: word.lang, score: 0, related: [], via };
    })
    .filter(({ via }) => via.verses.length > 0)
    .sort((a, b) => b.via.verses.length - a.via.verses.length)
    .slice(0, MOST_WORDS);
}

function verbsOf(words: OriginalWord[], keyToken: string): string[] {
  const matchKey = matcherFor(keyToken);
  const verbs = words
    .flatMap(({ renderings }) => renderings)
    .filter(({ lines, isTranslation }) => !isTranslation && matchKey(lines) > 0)
    .flatMap(({ lines }) => [...lines.matchAll(/\nto ([\p{L}'-]+)/gu)])
    .map(([, verb = '']) => verb)
    .filter((verb) => !isStopWord(verb) && !LIGHT_VERBS.has(verb));
  const stem = keyToken.replace(NOUN_ENDING, '');
  const known = /^fore(\w{3,})/.exec(stem)?.[1];
  return [...new Set(known ? [...verbs, known] : verbs)];
}

/** The verses of the Old Testament that those of the words refer to, with the ones that do. */
function referredVerses(words: OriginalWord[], references: CrossReferenceIndex) {
  const sources = new Map<VerseKey, Set<string>>();
  for (const ref of new Set(words.flatMap(versesOf)))
    for (const key of references[refToVerseKey(ref) ?? ''] ?? []) {
      if (parseVerseKey(key).bookId > OLD_TESTAMENT_BOOKS) continue;
      const from = sources.get(key) ?? new Set();
      sources.set(key, from.add(ref));
    }
  return sources;
}

function isVerb({ renderings }: OriginalWord, verbs: string[]): boolean {
  const forms = verbs.flatMap((verb) => [`\n${verb}\n`, `\nto ${verb}\n`, `\nto ${verb} `]);
  return renderings.some(({ lines }) => forms.some((form) => lines.includes(form)));
}

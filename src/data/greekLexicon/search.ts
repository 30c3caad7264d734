/*
 * Ranks the lexicon's entries against a typed query and groups them by initial letter or semantic
 * domain. Folded texts are derived from the loaded files once and reused until those files change.
 * A search folds the query the same way, gives each entry its best score, drops the zeros and
 * sorts; ties keep the order of `allGreekEntries`, because the sort is stable.
 */
import type { GreekLexiconEntry } from '@contract/lexicons';
import { isWrittenSo } from '@core/morphology/greekForms';
import { translitKey } from '@core/morphology/words/transliterations';
import { foldForSearch } from '@core/text/foldForSearch';
import { allGreekEntries } from './entries';
import { fromFiles } from './files';

export const GREEK_CAPITALS = [...'ΑΒΓΔΕΖΗΘΙΚΛΜΝΞΟΠΡΣΤΥΦΧΨΩ'];

/** The entries with their folded texts, made once for all searches. */
const searchable = fromFiles(() =>
  allGreekEntries().map((entry) => ({
    entry,
    lemma: foldForSearch(entry.lemma),
    translit: foldForSearch(entry.transliteration),
    translitKey: translitKey(entry.transliteration),
    strongs: foldForSearch(entry.strongs),
    gloss: foldForSearch(entry.glossShort),
    definition: foldForSearch(entry.definition),
    domain: foldForSearch(entry.semanticDomain ?? ''),
  })),
);

type Searchable = ReturnType<typeof searchable>[number];

/** How many of the commonest words belong to each domain. */
const domainCounts = fromFiles(({ rich }) => {
  const counts = new Map<string, number>();
  for (const { semanticDomain = '' } of Object.values(rich)) {
    const names = semanticDomain.split(' / ').map((name) => name.trim());
    // An entry without a domain splits into one empty name, which the filter drops.
    for (const name of names.filter(Boolean)) counts.set(name, (counts.get(name) ?? 0) + 1);
  }
  return Object.fromEntries([...counts].sort(([a], [b]) => (a < b ? -1 : 1)));
});

export const greekSemanticDomains = (): string[] => Object.keys(domainCounts());
export const greekDomainCounts = (): Record<string, number> => domainCounts();

/**
 * The best match first; equal ones in the order of the alphabet. `meant` are the Strong's numbers
 * of words that the text may also mean, the likeliest first.
 */
export function searchGreekLexicon(
  query?: string | null,
  meant: readonly string[] = [],
): GreekLexiconEntry[] {
  const text = foldForSearch(query ?? '');
  if (!text) return [];
  // "g0026" becomes "g26". The lookahead leaves at least one digit, so "g0" stays as it is.
  const strongs = text.replace(/^g0+(?=\d)/, 'g');
  const key = translitKey(text);
  const places = new Map(meant.map((number, place) => [number.toLowerCase(), place]));
  function score(entry: Searchable): number {
    const place = places.get(entry.strongs);
    // With two numbers meant, the scores are 79 and 78.5. The deduction stays below 1, so they all
    // rank under an exact gloss (80) and above the start of a lemma (70).
    const asMeant = place === undefined ? 0 : MEANT_SCORE - place / meant.length;
    // Without the check for an empty key, two texts that both give no key would count as alike.
    const asSpoken = key !== '' && entry.translitKey === key ? SPOKEN_SCORE : 0;
    // Folding has removed the accents from `text`, so the spelling is compared with the raw query.
    const isWhole = entry.lemma === text && isWrittenSo(entry.entry.lemma, query ?? '');
    return isWhole ? WHOLE_SCORE : Math.max(asMeant, asSpoken, scoreOf(entry, text, strongs));
  }
  return searchable()
    .map((entry) => ({ entry: entry.entry, score: score(entry) }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .map(({ entry }) => entry);
}

/** With its accents. */
const WHOLE_SCORE = 101;
const SPOKEN_SCORE = 85;
const MEANT_SCORE = 79;

/**
 * The tests run from the highest score down, so the first that holds is the entry's best. Keep
 * that order when adding one.
 */
function scoreOf(entry: Searchable, text: string, strongs: string): number {
  if (entry.lemma === text) return 100;
  if (entry.strongs === strongs) return 95;
  if (entry.translit === text) return 90;
  if (entry.gloss === text) return 80;
  if (entry.lemma.startsWith(text)) return 70;
  if (entry.translit.startsWith(text)) return 60;
  if (entry.lemma.includes(text)) return 50;
  if (entry.translit.includes(text)) return 40;
  if (entry.gloss.includes(text)) return 30;
  if (entry.strongs.includes(strongs)) return 25;
  if (entry.definition.includes(text)) return 20;
  return entry.domain.includes(text) ? 10 : 0;
}

/** "Α" finds the words in α, ἀ, ἁ, ά and Ἀ. */
export function greekEntriesByLetter(letter: string): GreekLexiconEntry[] {
  // Compares folded with folded; a letter that folds to nothing would match every entry.
  const initial = foldForSearch(letter);
  return searchable()
    .filter(({ lemma }) => lemma.startsWith(initial))
    .map(({ entry }) => entry);
}

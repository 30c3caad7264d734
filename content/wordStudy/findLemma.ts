import { plainLemma } from '@core/books/lexiconText';
import { groupBy } from '@core/groupBy';

interface FoundLemma {
  /** As the other text spells it. */
  lemma: string;
  /** "exact", or in what they differ. */
  match: string;
}

const OTHER_SPELLINGS: [pattern: RegExp, by: string, match: string][] = [
  [/γι(?=ν[οώ])/, 'γιγ', 'its classical spelling'],
  [/γί(?=νομαι)/, 'γίγ', 'its classical spelling'],
  [/σσ/, 'ττ', 'its Attic spelling'],
  [/ομαι$/, 'ω', 'its active form'],
  [/ω$/, 'ομαι', 'its middle form'],
];

/**
 * Finds the lemmas of the New Testament among those of another text, which may spell or accent them
 * otherwise. A word that the New Testament has by itself is never taken for another, nor a name for
 * the common word that is spelled alike: Philoxenos is not “hospitable”.
 */
export function createFindLemma(lemmas: Iterable<string>, newTestament: ReadonlySet<string>) {
  const known = new Set(lemmas);
  const byLetters = groupBy(known, lettersOf);
  return (lemma: string): FoundLemma | undefined => {
    if (known.has(lemma)) return { lemma, match: 'exact' };
    for (const [pattern, by, match] of OTHER_SPELLINGS) {
      const other = lemma.replace(pattern, by);
      if (other !== lemma && known.has(other) && !newTestament.has(other))
        return { lemma: other, match };
    }
    const [alike = '', ...others] = byLetters.get(lettersOf(lemma)) ?? [];
    if (!alike || others.length > 0 || newTestament.has(alike)) return undefined;
    return { lemma: alike, match: 'accented differently there' };
  };
}

/** Without accents. Only names begin with a capital. */
function lettersOf(lemma: string): string {
  const isName = /^\p{Lu}/u.test(lemma);
  return (isName ? 'name ' : '') + plainLemma(lemma);
}

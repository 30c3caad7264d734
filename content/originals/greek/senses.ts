import type { GreekLemmaSenses, GreekSense, GreekSenses } from '@contract/lexicons';
import { groupBy } from '@core/groupBy';
import { withFourDigits } from '@core/text/wordLanguage';
import type { Meaning } from './dictionary';
import type { PlacedWord } from './places';

/** A sense that stands in more verses than this is listed without them: nobody looks them up. */
const MOST_VERSES = 500;

/**
 * The senses of each Strong's number, or lemma without one, and on each word the one that it has in its verse. The trees
 * name it by the numbers of the dictionary.
 */
export function addSenses(words: PlacedWord[], dictionary: Meaning[], credit: string): GreekSenses {
  const numbered = dictionary.filter(({ number }) => number);
  const byStrongs = groupBy(
    numbered.flatMap((meaning) => meaning.strongs.map((strongs) => ({ strongs, meaning }))),
    ({ strongs }) => strongs,
  );
  const byLemma = groupBy(numbered, ({ lemma }) => lemma);
  const lemmas: Record<string, GreekLemmaSenses> = {};

  for (const [key, uses] of groupBy(words, ({ word }) => word.s || word.l)) {
    const { l: lemma = '', s: strongs = '' } = uses[0]?.word ?? {};
    const meanings =
      byStrongs.get(strongs)?.map(({ meaning }) => meaning) ?? byLemma.get(lemma) ?? [];
    if (meanings.length === 0) continue;
    const ids = new Set(meanings.map(({ number }) => number));
    for (const { word } of uses) {
      word.hasSenses = true;
      const sense = word.tree?.meanings.find((number) => ids.has(number));
      if (sense) word.sense = sense;
      word.g ||= meanings[0]?.glosses[0] ?? '';
    }
    const verses = groupBy(uses, ({ word }) => word.sense);
    const senses = withUniqueIds(meanings).map((sense) =>
      withVerses(
        sense,
        (verses.get(sense.id) ?? []).map(({ ref }) => ref),
      ),
    );
    const summary = meanings.flatMap(({ glosses }) => glosses[0] ?? []);
    lemmas[strongs ? withFourDigits(strongs) : key] = {
      lemma,
      glossSummary: [...new Set(summary)].slice(0, 5).join(', '),
      senseCount: senses.length,
      senses,
    };
  }
  return { lemmas, _attribution: credit };
}

/** An idiom may have the number of another sense of its word. */
function withUniqueIds(meanings: Meaning[]): GreekSense[] {
  const seen = new Map<string, number>();
  return meanings.map(({ number, glosses, definition, domain }) => {
    const count = (seen.get(number) ?? 0) + 1;
    seen.set(number, count);
    return {
      id: count === 1 ? number : `${number} (${count})`,
      label: glosses.join(', ') || domain,
      ...(definition && { definition }),
      lexicon: 'LN',
      domain: number,
      ...(domain && { domainName: domain }),
    };
  });
}

function withVerses(sense: GreekSense, refs: string[]): GreekSense {
  const verses = [...new Set(refs)].map((ref) => ({ ref }));
  return verses.length === 0 || verses.length > MOST_VERSES ? sense : { ...sense, verses };
}

import type { GuidedLemma } from '@contract/morphologySearch';
import { partOfSpeechOf } from '../corpus/choices';
import type { MorphCorpus } from '../corpus/indexCorpus';
import { indexOfName } from '../corpus/names';
import { listAt } from '../corpus/numberLists';
import { findOptionByNumber } from './findWords';
import type { WordOption } from './wordOptions';

type NamedWord = Pick<GuidedLemma, 'kind' | 'value'>;

/** The first word of the corpus that has this lemma or Strong's number; undefined without one. */
function firstUse(corpus: MorphCorpus, { kind, value }: NamedWord): number | undefined {
  const [name = ''] = [value].flat();
  const [names, places] =
    kind === 'strong' ? [corpus.strongs, corpus.byStrong] : [corpus.lemmas, corpus.byLemma];
  return listAt(places, indexOfName(names, name))[0];
}

export function firstPartOfSpeech(corpus: MorphCorpus, lemma: NamedWord): string | null {
  return partOfSpeechOf(corpus, firstUse(corpus, lemma) ?? -1) ?? null;
}

/** The word that a Strong's number stands for, even when the list of words doesn't have it. */
export function seedWordOption(
  corpus: MorphCorpus,
  number: string,
  options: readonly WordOption[],
): WordOption | GuidedLemma {
  const known = findOptionByNumber(options, number);
  if (known) return known;
  const word = corpus.hebrew ? undefined : firstUse(corpus, { kind: 'strong', value: number });
  const lemma = corpus.lemmas[corpus.lemmaOf[word ?? -1] ?? -1];
  const gloss = corpus.glosses?.[indexOfName(corpus.strongs, number)];
  return {
    kind: 'strong',
    value: number,
    label: `${lemma ? `${lemma} · ` : ''}${number}${gloss ? ` — ${gloss}` : ''}`,
    lemma: lemma ?? number + (gloss ? ` (${gloss})` : ''),
  };
}

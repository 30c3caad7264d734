import type { MorphCorpusId, MorphFeats, MorphField } from '@contract/morphology';
import type { GuidedLemma, GuidedSearch } from '@contract/morphologySearch';
import { changeWord, guidedWord, withoutFeature } from '@core/morphology/corpus/guidedSearch';
import { guidedFields } from '@core/morphology/corpus/plainTerms';
import { findOptionByNumber } from '@core/morphology/words/findWords';
import { seedWordOption } from '@core/morphology/words/seedWord';
import type { WordTables } from '../../picker/wordTables';

/** Another part of speech has other features, and so has another mood: those that end are dropped. */
export function setFeature(
  search: GuidedSearch,
  position: number,
  field: MorphField,
  value: string | null,
): GuidedSearch {
  const old = field === 'pos' ? {} : (search.words[position]?.feats ?? {});
  const feats = value ? { ...old, [field]: value } : withoutFeature(old, field);
  return changeWord(search, position, { feats: onlyOffered(search.lang, feats) });
}

function onlyOffered(lang: MorphCorpusId, feats: MorphFeats): MorphFeats {
  const offered = ['pos', ...guidedFields(lang, feats.pos, feats)];
  return Object.fromEntries(Object.entries(feats).filter(([field]) => offered.includes(field)));
}

/**
 * Gives words that came with only a name or a number all that the list of words knows of them. The
 * same search when there is nothing to add.
 */
export function completeSearch(search: GuidedSearch, { table, opts }: WordTables): GuidedSearch {
  const { seedStrong, ...rest } = search;
  if (seedStrong) {
    return { ...rest, words: [guidedWord({ lemma: seedWordOption(table, seedStrong, opts) })] };
  }
  const findWord = ({ kind, value }: GuidedLemma) =>
    kind === 'strong'
      ? findOptionByNumber(opts, String([value].flat()[0]))
      : opts.find((option) => option.kind === kind && option.value === value);
  const words = search.words.map((word) => {
    const { lemma } = word;
    if (!lemma || lemma.num) return word;
    const known = findWord(lemma);
    if (known) return { ...word, lemma: known };
    return lemma.label ? word : { ...word, lemma: { ...lemma, label: String(lemma.value) } };
  });
  return words.some((word, at) => word !== search.words[at]) ? { ...search, words } : search;
}

import type { MorphFeats } from '@contract/morphology';
import type { GuidedLemma, GuidedSearch } from '@contract/morphologySearch';
import { guidedWord, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { type Language, strongsKey } from '@core/text/wordLanguage';

export interface WordSearch {
  id: string;
  label: string;
  g: GuidedSearch;
}

/**
 * The searches that lie near for a word: its form with and without it, and all its forms. A Greek
 * word that Strong does not have is found by its lemma.
 */
export function wordSearches(
  lang: Language,
  strongs: string | null | undefined,
  lemma: string,
  feats: MorphFeats | null,
): WordSearch[] {
  const corpus = lang === 'hebrew' ? 'hebrew-ot' : 'greek-nt';
  const word: GuidedLemma = strongs
    ? { kind: 'strong', value: strongsKey(strongs) || strongs, lemma, label: lemma }
    : { kind: 'lemma', value: lemma, label: lemma };
  const everyForm: WordSearch = {
    id: 'every-form',
    label: `Every form of ${lemma}`,
    g: { ...newGuidedSearch('word', corpus), words: [guidedWord({ lemma: word })] },
  };
  if (!feats || Object.keys(feats).length < 2) return [everyForm];

  const inThisForm = { ...newGuidedSearch('word', corpus), narrow: true };
  return [
    {
      id: 'this-form',
      label: `${lemma} in this form`,
      g: { ...inThisForm, words: [guidedWord({ lemma: word, feats })] },
    },
    {
      id: 'all-in-form',
      label: 'All words in this form',
      g: { ...newGuidedSearch('form', corpus), words: [guidedWord({ feats })] },
    },
    everyForm,
  ];
}

/*
 * Shows the Hebrew lexicon card for a word and, below it, the verses where the word occurs. Those
 * are loaded by Strong's number, so a word that has only a lemma gets the card alone.
 */
import type { WordKey } from '@core/text/wordLanguage';
import { useMemo } from 'react';
import { ContentGate, LoadFailure } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import { HebrewEntryCard } from '@/shared/lexicon/HebrewEntryCard';
import { HEBREW_LEXICON, loadHebrewLexiconDetail } from '@/shared/lexicon/hebrewLexicon';
import { attempt } from '@/utils/attempt';
import { LexiconOccurrences } from './LexiconOccurrences';

export function HebrewWord({ word }: { word: WordKey }) {
  return (
    <ContentGate needs={HEBREW_LEXICON}>
      <HebrewEntryCard strongs={word.strongs} lemma={word.lemma} />
      {word.strongs && <Occurrences strongs={word.strongs} />}
    </ContentGate>
  );
}

function Occurrences({ strongs }: { strongs: string }) {
  // Kept until the number changes, as every render would otherwise call the loader again.
  const loading = useMemo(() => attempt(loadHebrewLexiconDetail(strongs)), [strongs]);
  const detail = useSettled(loading);
  if (detail?.error) return <LoadFailure>The verses of this word could not be loaded.</LoadFailure>;
  const refs = detail?.value?.conc?.occurrences?.map(({ ref }) => ref) ?? [];
  // Names each verse once, in the order of its first occurrence.
  return <LexiconOccurrences refs={[...new Set(refs)]} />;
}

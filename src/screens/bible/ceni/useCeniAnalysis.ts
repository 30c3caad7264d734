/*
 * Analyses a verse as it is shown, under its reference in the open chapter. The memo hangs on the
 * single fields, so a new verse object with the same ones is not analysed again.
 */
import { useMemo } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import { refLabel } from '@/scripture/verseRef';
import { useReader } from '../reader';
import { shownText } from '../verses/tokens';
import { analyzeCeni } from './analyzeCeni';

export function useCeniAnalysis({ num, text }: VerseText) {
  const { book, chapter } = useReader().reference;
  return useMemo(
    () => analyzeCeni(shownText(text), refLabel({ book, chapter, verse: num })),
    [book, chapter, num, text],
  );
}

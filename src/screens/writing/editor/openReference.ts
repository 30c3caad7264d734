import { readPassages } from '@core/search/passages';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { openBibleRefText } from '@/scripture/navigation';
import type { WritingRef } from '@/shared/documents/writing/references';

/** In Verse Study; the Bible shows the passage where that can't be opened. */
export function openReference({ book, chapter, verse }: WritingRef): void {
  const text = `${book} ${chapter}${verse ? `:${verse}` : ''}`;
  // "Obadiah 4" is a verse. A study that is open already would stay at its own without one.
  const [place] = readPassages(text) ?? [];
  if (place && canOpenScreen('VERSE STUDY')) openScreen('VERSE STUDY', { verse: 1, ...place });
  else openBibleRefText(text);
}

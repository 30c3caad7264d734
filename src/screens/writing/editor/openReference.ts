import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { openBibleRefText } from '@/scripture/navigation';
import type { WritingRef } from '@/shared/documents/writing/references';

/** In Verse Study; the Bible shows the passage where that can't be opened. */
export function openReference({ book, chapter, verse }: WritingRef): void {
  if (!canOpenScreen('VERSE STUDY')) {
    openBibleRefText(`${book} ${chapter}${verse ? `:${verse}` : ''}`);
    return;
  }
  const place = { book, chapter: Number(chapter) };
  openScreen('VERSE STUDY', verse ? { ...place, verse: Number(verse) } : place);
}

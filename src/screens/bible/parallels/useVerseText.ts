import type { NamedVerse } from '@contract/editions';
import { plainVerseText } from '@core/bible/verseMarkup';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { readChapter } from '../model/useChapter';
import { useReader } from '../reader';

/** A verse of any book in the shown version; empty until it can be had. */
export function useVerseText([book, chapter, verse]: NamedVerse): string {
  const { version } = useReader();
  const text = useSettled(
    useMemo(() => readChapter({ book, chapter }, version), [book, chapter, version]),
  );
  const marked = text?.verses.find(({ num }) => num === verse)?.text ?? '';
  return plainVerseText(marked);
}

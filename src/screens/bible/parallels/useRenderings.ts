/*
 * Tells which English phrases stand for which Greek words of a verse, by joining a chapter's
 * alignment with the text of the same version. The alignment holds positions in the verse's list
 * of words, and runs groups them so that neighbours become one phrase. compareGreek then looks for
 * these phrases in the verse as shown.
 */
import type { NamedVerse } from '@contract/editions';
import type { ChapterAlignment } from '@contract/interlinear';
import { plainVerseText } from '@core/bible/verseMarkup';
import { verseWords } from '@core/bible/words';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { findGreekBook } from '@/scripture/originalChapters';
import { fetchJsonOrNull } from '@/store/content';
import { readChapter } from '../model/useChapter';
import { useReader } from '../reader';
import type { Rendering } from './compareGreek';

/** How the words of a verse are rendered, in the KJV where the shown version is not linked. */
export function useRenderings([book, chapter, verse]: NamedVerse): Rendering[] | undefined {
  const linked = useReader().version === 'BSB' ? 'BSB' : 'KJV';
  return useSettled(
    useMemo(() => loadRenderings([book, chapter, verse], linked), [book, chapter, verse, linked]),
  );
}

async function loadRenderings(
  [book, chapter, verse]: NamedVerse,
  version: 'BSB' | 'KJV',
): Promise<Rendering[]> {
  const code = findGreekBook(book)?.abbrev;
  // Both must be of one version, because the positions fit only the text they were counted in.
  const [alignment, text] = await Promise.all([
    fetchJsonOrNull<ChapterAlignment>(`/data/align/${version}/${code}_${chapter}.json`),
    readChapter({ book, chapter }, version),
  ]);
  const words = verseWords(plainVerseText(text.verses.find(({ num }) => num === verse)?.text));
  // Without an alignment, or without this verse in it, the result is an empty list, and
  // compareGreek falls back on the glosses.
  return (alignment?.v[verse] ?? []).map(([english, greek]) => ({
    greek,
    phrases: runs(english).map(([first = 0, ...rest]) =>
      words.slice(first, first + rest.length + 1).join(' '),
    ),
  }));
}

/** Numbers that follow each other stay together. */
function runs(numbers: readonly number[]): number[][] {
  const found: number[][] = [];
  // [4, 1, 2] becomes [[1, 2], [4]]: one phrase of two words and one of a single word.
  for (const number of numbers.toSorted((a, b) => a - b)) {
    const last = found.at(-1);
    if (last?.at(-1) === number - 1) last.push(number);
    else found.push([number]);
  }
  return found;
}

import { glossWords } from '@core/bible/glossWords';
import { verseWords, wordKey } from '@core/bible/words';
import { useMemo } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import type { HighlightRecord } from '@/store/highlights';
import { inkKey, inkStore } from '@/store/ink';
import { useStored } from '@/store/storedValue';
import { versesOf } from '../marks/wordMarks';
import { POINTS_HEIGHT_PX } from '../points/VersePointsRows';
import { useReader } from '../reader';
import { useVerseParts } from './slots';
import { useStagedRendering } from './useStagedRendering';
import { VerseRow } from './VerseRow';

/** Gives each row its own share of the screen's state. */
export function Verses({ verses }: { verses: readonly VerseText[] }) {
  const { reference, version, layers, highlights, wordMarks, studiedWords, glosses, ceni } =
    useReader();
  const passage = `${reference.book}|${reference.chapter}`;
  const ink = useStored(inkStore)[inkKey(version, passage)] ?? {};
  const parts = useVerseParts();
  const highlightsOf = useMemo(() => byVerse(highlights), [highlights]);
  const glossedWords = useMemo(() => findGlossed(verses, glosses), [verses, glosses]);
  const { rows, spannedRows } = useStagedRendering(verses, {
    below: layers.points ? POINTS_HEIGHT_PX : 0,
  });
  // Marks are measured from word spans, so their verses can't wait for them.
  const marked = new Set([studiedWords?.verse, ...wordMarks.flatMap(versesOf)]);

  return verses.slice(0, rows).map((verse, order) => (
    <VerseRow
      key={verse.num}
      verse={verse}
      version={version.toLowerCase()}
      passage={passage}
      isSelected={verse.num === reference.verse}
      hasWordSpans={order < spannedRows || marked.has(verse.num) || glossedWords.has(verse.num)}
      parts={parts}
      highlights={layers.highlights ? highlightsOf.get(verse.num) : undefined}
      studied={verse.num === studiedWords?.verse ? studiedWords.words : undefined}
      glossed={glossedWords.get(verse.num)}
      // It is measured too, but may come a moment after the text.
      ink={order < spannedRows ? ink[verse.num] : undefined}
      tint={verse.num === ceni.badge?.verse ? ceni.badge : undefined}
    />
  ));
}

/** For each verse, the indexes of the words that may render one of the glosses. */
function findGlossed(
  verses: readonly VerseText[],
  glosses: readonly string[],
): Map<number, Set<number>> {
  const found = new Map<number, Set<number>>();
  const keys = glossWords(glosses);
  if (keys.size === 0) return found;
  for (const { num, text } of verses) {
    const words = verseWords(text).flatMap((word, index) => (keys.has(wordKey(word)) ? index : []));
    if (words.length > 0) found.set(num, new Set(words));
  }
  return found;
}

function byVerse(records: readonly HighlightRecord[]): Map<number, HighlightRecord[]> {
  const verses = new Map<number, HighlightRecord[]>();
  for (const record of records) {
    const { verseNum } = record.anchor;
    verses.set(verseNum, [...(verses.get(verseNum) ?? []), record]);
  }
  return verses;
}

import { useMemo } from 'react';
import type { VerseText } from '@/scripture/bibleService';
import type { HighlightRecord } from '@/store/highlights';
import { versesOf } from '../marks/wordMarks';
import { useReader } from '../reader';
import { useVerseParts } from './slots';
import { useStagedRendering } from './useStagedRendering';
import { VerseRow } from './VerseRow';

/** Gives each row its own share of the screen's state. */
export function Verses({ verses }: { verses: readonly VerseText[] }) {
  const { reference, version, layers, highlights, wordMarks, studiedWords } = useReader();
  const parts = useVerseParts();
  const highlightsOf = useMemo(() => byVerse(highlights), [highlights]);
  const { rows, spannedRows } = useStagedRendering(verses);
  // Marks are measured from word spans, so their verses can't wait for them.
  const marked = new Set([studiedWords?.verse, ...wordMarks.flatMap(versesOf)]);

  return verses
    .slice(0, rows)
    .map((verse, order) => (
      <VerseRow
        key={verse.num}
        verse={verse}
        version={version.toLowerCase()}
        passage={`${reference.book}|${reference.chapter}`}
        isSelected={verse.num === reference.verse}
        hasWordSpans={order < spannedRows || marked.has(verse.num)}
        parts={parts}
        highlights={layers.highlights ? highlightsOf.get(verse.num) : undefined}
        studied={verse.num === studiedWords?.verse ? studiedWords.words : undefined}
      />
    ));
}

function byVerse(records: readonly HighlightRecord[]): Map<number, HighlightRecord[]> {
  const verses = new Map<number, HighlightRecord[]>();
  for (const record of records) {
    const { verseNum } = record.anchor;
    verses.set(verseNum, [...(verses.get(verseNum) ?? []), record]);
  }
  return verses;
}

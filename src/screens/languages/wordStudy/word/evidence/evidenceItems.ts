import { bothNumbers, hebrewToEnglishRef } from '@core/bible/versification';
import { splitTokens, stripTags, wordIndexes } from '@core/bible/words';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { bookName, type OccurrenceRef } from '@core/morphology/statistics/occurrences';
import { findVerseText } from '@/scripture/bibleService';
import { parseVerseLabel } from '@/scripture/verseRef';

/** What one row of a verse list shows: a use of the word, or a verse of the corpus. */
export type EvidenceItem =
  | OccurrenceRef
  | {
      v: number;
      /** The words to highlight; the studied word without them. */
      hl?: readonly number[];
      /** The first and the last English word to highlight. */
      en?: readonly [first: number, last: number];
    };

export interface EvidenceTarget {
  v: number;
  hl: readonly number[];
  also: readonly number[];
  en?: readonly [first: number, last: number];
}

export function evidenceTarget({ verseOf }: MorphCorpus, item: EvidenceItem): EvidenceTarget {
  if (typeof item === 'number') return { v: verseOf[item] ?? -1, hl: [item], also: [] };
  if ('w' in item) return { v: verseOf[item.w] ?? -1, hl: [item.w], also: item.also };
  return { v: item.v, hl: item.hl ?? [], also: [], en: item.en };
}

/** Where a verse of a corpus stands in the English Bible. */
export function englishRef(corpus: MorphCorpus, index: number) {
  const [book = -1, chapter = 0, verse = 0] = corpus.verses[index] ?? [];
  const name = bookName(corpus, book);
  return corpus.hebrew ? hebrewToEnglishRef(name, chapter, verse) : { book: name, chapter, verse };
}

/** The label of a verse of the corpus as it stands beside English text. */
export function shownReference(reference: string, hebrew: boolean): string {
  const place = hebrew && parseVerseLabel(reference);
  if (!place) return reference;
  return bothNumbers(hebrewToEnglishRef(place.book, place.chapter, place.verse));
}

export interface TextRun {
  text: string;
  isMarked: boolean;
}

/** The KJV of a verse, cut where its highlight begins and ends. Null when it is not at hand. */
export function kjvRuns(
  { book, chapter, verse }: { book: string; chapter: number; verse: number | null },
  en?: readonly [first: number, last: number],
): TextRun[] | null {
  const text = findVerseText(book, chapter, verse ?? 1);
  if (!text) return null;
  const tokens = splitTokens(cleanKjvText(text));
  const indexes = wordIndexes(tokens);
  const [first, last] = en ?? [Number.POSITIVE_INFINITY, -1];
  return joinRuns(
    tokens.map((token, at) => {
      const index = indexes[at] ?? -1;
      return { text: token, isMarked: index >= first && index <= last };
    }),
  );
}

/**
 * Braces stand around words that the translators supplied, which stay. A group with a colon is one
 * of their notes.
 */
export function cleanKjvText(text: string): string {
  return stripTags(text)
    .replace(/\{[^{}]*:[^{}]*\}/g, ' ')
    .replace(/[{}]/g, '')
    .replace(/[«»\s]+/g, ' ')
    .trim();
}

function joinRuns(pieces: TextRun[]): TextRun[] {
  const runs: TextRun[] = [];
  for (const { text, isMarked } of pieces) {
    const last = runs.at(-1);
    if (last?.isMarked === isMarked) last.text += text;
    else runs.push({ text, isMarked });
  }
  return runs;
}

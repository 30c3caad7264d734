import { books } from '@core/bible/books';
import { isEnglishWord, OTHER_NUMBER } from '@core/bible/references/englishWords';
import { cutAtSpans, overlapsAny, type Span, spanOf } from '@core/text/spans';
import { bcv_parser } from 'bible-passage-reference-parser/esm/bcv_parser.js';
import * as english from 'bible-passage-reference-parser/esm/lang/en.js';
import { tryTo } from '@/utils/errorReports';

export interface DetectedRef extends Span {
  /** As it was written. */
  text: string;
  osis: string;
}

export interface RefGroup {
  key: string;
  label: string;
  count: number;
}

/** Hides what must not be read as a reference, and keeps every position. */
export type Mask = (text: string) => string;

const BOOK_NAMES = new Map(books.map(({ abbrev, name }) => [abbrev, name]));
/** One reference may run over a line's end, but its link must not swallow a paragraph's. */
const PARAGRAPH = /(?:[^\n]+|\n(?=\S))+/g;

let parser: bcv_parser | undefined;

/** In text order; none when the parser fails. */
export function findOsisRefs(text: string): DetectedRef[] {
  const found = tryTo('find the references', () =>
    [...text.matchAll(PARAGRAPH)].flatMap((paragraph) => {
      parser ??= new bcv_parser(english);
      parser.parse(withoutWords(paragraph[0]));
      return parser.osis_and_indices().map(({ osis, indices: [start = 0, end = 0] }) => ({
        index: paragraph.index + start,
        length: end - start,
        text: paragraph[0].slice(start, end),
        osis,
      }));
    }),
  );
  return found ?? [];
}

const NUMBER = String.raw`\b(?:[123]|i{1,3}|first|1st|second|2nd|third|3rd)\.?\s`;
const NAMED_NUMBER = new RegExp(
  String.raw`(?<!song of )(?<=(${NUMBER})?)\b([a-z]+)(?=\.?(,?)\s+(?:(${OTHER_NUMBER})|\d+(\s*[:.]\s*\d)?))`,
  'gi',
);
/** Without the number of a book they are people. */
const PEOPLE = /^(?:samuel|kings|timothy|peter)$/i;

/** The parser takes "is 12" for a chapter of Isaiah, and the age of "Daniel, 12" for one too. */
const withoutWords: Mask = (text) =>
  text.replace(NAMED_NUMBER, (name, number, _, comma, other, verse) => {
    const isCount = other || (!verse && (comma || (!number && PEOPLE.test(name))));
    return isCount || isEnglishWord(name, !!verse) ? '_'.repeat(name.length) : name;
  });

/** "John.3.16-John.3.18" reads "John 3:16-18". */
export function osisLabel(osis: string): string | null {
  return (
    osis
      .split(',')
      .flatMap((range) => rangeLabel(range) ?? [])
      .join('; ') || null
  );
}

function rangeLabel(range: string): string | null {
  const [[id = '', chapter, verse] = [], [endId, endChapter, endVerse] = []] = range
    .split('-')
    .map((end) => end.split('.'));
  const book = BOOK_NAMES.get(id);
  if (!book || !chapter) return book ?? null;
  const start = verse ? `${book} ${chapter}:${verse}` : `${book} ${chapter}`;
  if (endId !== id || !endChapter) return start;
  if (!endVerse) return verse ? start : `${start}-${endChapter}`;
  if (!verse) return `${start}:1-${endChapter}:${endVerse}`;
  return endChapter === chapter ? `${start}-${endVerse}` : `${start}-${endChapter}:${endVerse}`;
}

/** References that are written alike, in the order of their first. */
export function groupRefs(text: string, mask?: Mask): RefGroup[] {
  const groups = new Map<string, RefGroup>();
  for (const { key, label } of labelledRefs(text, mask))
    groups.set(key, { key, label, count: (groups.get(key)?.count ?? 0) + 1 });
  return [...groups.values()];
}

export function linkDetectedRefs(text: string, unlinked: readonly string[], mask?: Mask): string {
  const trimmed = text.trim();
  const links = [...trimmed.matchAll(/\[\[.*?\]\]/gs)].map(spanOf);
  const refs = labelledRefs(trimmed, mask).filter(
    (ref) => !unlinked.includes(ref.key) && !overlapsAny(ref, links),
  );
  return cutAtSpans(trimmed, refs)
    .map((piece) => (typeof piece === 'string' ? piece : `[[${piece.label}]]`))
    .join('');
}

function labelledRefs(text: string, mask?: Mask) {
  return findOsisRefs(mask ? mask(text) : text).flatMap((ref) => {
    const label = osisLabel(ref.osis);
    return label ? { ...ref, label, key: `${ref.osis}|${ref.text}` } : [];
  });
}

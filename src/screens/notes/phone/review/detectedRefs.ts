/*
 * Finds Bible references in free text and turns them into OSIS strings, labels, groups and
 * wiki-style links. Text is cut into paragraphs, each is searched for spoken and written forms,
 * and the finds are moved back to positions in the whole text. Grouping and linking both go
 * through the same labelling step, so they agree on keys and both leave out references without a
 * label.
 */
import { books, findBook } from '@core/bible/books';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import type { VerseRef } from '@core/bible/references/scriptureRef';
import { findSaidPassages } from '@core/search/passages';
import { cutAtSpans, inTextOrder, overlapsAny, type Span, spanOf } from '@core/text/spans';
import { verseExists } from '@/scripture/verseCounts';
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

/** In text order; none when the reading fails. */
export function findOsisRefs(text: string): DetectedRef[] {
  // Each paragraph is searched alone, so the finds are relative to it and need its start added.
  const found = tryTo('find the references', () =>
    [...text.matchAll(PARAGRAPH)].flatMap(({ 0: paragraph, index: start }) =>
      placesIn(paragraph).map(({ index, length, refs }) => ({
        index: start + index,
        length,
        text: paragraph.slice(index, index + length),
        osis: refs.map(osisOf).join(','),
      })),
    ),
  );
  return found ?? [];
}

/** As in every link, and as they are spoken: "the 23rd Psalm". */
function placesIn(text: string): (Span & { refs: VerseRef[] })[] {
  // Spoken finds win: a written one that overlaps them is dropped, so no stretch of text is
  // reported by both.
  const said = findSaidPassages(text).map(({ passages, ...span }) => ({ ...span, refs: passages }));
  const written = findScriptureRefs(text, { verseExists })
    .filter((ref) => !overlapsAny(ref, said))
    .map((ref) => ({ index: ref.index, length: ref.length, refs: [ref] }));
  return inTextOrder([...written, ...said]);
}

function osisOf({ commaVerse, ...ref }: VerseRef): string {
  const { book, chapter, verse, rangeEnd, laterEnd } = ref;
  const id = findBook(book)?.abbrev ?? book;
  const start = verse ? `${id}.${chapter}.${verse}` : `${id}.${chapter}`;
  // The recursive call has no commaVerse, so it ends after one step. Any range end belongs to the
  // second part: verse 16, comma verse 18 and range end 20 in John 3 give
  // "John.3.16,John.3.18-John.3.20".
  if (commaVerse) return `${start},${osisOf({ ...ref, verse: commaVerse })}`;
  // A laterEnd such as "4:2" carries its own chapter and goes before rangeEnd, which is a verse in
  // the starting chapter.
  const end = laterEnd?.replace(':', '.') ?? (rangeEnd && `${chapter}.${rangeEnd}`);
  return end ? `${start}-${id}.${end}` : start;
}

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
  // Without a dash there is no endId, so the comparison with id below fails and the start alone is
  // returned.
  const [[id = '', chapter, verse] = [], [endId, endChapter, endVerse] = []] = range
    .split('-')
    .map((end) => end.split('.'));
  const book = BOOK_NAMES.get(id);
  if (!book || !chapter) return book ?? null;
  const start = verse ? `${book} ${chapter}:${verse}` : `${book} ${chapter}`;
  if (endId !== id || !endChapter) return start;
  if (!endVerse) return verse ? start : `${start}-${endChapter}`;
  // A range from a whole chapter to a verse begins at verse 1: "John.3-John.4.2" reads "John
  // 3:1-4:2".
  if (!verse) return `${start}:1-${endChapter}:${endVerse}`;
  return endChapter === chapter ? `${start}-${endVerse}` : `${start}-${endChapter}:${endVerse}`;
}

/** References that are written alike, in the order of their first. */
export function groupRefs(text: string, mask?: Mask): RefGroup[] {
  // Setting a key again keeps its first place in the Map, which gives the order. The key includes
  // the wording, so "Jn 3:16" and "John 3:16" are two groups with one label.
  const groups = new Map<string, RefGroup>();
  for (const { key, label } of labelledRefs(text, mask))
    groups.set(key, { key, label, count: (groups.get(key)?.count ?? 0) + 1 });
  return [...groups.values()];
}

export function linkDetectedRefs(text: string, unlinked: readonly string[], mask?: Mask): string {
  // Trimming comes first because the links, the references and the cutting must share one set of
  // positions.
  const trimmed = text.trim();
  // The s flag lets a link run over a line's end, and the lazy match stops at the first closing
  // brackets.
  const links = [...trimmed.matchAll(/\[\[.*?\]\]/gs)].map(spanOf);
  const refs = labelledRefs(trimmed, mask).filter(
    (ref) => !unlinked.includes(ref.key) && !overlapsAny(ref, links),
  );
  return cutAtSpans(trimmed, refs)
    .map((piece) => (typeof piece === 'string' ? piece : `[[${piece.label}]]`))
    .join('');
}

function labelledRefs(text: string, mask?: Mask) {
  // Positions found in the masked text are used on the unmasked one, so a mask must not change the
  // length.
  return findOsisRefs(mask ? mask(text) : text).flatMap((ref) => {
    const label = osisLabel(ref.osis);
    return label ? { ...ref, label, key: `${ref.osis}|${ref.text}` } : [];
  });
}

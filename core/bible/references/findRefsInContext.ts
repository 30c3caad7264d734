import { overlapsAny } from '../../text/spans';
import { continuationRefs } from './continuation';
import { findScriptureRefs } from './findScriptureRefs';
import { CHAPTER, candidateOf, VERSE } from './forms';
import type { Candidate, FindOptions, RejectedSpan, ScriptureRef } from './scriptureRef';
import { validateScriptureRef } from './validate';

const BARE = String.raw`(?<![A-Za-z\d])${CHAPTER}:\s*${VERSE}`;
const CHAPTER_WORD = String.raw`\bCh\.\s+(?<roman>[ivxlcdm]+)\.`;
const RANGE_END = String.raw`(?<rangeEnd>\d{1,3})`;

/** References that name no book. Where two forms overlap, the earlier one here holds. */
const BOOKLESS_FORMS = [
  String.raw`${BARE}\s*[-–]\s*\d{1,3}:\s*${RANGE_END}(?!\d)`,
  String.raw`${BARE}(?:[-–]${RANGE_END})?(?!\d)`,
  String.raw`${CHAPTER_WORD}\s*${VERSE}(?:[-–]${RANGE_END})?(?!\d)`,
].map((source) => new RegExp(source, 'gi'));

const FIRST_CHAPTER_WORD = new RegExp(CHAPTER_WORD, 'i');
const BOOK_IN_PROSE =
  /\b(?:Matthew|Mark|Luke|John|Acts|Romans|Galatians|Ephesians|Philippians|Colossians|Hebrews|James|Revelation|Jude|Titus|Philemon)\b/g;

/**
 * The references of a text that discusses one book, where "3:16" alone is one too. Without a given
 * book, the text itself says which it is. They come in no order.
 */
export function findRefsInContext(
  text: string,
  discussed: string | null | undefined,
  { verseExists }: FindOptions,
): ScriptureRef[] {
  const rejected: RejectedSpan[] = [];
  const named = findScriptureRefs(text, { verseExists, rejected });
  const book = discussed || bookBeforeChapterWord(text) || named[0]?.book;
  if (!book) return named;

  const candidates: Candidate[] = [...named];
  for (const form of BOOKLESS_FORMS.flatMap((pattern) => [...text.matchAll(pattern)])) {
    const candidate = candidateOf(form, book);
    if (!overlapsAny(candidate, candidates) && !overlapsAny(candidate, rejected))
      candidates.push(candidate);
  }
  const heads = candidates.flatMap(
    (candidate) => validateScriptureRef(candidate, verseExists) ?? [],
  );
  const refs = [...heads];
  for (const head of heads) {
    const list = continuationRefs(text, head, { verseExists }).refs;
    refs.push(...list.filter((ref) => !overlapsAny(ref, refs)));
  }
  return refs;
}

function bookBeforeChapterWord(text: string): string | undefined {
  const place = text.search(FIRST_CHAPTER_WORD);
  return place < 0 ? undefined : text.slice(0, place).match(BOOK_IN_PROSE)?.at(-1);
}

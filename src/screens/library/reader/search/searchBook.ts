import { createTermFinder } from '@core/books/searchPatterns';
import { PAGE_MARKER } from '@core/books/text/patterns';
import type { ReaderParagraph, ReaderSection, ReaderSectionIndex } from '@core/books/types';
import type { Steps } from '@core/steps';

export interface BookSearchResult {
  sectionIdx: ReaderSectionIndex;
  /** Counts the matches in the section from 0. */
  occurrence: number;
  /** Null when only the section's title matches. */
  paraIdx: number | null;
  occurrenceInParagraph: number;
  title: string;
  snippet: string;
}

export const SHORTEST_SEARCH = 3;
const MOST_RESULTS = 800;
const PARAGRAPHS_A_STEP = 50;

const plainTexts = new WeakMap<ReaderParagraph, string>();

/** As it reads on the page: a search for "ref" must not find the markup. */
export function searchableText(paragraph: ReaderParagraph): string {
  const text =
    plainTexts.get(paragraph) ??
    paragraph.text.replace(/<\/?[a-z][^>]*>|\*\*/gi, '').replace(PAGE_MARKER, '');
  plainTexts.set(paragraph, text);
  return text;
}

export function* searchBook(
  sections: readonly ReaderSection[],
  typed: string,
  limit = MOST_RESULTS,
): Steps<BookSearchResult[]> {
  const results: BookSearchResult[] = [];
  if (typed.length < SHORTEST_SEARCH || !typed.trim()) return results;
  const find = createTermFinder(typed.trim());

  for (const [sectionIdx, section] of sections.entries()) {
    const title = section.title || `Section ${sectionIdx + 1}`;
    const first = results.length;
    const add = (paraIdx: number | null, occurrenceInParagraph: number, snippet: string) => {
      const occurrence = results.length - first;
      results.push({ sectionIdx, occurrence, paraIdx, occurrenceInParagraph, title, snippet });
    };
    for (const [paraIdx, paragraph] of section.paragraphs.entries()) {
      if (paraIdx % PARAGRAPHS_A_STEP === 0) yield;
      const text = paragraph.ui ? '' : searchableText(paragraph);
      for (const [i, { index }] of find(text).entries()) {
        add(paraIdx, i, `…${text.slice(Math.max(index - 40, 0), index + 60)}…`);
        if (results.length === limit) return results;
      }
    }
    if (results.length === first && find(section.title).length > 0) add(null, 0, title);
    if (results.length === limit) break;
  }
  return results;
}

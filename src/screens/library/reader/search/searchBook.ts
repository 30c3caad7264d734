import { noteInSentence, plainParagraphText } from '@core/books/paragraphText';
import { createTermFinder } from '@core/books/searchPatterns';
import type { ReaderParagraph, ReaderSection, ReaderSectionIndex } from '@core/books/types';
import type { Steps } from '@core/steps';

export interface BookSearchResult {
  sectionIdx: ReaderSectionIndex;
  /** Counts the matches in the section from 0. */
  occurrence: number;
  /** Null when only the section's title matches. */
  paraIdx: number | null;
  /** First those in its text, then those in its footnotes. */
  occurrenceInParagraph: number;
  title: string;
  snippet: string;
}

export const SHORTEST_SEARCH = 3;
const PARAGRAPHS_A_STEP = 50;
/** The letters that a result shows on each side of where the match begins. */
const SNIPPET_ROOM = 60;

const plainTexts = new WeakMap<ReaderParagraph, string[]>();

/** As they read on the page: the paragraph's text, and each of its footnotes. */
export function searchableTexts(paragraph: ReaderParagraph): string[] {
  const known = plainTexts.get(paragraph);
  if (known) return known;
  const texts = [paragraph, ...(paragraph.notes ?? [])].map(plainParagraphText);
  plainTexts.set(paragraph, texts);
  return texts;
}

export function* searchBook(
  sections: readonly ReaderSection[],
  typed: string,
  limit = Infinity,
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
      let count = 0;
      for (const [i, text] of (paragraph.ui ? [] : searchableTexts(paragraph)).entries()) {
        for (const { index } of find(text)) {
          add(paraIdx, count++, snippetAt(paragraph, i, index));
          if (results.length === limit) return results;
        }
      }
    }
    if (results.length === first && find(section.title).length > 0) add(null, 0, title);
    if (results.length === limit) break;
  }
  return results;
}

/** By one of its `searchableTexts`. A mere footnote would not tell what it is about. */
function snippetAt(paragraph: ReaderParagraph, textIndex: number, index: number): string {
  const own = searchableTexts(paragraph)[textIndex] ?? '';
  const text = textIndex > 0 ? plainParagraphText(noteInSentence(paragraph, textIndex - 1)) : own;
  const at = text.lastIndexOf(own) + index;
  const [start, end] = [Math.max(at - SNIPPET_ROOM, 0), at + SNIPPET_ROOM];
  return `${start > 0 ? '…' : ''}${text.slice(start, end)}${end < text.length ? '…' : ''}`;
}

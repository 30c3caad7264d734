/** Where to go for words that a link or a library search has handed to the reader. */
import { lookForTarget, snippetMatches } from '@core/books/findParagraph';
import { lettersOnly } from '@core/books/paragraphText';
import { createTermFinder } from '@core/books/searchPatterns';
import type { ParagraphPlace, ReaderSection, ReaderSectionIndex } from '@core/books/types';
import { readPassages } from '@core/search/passages';
import type { Steps } from '@core/steps';
import { oneLine } from '@core/text/oneLine';
import { searchableTexts, searchBook } from './searchBook';

type FoundHighlight =
  | { kind: 'words'; term: string; sectionIdx: ReaderSectionIndex }
  /** A quotation that the book prints a little differently. */
  | { kind: 'paragraph'; at: ParagraphPlace }
  | { kind: 'missing' };

const MOST_SEARCH_WORDS = 5;

/** Stays in the section `near` when that has the words. */
export function* findHighlight(
  sections: readonly ReaderSection[],
  highlight: string,
  near: ReaderSectionIndex,
): Steps<FoundHighlight> {
  const text = oneLine(highlight);
  const isIn = (sectionIdx: ReaderSectionIndex, term: string) => {
    const find = createTermFinder(term);
    return sections[sectionIdx]?.paragraphs.some((paragraph) =>
      searchableTexts(paragraph).some((it) => find(it).length > 0),
    );
  };
  const here: FoundHighlight = { kind: 'words', term: text, sectionIdx: near };

  if (isIn(near, text)) return here;
  const [first] = yield* searchBook(sections, text, 1);
  if (first) return { ...here, sectionIdx: first.sectionIdx };
  // A commentary treats a verse without printing its reference.
  if (readPassages(text)) return here;

  const found = yield* lookForTarget(sections, { sectionIdx: near, paraIdx: 0, snippet: text });
  const paragraph = found ? sections[found.at[0]]?.paragraphs[found.at[1]] : undefined;
  if (
    found &&
    (found.how === 'snippet' || snippetMatches(paragraph, lettersOnly(text).slice(0, 80)))
  ) {
    return { kind: 'paragraph', at: found.at };
  }

  // The searches of the library find a chapter, or a book, in which the words stand apart.
  const words = text.match(/[\p{L}\d]+/gu) ?? [];
  const [longest] = words.toSorted((a, b) => b.length - a.length);
  if (!longest || words.length > MOST_SEARCH_WORDS) return { kind: 'missing' };
  for (const sectionIdx of [near, ...sections.keys()]) {
    if (words.every((word) => isIn(sectionIdx, word)))
      return { kind: 'words', term: longest, sectionIdx };
    yield;
  }
  return { kind: 'missing' };
}

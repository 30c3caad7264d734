/** Finds the page and the passage that a search result points at. */
import type { CommentaryPage, ScrollTarget } from '@contract/screens/library';
import { speechText } from '@core/books/paragraphText';
import { INLINE_TAG } from '@core/books/searchText';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { oneLine } from '@core/text/oneLine';

export interface Jump {
  pageIndex: number;
  score: number;
}

const LEAST_SCORE = 0.2;
const CHAPTER_SCORE = 0.3;
const TERM_SCORE = 0.05;
/** How many characters the marked passage may be longer than the text that was asked for. */
const PASSAGE_SLACK = 200;

const SCRIPTURE = /<scripture\s+ref="([^"]*)"[^>]*>(.*?)<\/scripture>/gis;
const ENTITIES = {
  '&quot;': '"',
  '&apos;': "'",
  '&#39;': "'",
  '&lt;': '<',
  '&gt;': '>',
  '&amp;': '&',
  '&nbsp;': ' ',
};

export function paragraphsOf(page?: CommentaryPage): string[] {
  return page?.paragraphs?.length
    ? page.paragraphs.map(speechText)
    : [page?.text || page?.content || ''];
}

function longWordsOf(text = ''): string[] {
  return text
    .toLowerCase()
    .split(/\s+/)
    .filter((word) => word.length > 4);
}

/** The page that has the very words, then the one that is named, then the one most alike. */
export function findTargetPage(pages: CommentaryPage[], target: ScrollTarget): Jump | null {
  const named = pageOfChunk(pages, target.chunkId);
  const quoting = [...pages.keys()].filter((index) => hasQuote(pages[index], target.text));
  const [first] = quoting;
  if (first !== undefined) return { pageIndex: quoting.includes(named) ? named : first, score: 1 };
  if (named >= 0) return { pageIndex: named, score: 1 };

  const words = longWordsOf(target.text);
  const chapter = target.chapter?.toLowerCase();
  let best = { pageIndex: -1, score: 0 };
  for (const [pageIndex, page] of pages.entries()) {
    const text = paragraphsOf(page).join(' ').toLowerCase();
    const found = (terms: string[]) =>
      terms.filter((term) => text.includes(term.toLowerCase())).length;
    const score =
      (words.length > 0 ? found(words) / words.length : 0) +
      (chapter && page.title?.toLowerCase().includes(chapter) ? CHAPTER_SCORE : 0) +
      found(target.matchedTerms ?? []) * TERM_SCORE;
    if (score > best.score) best = { pageIndex, score };
  }
  return best.score >= LEAST_SCORE ? { ...best, score: Math.min(best.score, 1) } : null;
}

/** Fewer words may stand anywhere. */
const SHORTEST_QUOTE = 4;

/** Only the words count: a quotation has lost its markup, and often some marks. */
function plainWords(text: string): string {
  return (
    cleanPageText(text)
      .replace(SCRIPTURE, '$2')
      .toLowerCase()
      .match(/[\p{L}\p{N}]+/gu)
      ?.join(' ') ?? ''
  );
}

function hasQuote(page?: CommentaryPage, quote = ''): boolean {
  const wanted = plainWords(quote);
  if (wanted.split(' ').length < SHORTEST_QUOTE) return false;
  return plainWords(paragraphsOf(page).join(' ')).includes(wanted);
}

/** The paragraphs in which the passage is marked: those that quote it, or else all that may. */
export function paragraphsToMark(paragraphs: string[], quote = ''): Set<string> {
  const quoting = paragraphs.filter((text) => hasQuote({ text }, quote));
  return new Set(quoting.length > 0 ? quoting : paragraphs);
}

/** The first word of the quotation, and the first after it. */
function findQuote(words: readonly string[], quote: string): [from: number, to: number] | null {
  let text = '';
  const starts = words.map((word) => {
    const start = text.length;
    const plain = plainWords(word);
    if (plain) text += `${plain} `;
    return start;
  });
  const wanted = plainWords(quote);
  const at = wanted ? text.indexOf(wanted) : -1;
  if (at < 0) return null;
  const to = starts.findIndex((start) => start >= at + wanted.length);
  return [starts.findLastIndex((start) => start <= at), to < 0 ? words.length : to];
}

/** "doc:ch12:3" names the section "ch12". */
function pageOfChunk(pages: CommentaryPage[], chunkId?: string): number {
  const key = typeof chunkId === 'string' && chunkId.split(':')[1];
  if (!key) return -1;
  const digits = key.replace(/^[a-z]+/i, '');
  const ids = [key, `ch${digits}`, `section${digits}`, digits];
  return pages.findIndex(
    (page) =>
      ids.includes(String(page.id ?? page.sectionId ?? page.section_id)) ||
      (/^\d+$/.test(digits) &&
        [page.number, page.section_number, page.chapterNumber].some(
          (number) => number != null && Number(number) === Number(digits),
        )),
  );
}

/** Plain text, but for its `scripture` elements. */
export function cleanPageText(text: string): string {
  const bare = text
    .replace(INLINE_TAG, (tag) => (tag.includes('scripture') ? tag : ''))
    .replace(/<(?!\/?scripture\b)[^>]*>/gi, ' ');
  return oneLine(
    Object.entries(ENTITIES).reduce((read, [entity, sign]) => read.replaceAll(entity, sign), bare),
  );
}

/** The text before the passage, the passage and the text after it; null when it is not here. */
export function highlightPassage(
  cleaned: string,
  highlight: string,
): [string, string, string] | null {
  const terms = longWordsOf(highlight);
  const words = cleaned.replace(SCRIPTURE, '$2').split(' ');
  const join = (from: number, to?: number) => words.slice(from, to).join(' ');
  const quoted = findQuote(words, highlight);
  if (quoted) return [join(0, quoted[0]), join(...quoted), join(quoted[1])];

  let best = { count: 0, from: 0, to: 0 };
  for (let from = 0; from < words.length; from++) {
    let [to, length] = [from, -1];
    while (to < words.length && length < highlight.length + PASSAGE_SLACK) {
      length += (words[to++] as string).length + 1;
    }
    const window = words.slice(from, to).join(' ').toLowerCase();
    const count = terms.filter((term) => window.includes(term)).length;
    if (count > best.count) best = { count, from, to };
  }
  if (best.count <= terms.length / 2) return null;
  return [join(0, best.from), join(best.from, best.to), join(best.to)];
}

export function linkScriptureTags(cleaned: string): { text: string; ref?: string }[] {
  return cleaned.split(SCRIPTURE).flatMap((text, at, parts) => {
    if (at % 3 === 1) return [];
    return at % 3 === 2 ? { text, ref: parts[at - 1] } : { text };
  });
}

/** The pieces at odd positions are the terms. */
export function markTerms(text: string, terms: readonly string[]): string[] {
  const pattern = terms.filter(Boolean).map(escapeRegExp).join('|');
  return pattern ? text.split(new RegExp(`(${pattern})`, 'i')) : [text];
}

export function readReference(ref: string) {
  const [, book, chapter, verse, comma, end] =
    /^(.+?)\s+(\d+)(?::(\d+)(?:, (\d+))?(?:-(\d+))?)?$/.exec(ref) ?? [];
  const number = (digits?: string) => (digits ? Number(digits) : null);
  return book
    ? {
        book,
        chapter: Number(chapter),
        verse: number(verse),
        commaVerse: number(comma),
        rangeEnd: number(end),
      }
    : null;
}

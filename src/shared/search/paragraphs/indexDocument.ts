import { oldWordFamily, tellingWords } from '@core/search/oldWordFamily';
import type { Steps } from '@core/steps';
import { countWords } from '@core/text/countWords';
import { createTextBytes, type TextBytes } from '@core/text/textBytes';

export interface IndexedDocument {
  id: string;
  title: string;
  author: string;
  category: string;
  year: number | null;
  /** A blank line stands between paragraphs. */
  content: string;
  chapters: Chapter[];
  pdfUrl: string | null;
}

interface Chapter {
  title: string;
  content: string;
}

/**
 * What is kept of a document. Its texts and postings stand in typed arrays: as objects they would
 * take most of the page's memory.
 */
export interface StoredDocument extends Omit<IndexedDocument, 'content' | 'chapters'> {
  wordCount: number;
  texts: TextBytes;
  chapterTitles: string[];
  /** By paragraph: its place in `chapterTitles`, or -1. */
  chapterOf: Int16Array;
  /** By paragraph: how many of its words are indexed. */
  tokenCounts: Uint32Array;
  /** The numbers of the stems that the document has, rising. */
  stems: Uint32Array;
  /** The postings of `stems[i]` stand from `postingStarts[i]` to `postingStarts[i + 1]`. */
  postingStarts: Uint32Array;
  postingParagraphs: Uint32Array;
  frequencies: Uint16Array;
}

const SHORTEST_PARAGRAPH = 41;
const START_LENGTH = 80;
const POSTINGS_IN_A_STEP = 2000;

/** `numberOf` gives each stem its number in the whole index. */
export function* indexDocument(
  { content = '', chapters = [], ...about }: IndexedDocument,
  numberOf: (stem: string) => number,
): Steps<StoredDocument> {
  const texts = createTextBytes();
  const findChapter = chapterFinder(chapters);
  const chapterOf: number[] = [];
  const tokenCounts: number[] = [];
  const postings = createPostings();
  const stemOf = new Map<string, number>();
  let wordCount = /^\s/.test(content) ? 1 : 0;

  for (const piece of piecesOf(content)) {
    wordCount += countWords(piece);
    const text = piece.trim();
    if (text.length < SHORTEST_PARAGRAPH) continue;
    texts.add(text);
    chapterOf.push(findChapter(text));
    const tokens = tellingWords(text);
    const counts = new Map<number, number>();
    for (const token of tokens) {
      const stem = stemOf.get(token) ?? numberOf(oldWordFamily(token));
      stemOf.set(token, stem);
      counts.set(stem, (counts.get(stem) ?? 0) + 1);
    }
    for (const [stem, frequency] of counts) postings.add(stem, tokenCounts.length, frequency);
    tokenCounts.push(tokens.length);
    yield;
  }
  if (/\s/.test(content.at(-1) ?? '')) wordCount += 1;

  return {
    ...about,
    wordCount: Math.max(wordCount, 1),
    texts: texts.finish(),
    chapterTitles: chapters.map(({ title }) => title),
    chapterOf: Int16Array.from(chapterOf),
    tokenCounts: Uint32Array.from(tokenCounts),
    ...(yield* postings.finish()),
  };
}

/** One after the other: to split a whole book takes too long. */
function* piecesOf(content: string): Generator<string> {
  const blankLines = /\n{2,}/g;
  let start = 0;
  for (const { index, 0: lines } of content.matchAll(blankLines)) {
    yield content.slice(start, index);
    start = index + lines.length;
  }
  yield content.slice(start);
}

/**
 * Gives the place of the chapter in which a paragraph stands, or -1. Paragraphs come in the order of
 * the chapters, so it looks on from the last one found before it begins again.
 */
export function chapterFinder(chapters: readonly Chapter[]): (paragraph: string) => number {
  let chapter = 0;
  let at = 0;
  return (paragraph) => {
    const start = paragraph.slice(0, START_LENGTH);
    for (let step = 0; step < chapters.length; step++) {
      const next = (chapter + step) % chapters.length;
      const { content } = chapters[next] as Chapter;
      let found = step === 0 ? content.indexOf(start, at) : -1;
      if (found < 0) found = content.indexOf(start);
      if (found < 0) continue;
      chapter = next;
      at = found;
      return next;
    }
    return -1;
  };
}

function createPostings() {
  const stems: number[] = [];
  const paragraphs: number[] = [];
  const frequencies: number[] = [];
  const counts = new Map<number, number>();
  return {
    add(stem: number, paragraph: number, frequency: number): void {
      stems.push(stem);
      paragraphs.push(paragraph);
      frequencies.push(frequency);
      counts.set(stem, (counts.get(stem) ?? 0) + 1);
    },
    /** Sorts them by stem; those of one stem stay in order. */
    *finish(): Steps<
      Pick<StoredDocument, 'stems' | 'postingStarts' | 'postingParagraphs' | 'frequencies'>
    > {
      const sorted = Uint32Array.from(counts.keys()).sort();
      const postingStarts = new Uint32Array(sorted.length + 1);
      const next = new Map<number, number>();
      let end = 0;
      for (const [at, stem] of sorted.entries()) {
        postingStarts[at] = end;
        next.set(stem, end);
        end += counts.get(stem) ?? 0;
      }
      postingStarts[sorted.length] = end;
      yield;

      const postingParagraphs = new Uint32Array(end);
      const sortedFrequencies = new Uint16Array(end);
      for (const [at, stem] of stems.entries()) {
        const place = next.get(stem) ?? 0;
        next.set(stem, place + 1);
        postingParagraphs[place] = paragraphs[at] ?? 0;
        sortedFrequencies[place] = frequencies[at] ?? 0;
        if (at % POSTINGS_IN_A_STEP === 0) yield;
      }
      return { stems: sorted, postingStarts, postingParagraphs, frequencies: sortedFrequencies };
    },
  };
}

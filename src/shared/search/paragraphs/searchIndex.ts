/** Finds the paragraphs of long documents, the most fitting first. */
import { isTelling, oldWordFamily, tellingWords } from '@core/search/oldWordFamily';
import { writtenWords } from '@core/search/words';
import type { WordNumbers } from '@core/text/wordTable';
import { printedPhrase } from '@/shared/debates/stems';
import { runGeneratorSliced, runGeneratorSync } from '@/utils/slices';
import { type IndexedDocument, indexDocument, type StoredDocument } from './indexDocument';

export type { IndexedDocument } from './indexDocument';

export interface ParagraphHit {
  documentId: string;
  documentTitle: string;
  author: string;
  category: string;
  year: number | null;
  chapter: string | null;
  passage: string;
  /** Its place among those of the document. */
  paragraph: number;
  score: number;
  /** Stems of the query, in the order in which they matched. */
  matchedTerms: string[];
  /** The share of the query's stems that the paragraph has. */
  termCoverage: number;
  pdfUrl: string | null;
  /** The paragraphs before and after, or nothing. */
  contextBefore: string;
  contextAfter: string;
}

export interface ParagraphSearchOptions {
  /**
   * 20 when not given.
   */
  maxResults?: number;
  category?: string | null;
  author?: string | null;
  /**
   * Both ends belong to the range. A document without a year is treated as year 0.
   */
  yearRange?: [from: number, to: number] | null;
  /** Lifts the paragraphs that have the query word for word. */
  boostExact?: boolean;
}

/**
 * A stem's number means something only within its own vocabulary. Documents indexed here share
 * one, while those from addIndexed bring theirs, so the same number can stand for different stems
 * in two documents.
 */
interface SearchedDocument extends StoredDocument {
  /** The vocabulary in which its stems are numbered. */
  stemNumbers: WordNumbers;
}

/**
 * A paragraph that has at least one stem of the query. One object serves all the stems, so that
 * its score adds up from stem to stem.
 */
interface Candidate {
  document: SearchedDocument;
  paragraph: number;
  score: number;
  stems: Set<string>;
  hasPhrase?: boolean;
}

/**
 * The same factor lifts a score and decides which paragraphs are worth reading, so both uses must
 * share it.
 */
const PHRASE_BOOST = 2.5;
const MOST_OF_A_DOCUMENT = 2;

/**
 * Holds the documents and the shared vocabulary in its closure. The order of calls is to add
 * documents, then build, then search.
 */
export function createSearchIndex() {
  const documents: SearchedDocument[] = [];
  const stemNumbers = new Map<string, number>();
  let isBuilt = false;
  // Set by build and used for the scores. After further documents are added, build must run again
  // for this count to agree with the list.
  let totalDocs = 0;

  // A new stem gets the size of the map before it is added, so the numbers run 0, 1, 2 without
  // gaps and a stem keeps its number for good.
  function numberOf(stem: string): number {
    const number = stemNumbers.get(stem) ?? stemNumbers.size;
    stemNumbers.set(stem, number);
    return number;
  }

  function addDocument(document: IndexedDocument): void {
    addIndexed(runGeneratorSync(indexDocument(document, numberOf)), stemNumbers);
  }

  /** One that was indexed elsewhere, with its own vocabulary. */
  function addIndexed(document: StoredDocument, numbers: WordNumbers): void {
    documents.push({ ...document, stemNumbers: numbers });
  }

  // The document joins the list only when it is fully indexed, so a search during a pause does not
  // meet half of it. Other documents may be indexed in those pauses, since numberOf gives out each
  // number without interruption.
  async function addDocumentYielding(
    document: IndexedDocument,
    yieldFn: () => Promise<unknown>,
    sliceMs = 12,
  ): Promise<void> {
    const steps = indexDocument(document, numberOf);
    const stored = await runGeneratorSliced(steps, { budget: sliceMs, yielder: yieldFn });
    addIndexed(stored, stemNumbers);
  }

  /** From here on searches find what was added. */
  function build(): void {
    totalDocs = documents.length;
    isBuilt = true;
    console.info(`[SearchIndex] Indexed ${totalDocs} documents, ${countTerms()} unique terms`);
  }

  function search(query: string, options: ParagraphSearchOptions = {}): ParagraphHit[] {
    if (!isBuilt) {
      console.warn('[SearchIndex] Index not built yet. Call build() first.');
      return [];
    }
    const { maxResults = 20, boostExact = true } = options;
    // Repeated words stay repeated: each entry adds to the score and counts in the coverage.
    const stems = tellingWords(query).map(oldWordFamily);
    if (stems.length === 0) return [];

    const candidates = findCandidates(stems, options);
    // A paragraph with all the stems keeps its score; with two of three it keeps 0.5 + 0.5 * 2/3,
    // about 0.83 of it.
    for (const candidate of candidates)
      candidate.score *= 0.5 + 0.5 * (candidate.stems.size / stems.length);
    const ranked = candidates.toSorted(byScore);
    // The score of the last place that would be returned, or 0 when there are fewer candidates
    // than places.
    const least = ranked[maxResults - 1]?.score ?? 0;
    const phrase = boostExact && phraseOf(query);
    // With several stems, low candidates need not be read. With a single stem the bar is 0,
    // because the choice below needs to know of every candidate whether it has the phrase.
    const best = phrase ? liftPhrases(candidates, phrase, stems.length > 1 ? least : 0) : ranked;
    // "Free will" is neither all that is free, nor all that will be.
    const isMeant = stems.length === 1 && best[0]?.hasPhrase;
    // The narrowing depends on the first hit. If that one lacks the phrase, all candidates stay
    // in.
    return (isMeant ? best.filter(({ hasPhrase }) => hasPhrase) : best)
      .slice(0, maxResults)
      .map((candidate) => toHit(candidate, stems.length));
  }

  /** How many documents have the word, in any form or spelling. */
  const countOf = (word: string) =>
    documents.filter((document) => placeOf(document, oldWordFamily(word)) >= 0).length;

  // The filters decide whose paragraphs are scored, but the mean length and the rarity of a stem
  // are taken from all documents. A paragraph therefore scores the same with a filter as without.
  function findCandidates(stems: string[], options: ParagraphSearchOptions): Candidate[] {
    const wanted = documents.filter((document) => isWanted(document, options));
    const words = documents.reduce((sum, { wordCount }) => sum + wordCount, 0);
    // The mean length of a document, not of a paragraph. Without documents this is 0/0, which does
    // no harm as there is then nothing to score.
    const averageLength = words / totalDocs;
    const found = new Map(wanted.map((document) => [document, new Map<number, Candidate>()]));
    const candidates: Candidate[] = [];
    for (const stem of stems) {
      const having = documents.filter((document) => placeOf(document, stem) >= 0).length || 1;
      // The rarer the stem, the more it weighs: of two documents, a stem in one gives ln 2, about
      // 0.69, and a stem in both gives ln 1.2, about 0.18. The added 1 keeps the weight above
      // zero.
      const idf = Math.log((totalDocs - having + 0.5) / (having + 0.5) + 1);
      for (const [document, byParagraph] of found) {
        const place = placeOf(document, stem);
        if (place < 0) continue;
        // The postings of a stem end where those of the next begin; the starts have one entry more
        // than the stems, so the last stem has an end too.
        const end = document.postingStarts[place + 1] ?? 0;
        for (let at = document.postingStarts[place] ?? 0; at < end; at++) {
          const paragraph = document.postingParagraphs[at] ?? 0;
          let candidate = byParagraph.get(paragraph);
          if (!candidate) {
            candidate = { document, paragraph, score: 0, stems: new Set() };
            byParagraph.set(paragraph, candidate);
            candidates.push(candidate);
          }
          const frequency = document.frequencies[at] ?? 0;
          const length = (document.tokenCounts[paragraph] ?? 0) / averageLength;
          // This is BM25 with k1 = 1.5 and b = 0.75, where 2.5 is k1 + 1. Repetition counts for
          // less and less: at length 1, a frequency of 2 gives 1.43 times the weight and one of 10
          // gives 2.17, and it stays below 2.5.
          candidate.score += (idf * 2.5 * frequency) / (frequency + 1.5 * (0.25 + 0.75 * length));
          candidate.stems.add(stem);
        }
      }
    }
    return candidates;
  }

  /** A few source lines for a prompt, at most two of one document. */
  function getContextForAI(query: string, max = 8) {
    const kept: ParagraphHit[] = [];
    // Twice as many hits are asked for as are needed, to make up for those that the limit for each
    // document drops. There can still be fewer than max, as when all hits are from one document.
    for (const hit of search(query, { maxResults: 2 * max })) {
      const ofDocument = kept.filter(({ documentId }) => documentId === hit.documentId).length;
      if (kept.length < max && ofDocument < MOST_OF_A_DOCUMENT) kept.push(hit);
    }
    return kept.map((hit, at) => {
      return { index: at + 1, source: sourceLine(hit), passage: hit.passage, score: hit.score };
    });
  }

  function countTerms(): number {
    // With one shared vocabulary its size is the answer. Several may hold the same stem, so their
    // stems are merged before counting.
    const [first, ...others] = new Set(documents.map((document) => document.stemNumbers));
    if (others.length === 0) return first?.size ?? 0;
    return new Set([first, ...others].flatMap((numbers) => [...(numbers?.keys() ?? [])])).size;
  }

  function getStats() {
    const distinct = (field: 'category' | 'author') => [
      ...new Set(documents.map((document) => document[field]).filter(Boolean)),
    ];
    return {
      totalDocuments: documents.length,
      totalTerms: countTerms(),
      totalParagraphs: documents.reduce((sum, { texts }) => sum + texts.count, 0),
      categories: distinct('category'),
      authors: distinct('author'),
    };
  }

  return {
    addDocument,
    addDocumentYielding,
    addIndexed,
    build,
    search,
    countOf,
    getContextForAI,
    getStats,
  };
}

/** The place of a stem among those of the document, or -1. */
function placeOf({ stems, stemNumbers }: SearchedDocument, stem: string): number {
  const number = stemNumbers.get(stem);
  if (number === undefined) return -1;
  // Halves the range at each step, which works only because the stems are stored in rising order.
  // In [2, 5, 9] a search for 9 looks at 5, then at 9, and gives 2.
  let [low, high] = [0, stems.length - 1];
  while (low <= high) {
    const middle = (low + high) >> 1;
    const found = stems[middle] ?? 0;
    if (found === number) return middle;
    if (found < number) low = middle + 1;
    else high = middle - 1;
  }
  return -1;
}

/**
 * An empty or null filter lets everything through; category and author must match exactly, case
 * included.
 */
function isWanted(document: StoredDocument, options: ParagraphSearchOptions): boolean {
  const { category, author, yearRange } = options;
  if (category && document.category !== category) return false;
  if (author && document.author !== author) return false;
  const year = document.year ?? 0;
  return !yearRange || (year >= yearRange[0] && year <= yearRange[1]);
}

/**
 * Higher scores come first. The sort is stable, so equal scores keep the order in which the
 * candidates were found.
 */
const byScore = (a: Candidate, b: Candidate) => b.score - a.score;

/** The query from its first telling word on, if that does not end it: of "what is baptism", nothing. */
function phraseOf(query: string): RegExp | undefined {
  const words = writtenWords(query);
  const phrase = words.slice(words.findIndex(isTelling));
  return phrase.length > 1 ? printedPhrase(phrase.join(' ')) : undefined;
}

/** Reads only the paragraphs that the boost can bring up to the least score of the best. */
function liftPhrases(candidates: Candidate[], phrase: RegExp, least: number): Candidate[] {
  // With a least score of 10, a paragraph is read from a score of 4 on, as 4 * 2.5 = 10. One below
  // that could not reach the best even with the phrase.
  return candidates
    .filter(({ score }) => score * PHRASE_BOOST >= least)
    .map((candidate) => {
      const text = candidate.document.texts.textAt(candidate.paragraph).toLowerCase();
      const hasPhrase = phrase.test(text);
      const score = hasPhrase ? candidate.score * PHRASE_BOOST : candidate.score;
      // A copy, so that the candidates ranked before keep their plain scores.
      return { ...candidate, score, hasPhrase };
    })
    .sort(byScore);
}

/**
 * The number asked includes repeated stems, so "faith faith" can reach a coverage of only 0.5. A
 * paragraph without a chapter has -1, which finds no title and gives null. The neighbours are the
 * nearest stored paragraphs; shorter ones between them were not indexed.
 */
function toHit({ document, paragraph, score, stems }: Candidate, asked: number): ParagraphHit {
  const { texts, chapterTitles, chapterOf } = document;
  return {
    documentId: document.id,
    documentTitle: document.title,
    author: document.author,
    category: document.category,
    year: document.year,
    chapter: chapterTitles[chapterOf[paragraph] ?? -1] ?? null,
    passage: texts.textAt(paragraph),
    paragraph,
    score,
    matchedTerms: [...stems],
    termCoverage: stems.size / asked,
    pdfUrl: document.pdfUrl,
    contextBefore: paragraph > 0 ? texts.textAt(paragraph - 1) : '',
    contextAfter: paragraph + 1 < texts.count ? texts.textAt(paragraph + 1) : '',
  };
}

/**
 * The full form is "Title by Author (1837) - Day 2". A part that is missing takes its own
 * punctuation with it.
 */
function sourceLine({ documentTitle, author, year, chapter }: ParagraphHit): string {
  const by = author ? ` by ${author}` : '';
  const dated = year ? ` (${year})` : '';
  return plainPunctuation(documentTitle + by + dated + (chapter ? ` - ${chapter}` : ''));
}

/**
 * The first step joins a misread character again: 0x94 & 0x3f is 0x14, which gives U+2014, the
 * long dash. It has to run first, so that the later steps turn the restored dashes and quotes into
 * plain ones too.
 */
function plainPunctuation(text: string): string {
  return text
    .replace(/\u00e2\u0080([\u0093\u0094\u0099\u009c\u009d])/g, (_, misread: string) =>
      String.fromCharCode(0x2000 + (misread.charCodeAt(0) & 0x3f)),
    )
    .replace(/[–—]/g, ' - ')
    .replace(/[‘’]/g, "'")
    .replace(/[“”]/g, '"');
}

/** The one of the whole page; the warm-up after the start fills it. */
export const SearchIndex = createSearchIndex();

import { oneLine } from '@core/text/oneLine';
import { CITATION, citedNumbers, type SermonSource } from './sources';

/** A cited quotation that could not be found in its sources, or not be looked for. */
export interface QuotationFinding {
  type: 'unchecked' | 'mismatch';
  quote: string;
  /** The pieces that no source has. */
  bad: string[];
  /** The cited numbers, as they were sent. */
  nums: number[];
}

/** In quotation marks, with a page in brackets perhaps, and then its citations. */
const QUOTED =
  /["“”]([^"“”]{25,600})["“”]\s*(?:\([^()]{0,80}\)\s*)?((?:\[\d+(?:\s*[,;–-]\s*\d+)*\]\s*)+)/g;
const SHORTEST_PIECE = 6;

export function checkQuotations(body: string, sources: SermonSource[]): QuotationFinding[] {
  const sent = new Map(sources.map((source) => [Number(source.n), source.text ?? '']));
  return quotationsIn(body).flatMap(({ quote, nums }): QuotationFinding[] => {
    const pieces = piecesOf(quote);
    const texts = nums.flatMap((n) => sent.get(n) ?? []);
    if (pieces.length === 0 || texts.length === 0) return [];
    if (texts.every((text) => !text.trim())) return [{ type: 'unchecked', quote, bad: [], nums }];
    const read = texts.map(forComparing);
    const bad = pieces.filter((piece) => {
      const wanted = trimMarks(forComparing(piece), '.,;:!?');
      return !read.some((text) => text.includes(wanted));
    });
    return bad.length > 0 ? [{ type: 'mismatch', quote, bad, nums }] : [];
  });
}

function quotationsIn(body: string): { quote: string; nums: number[] }[] {
  return body.split('\n').flatMap((line) => {
    const text = line.trim();
    if (!text.startsWith('>')) {
      return [...text.matchAll(QUOTED)].map(([, quote = '', cited = '']) => ({
        quote: plainQuote(quote),
        nums: citedNumbers(cited),
      }));
    }
    const quote = plainQuote(text.slice(1).replace(CITATION, '').replaceAll('*', ''));
    return [{ quote, nums: citedNumbers(text) }];
  });
}

/** Without what an author may leave out or put in. */
function piecesOf(quote: string): string[] {
  return quote
    .split(/\s*(?:\.{3,}|…|\[[^\]]*\])\s*/)
    .map((piece) => piece.replace(/^[\s.,;:]+|[\s,;:]+$/g, ''))
    .filter((piece) => piece.length >= SHORTEST_PIECE);
}

function plainQuote(text: string): string {
  return trimMarks(plainMarks(text), `'"`);
}

function forComparing(text: string): string {
  return oneLine(plainMarks(text).replace(/['"]/g, '')).toLowerCase();
}

function plainMarks(text: string): string {
  return oneLine(
    text
      .replace(/[‘’‚‛′`]/g, "'")
      .replace(/[“”„‟″]/g, '"')
      .replace(/[\u2010-\u2015]/g, '-'),
  );
}

/** Takes these marks, and spaces, off both ends. */
function trimMarks(text: string, marks: string): string {
  const isOuter = (character = '') => character.trim() === '' || marks.includes(character);
  let [start, end] = [0, text.length];
  while (start < end && isOuter(text[start])) start += 1;
  while (end > start && isOuter(text[end - 1])) end -= 1;
  return text.slice(start, end);
}

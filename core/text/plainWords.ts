import { foldLigatures } from '../books/searchText';

const WORD = /[\p{L}\p{N}]+/gu;

/** The words alone, in small letters and each between spaces: editions differ in all else. */
export function plainWords(text: string): string {
  return ` ${joined(text).match(WORD)?.join(' ') ?? ''} `;
}

/** The same, with a comma between spaces wherever the text has a stop of any kind. */
export function wordsAndStops(text: string): string {
  const pieces = joined(text).match(/[\p{L}\p{N}]+|[,;:.!?()—–]+/gu) ?? [];
  return ` ${pieces.map((piece) => (/^[\p{L}\p{N}]/u.test(piece) ? piece : ',')).join(' ')} `;
}

/** "To-day" and "today", "Lord’s" and "Lords" are one word. */
const joined = (text: string) =>
  foldLigatures(text)
    .normalize('NFKD')
    .replace(/[\p{M}'’‘\u00ad‐‑-]/gu, '')
    .toLowerCase();

import type { DebateTab } from '@contract/debates';
import { hashWords } from '../../../library/quotedWords';
import type { Place } from '../../marks/marks';
import { wordsAt } from '../../marks/places';

/** A passage by its first words and, when it is long, its last. */
export interface Quotation {
  from: string;
  to?: string;
  /** Which of several passages that begin alike. */
  nth?: number;
}

const LONGEST = 6000;
/** A speaker's name before the first words may have been taken out of the text. */
const WORDS_TO_DROP = 4;

/** Gives the place of a quotation, or null. Only letters and digits are compared. */
export function createFinder(tabs: readonly DebateTab[]): (quotation: Quotation) => Place | null {
  const { letters, origins } = lettersOfText(tabs);

  return ({ from, to, nth }) => {
    const starts = findStarts(letters, from);
    const wanted = nth ? starts.slice(nth - 1, nth) : starts;
    for (const { at, length } of wanted.length ? wanted : starts.slice(-1)) {
      const end = to ? findEnd(letters, to, at) : at + length;
      const [first, final] = [origins[at], origins[Math.max(end, at + length) - 1]];
      if (end < 0 || !first || !final || first.tab !== final.tab) continue;
      return placeBetween(tabs, first, final);
    }
    return null;
  };
}

function findStarts(letters: string, from: string): { at: number; length: number }[] {
  const words = from.trim().split(/\s+/);
  const mostDropped = Math.max(0, Math.min(WORDS_TO_DROP, words.length - 3));
  for (let dropped = 0; dropped <= mostDropped; dropped++) {
    const wanted = comparable(words.slice(dropped).join(' '));
    const found = occurrences(letters, wanted);
    if (found.length) return found.map((at) => ({ at, length: wanted.length }));
  }
  return [];
}

/** -1 when the last words don't follow. */
function findEnd(letters: string, to: string, start: number): number {
  const last = comparable(to);
  const at = letters.indexOf(last, start);
  return at < 0 || at - start > LONGEST ? -1 : at + last.length;
}

interface Origin {
  tab: number;
  para: number;
  offset: number;
}

function lettersOfText(tabs: readonly DebateTab[]): { letters: string; origins: Origin[] } {
  const letters: string[] = [];
  const origins: Origin[] = [];
  for (const [tab, { content }] of tabs.entries()) {
    for (const [para, { text = '' }] of content.entries()) {
      for (let offset = 0; offset < text.length; offset++) {
        for (const letter of comparable(text[offset] ?? '')) {
          letters.push(letter);
          origins.push({ tab, para, offset });
        }
      }
    }
  }
  return { letters: letters.join(''), origins };
}

export function lettersOf(text: string): string {
  return text
    .normalize('NFKD')
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]/gu, '');
}

/** Old printers took u, v and ʋ for one letter. */
function comparable(text: string): string {
  return lettersOf(text).replace(/[vʋ]/g, 'u');
}

function occurrences(text: string, words: string): number[] {
  const found: number[] = [];
  let at = text.indexOf(words);
  while (at >= 0) {
    found.push(at);
    at = text.indexOf(words, at + 1);
  }
  return found;
}

/** Brackets, quotation marks and the full stop beside the words go with them. */
function placeBetween(tabs: readonly DebateTab[], first: Origin, final: Origin): Place {
  const { tab, para } = first;
  const textOf = (at: number) => tabs[tab]?.content[at]?.text ?? '';
  const opening = /[([“‘"]*$/.exec(textOf(para).slice(0, first.offset))?.[0] ?? '';
  const start = first.offset - opening.length;
  const afterFinal = final.offset + 1;
  const closing = /^[.?!)\]”’"]*/.exec(textOf(final.para).slice(afterFinal))?.[0] ?? '';
  const end = afterFinal + closing.length;
  const place =
    final.para === para
      ? { tab, para, start, end }
      : { tab, para, start, end: textOf(para).length, last: { para: final.para, end } };
  return { ...place, hash: hashWords(wordsAt(tabs, place)) };
}

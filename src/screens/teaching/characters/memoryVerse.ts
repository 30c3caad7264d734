import { kjvText } from '../kjvText';
import type { MemoryVerse } from './characterStudy';

/** The verses that are too long to learn whole, and which of their words are kept. */
const KEPT_WORDS: Record<string, [from: number, to?: number][]> = {
  'Joshua 24:15': [[11, 19], [46]],
  'Daniel 6:26-27': [[21]],
};

/** The words are read when they are first asked for, so that a list of studies opens no book. */
export function memoryVerse(ref: string): MemoryVerse {
  return {
    ref,
    get text() {
      return memoryVerseText(ref);
    },
  };
}

function memoryVerseText(ref: string): string {
  const text = kjvText(ref);
  const words = text.split(' ');
  const kept = KEPT_WORDS[ref]?.map(([from, to]) => words.slice(from, to).join(' '));
  return kept?.join('... ').replace(/[,;:](?=\.{3})/g, '') ?? text;
}

import { kjvText } from '../kjvText';

/** The verses that are too long to learn whole, and which of their words are kept. */
const KEPT_WORDS: Record<string, [from: number, to?: number][]> = {
  'Joshua 24:15': [[11, 19], [46]],
  'Daniel 6:26-27': [[21]],
};

export function memoryVerseText(ref: string): string {
  const text = kjvText(ref);
  const words = text.split(' ');
  const kept = KEPT_WORDS[ref]?.map(([from, to]) => words.slice(from, to).join(' '));
  return kept?.join('... ').replace(/[,;:](?=\.{3})/g, '') ?? text;
}

/** Some words of a verse, from `from` up to `to`, for those who can't learn the whole yet. */
export function memoryVersePart(ref: string, from: number, to: number): string {
  return kjvText(ref)
    .split(' ')
    .slice(from, to)
    .join(' ')
    .replace(/[,;:.]$/, '');
}

import { foldAsIndexed } from '../books/searchText';
import { invertName, splitNames } from '../citations/names';

const ASKS_WRITER = [
  /^(?<names>(?:\S+ ){1,4}?)on\s+/,
  /^.*\b(?:do|does|did|would) (?<names>(?:\S+ ){1,3}?)(?:say|teach|write|think|believe|mean)\b(?:\s+(?:of|on|about)\b)?\s*/,
  /,?\s*\baccording to (?<names>(?:[^\s,?]+\s?){1,3}),?\s*/,
];

export interface AskedWriter {
  /** Words that may be of his name, in small letters. */
  names: string[];
  /** Takes the name of one author, or of several. */
  isAsked(author: string): boolean;
  /** What he is asked about. */
  topic: string;
}

/**
 * The man whose own words are asked for: "Barnes on Revelation 13", "What does Adam Clarke say of
 * grace?", but not "Did Luther marry?" Only those who know the authors can tell whether he is one.
 */
export function readAskedWriter(query: string): AskedWriter | undefined {
  const text = foldAsIndexed(query.trim());
  const match = ASKS_WRITER.map((asks) => asks.exec(text)).find(Boolean);
  if (!match) return undefined;
  const names = wordsIn(match.groups?.names ?? '');
  const topic = text.replace(match[0], ' ').trim();
  const isAsked = (author: string) => surnamesOf(author).some((surname) => names.includes(surname));
  return topic ? { names, isAsked, topic } : undefined;
}

const wordsIn = (text: string): string[] => text.match(/[\p{L}\p{N}]+/gu) ?? [];

/** "Clement of Rome" is asked for as Clement, and the "Abridger of Matthew Henry" as Henry. */
const surnamesOf = (author: string) =>
  splitNames(author).map((name) => {
    const [surname = ''] = invertName(name).split(', ');
    const words = wordsIn(foldAsIndexed(surname));
    return (/ of \S+$/.test(surname) ? words[0] : words.at(-1)) ?? '';
  });

import type { BookInfo } from '@core/bible/books';
import { addToGroup } from '@core/groupBy';
import type { Folder } from '../../step';
import { pairWords, spellingKey } from '../greek/pairing';
import type { NumberedWord } from './originals';
import type { PairedVerse } from './pairPhrases';
import { type BsbLink, type BsbVerse, isSameWord, type OriginalWord, verseKey } from './verses';

interface Record {
  source: string[];
  target: string[];
}

/** The hand-made links of a book, by English verse; undefined for the books that have none. */
export function readAlignments(source: Folder, book: BookInfo): Map<string, BsbLink[]> | undefined {
  const path = `eng/alignments/${String(book.id).padStart(2, '0')}.alignment.json`;
  if (!source.list().includes(path)) return undefined;
  const links = new Map<string, BsbLink[]>();
  const { records }: { records: Record[] } = JSON.parse(source.text(path));
  for (const { source, target } of records) {
    const [first = ''] = target;
    const key = verseKey(Number(first.slice(2, 5)), Number(first.slice(5, 8)));
    const link = {
      // "08001001009|there"
      english: target.map((id) => Number(id.slice(8, 11)) - 1).sort((a, b) => a - b),
      originals: source.map(readOriginal),
    };
    addToGroup(links, key, link);
  }
  return links;
}

/** "n43001001002|ἀρχῇ"; a Hebrew word has one digit more, for its morpheme. */
function readOriginal(source: string): OriginalWord {
  const [id = '', text] = source.split('|');
  const original = {
    chapter: Number(id.slice(3, 6)),
    verse: Number(id.slice(6, 9)),
    word: Number(id.slice(9, 12)) - 1,
    text,
  };
  return id.length > 12 ? { ...original, morpheme: Number(id[12]) - 1 } : original;
}

/**
 * A Hebrew word stands where the alignment says. A Greek one may have moved, since the editions
 * differ a little: it is the nearest word with its spelling.
 */
export function locate(links: BsbLink[], words: NumberedWord[]): BsbLink[] {
  const find = (original: OriginalWord): OriginalWord | undefined => {
    const spelling = spellingKey(original.text ?? '');
    if (!spelling) return original;
    const distance = ({ word }: OriginalWord) => Math.abs(word - original.word);
    return words
      .filter(({ text }) => spellingKey(text) === spelling)
      .sort((a, b) => distance(a) - distance(b))[0];
  };
  return links.map(({ english, originals }) => ({
    english,
    originals: originals.flatMap((original) => find(original) ?? []),
  }));
}

/** The links of a verse, by the places that its words have among other tokens. */
export function moveTo(tokens: string[], aligned: string[], links: BsbLink[]): BsbLink[] {
  const lower = (text: string) => text.toLowerCase();
  const places = links.length > 0 ? pairWords(aligned.map(lower), tokens.map(lower)) : [];
  return links.map(({ english, originals }) => ({
    english: english.flatMap((place) => places[place] ?? []),
    originals,
  }));
}

/** Adds what links words that have no phrase, and marks what the alignment disputes. */
export function addAligned({ links, free, ...verse }: PairedVerse, aligned: BsbLink[]): BsbVerse {
  const taken = new Set(links.flatMap(({ english }) => english));
  const added = aligned.flatMap((link): BsbLink[] => {
    const english = link.english.filter((place) => !taken.has(place));
    const originals = link.originals.filter((word) =>
      [...free].some((other) => isSameWord(word, other)),
    );
    return english.length > 0 && originals.length > 0 ? [{ english, originals }] : [];
  });

  const isDisputed = ({ english, originals: [word] }: BsbLink) => {
    const others = aligned.filter(({ originals }) =>
      originals.some((other) => word && isSameWord(word, other)),
    );
    const agrees = (link: BsbLink) => link.english.some((place) => english.includes(place));
    return others.length > 0 && !others.some(agrees);
  };
  const marked = links.map((link) =>
    isDisputed(link) ? { ...link, isDisputed: true as const } : link,
  );
  return { ...verse, links: [...marked, ...added] };
}

import type { BookInfo } from '@core/bible/books';
import type { Folder } from '../../step';
import { type BsbLink, type OriginalWord, verseKey } from './verses';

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
    links.set(key, [...(links.get(key) ?? []), link]);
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

import type { BookInfo } from '@core/bible/books';
import type { Bible } from '../formats/bible';
import type { EditionVerse } from './editions';

/** A verse of the source, how many words of this verse come first, or both. None: it is not there. */
type Start = string | number | [source: string, words: number] | null;

/**
 * Where verses begin that the source joins to their neighbour, or has under another number than the
 * common Bibles. A verse ends where the next one begins.
 */
const STARTS: Record<string, Record<string, Start>> = {
  BSB: {
    'Num.1.33': 32,
    'Num.2.4': 12,
    'Num.2.11': 10,
    'Num.2.19': 10,
    'Num.2.26': 10,
    'Num.31.37': 2,
    'Deut.14.8': 17,
    'Josh.13.3': 9,
    'Josh.15.6': 16,
    'Josh.15.22': 3,
    'Josh.15.34': 3,
    'Josh.15.49': 3,
    'Josh.15.62': 3,
    'Josh.18.22': 3,
    'Josh.19.2': 8,
    'Josh.19.11': 10,
    'Josh.21.21': 5,
    'Josh.21.35': 10,
    '1Chr.1.30': 9,
    '1Chr.2.2': 6,
    '1Chr.2.26': 8,
    '1Chr.2.29': 3,
    '1Chr.2.44': 5,
    '1Chr.2.51': 5,
    '1Chr.2.53': 4,
    '1Chr.2.55': 9,
    '1Chr.3.11': 10,
    '1Chr.3.18': 3,
    '1Chr.3.20': 6,
    '1Chr.4.18': 15,
    '1Chr.4.22': 19,
    '1Chr.5.5': 9,
    '1Chr.5.7': 7,
    '1Chr.5.8': 4,
    '1Chr.5.25': 13,
    '1Chr.6.21': 9,
    '1Chr.6.23': 9,
    '1Chr.6.26': 2,
    '1Chr.6.30': 10,
    '1Chr.6.34': 11,
    '1Chr.6.40': 9,
    '1Chr.6.45': 13,
    '1Chr.6.51': 9,
    '1Chr.7.4': 11,
    '1Chr.7.9': 15,
    '1Chr.7.11': 8,
    '1Chr.7.18': 13,
    '1Chr.7.21': 13,
    '1Chr.7.37': 5,
    '1Chr.8.4': 3,
    '1Chr.8.10': 4,
    '1Chr.8.13': 11,
    '1Chr.8.40': 9,
    '1Chr.9.18': 4,
    '1Chr.23.22': 7,
    'Ezra.8.3': 6,
    'Ezra.10.19': 5,
    'Ezra.10.32': 5,
    'Ezra.10.35': 3,
    'Ezra.10.39': 1,
    'Neh.11.11': 5,
    'Neh.11.13': 24,
    'Neh.11.14': 16,
    'Ezek.47.16': 19,
    'Ezek.48.31': 11,
  },
  ANDERSON: {
    'Matt.19.30': ['Matt.19.29', 34],
    'Matt.23.13': 'Matt.23.14',
    'Matt.23.14': 'Matt.23.13',
    'John.1.39': 'John.1.40',
    'John.1.40': 'John.1.41',
    'John.1.41': 'John.1.42',
    'John.1.42': 'John.1.43',
    'John.1.43': 'John.1.44',
    'John.1.44': 'John.1.45',
    'John.1.45': 'John.1.46',
    'John.1.46': 'John.1.47',
    'John.1.47': 'John.1.48',
    'John.1.48': 'John.1.49',
    'John.1.49': 'John.1.50',
    'John.1.50': 'John.1.51',
    'John.1.51': 27,
    'Acts.23.35': ['Acts.23.34', 23],
    'Rom.2.13': 'Rom.2.14',
    'Rom.2.14': 'Rom.2.15',
    'Rom.2.15': 'Rom.2.16',
    'Rom.2.16': 'Rom.2.13',
    '2Cor.13.13': ['2Cor.13.12', 7],
    '2Cor.13.14': '2Cor.13.13',
    '1Thess.2.20': ['1Thess.2.19', 26],
    '2Tim.3.17': ['2Tim.3.16', 21],
    'Heb.13.25': ['Heb.13.24', 14],
    '1Pet.1.25': ['1Pet.1.24', 25],
    '1John.5.21': ['1John.5.20', 44],
    'Jude.1.25': ['Jude.1.24', 26],
    'Rev.4.11': ['Rev.4.10', 29],
  },
  LO: {
    '1Thess.5.10': ['1Thess.5.9', 16],
  },
  ROTHERHAM: {
    'Matt.23.13': 'Matt.23.14',
    'Matt.23.14': null,
  },
  YLT: {
    'Gen.8.16': ['Gen.8.15', 6],
    'Gen.8.17': 'Gen.8.16',
    'Gen.18.11': 'Gen.18.12',
    'Gen.18.12': 'Gen.18.13',
    'Gen.18.13': 'Gen.18.14',
    'Gen.18.14': 20,
    'Song.2.1': ['Song.1.17', 11],
    'Song.2.2': 'Song.2.1',
    'Hos.13.9': 'Hos.13.10',
    'Hos.13.10': 12,
    'John.8.1': ['John.7.53', 8],
    'John.8.2': 'John.8.1',
    'John.21.23': ['John.21.22', 19],
  },
};

/** A verse among the words of its book. */
interface Span {
  ref: string;
  from: number;
  to: number;
}

/** Gives each verse the words that other versions have under its number. */
export function placeVerses(id: string, bible: Bible<EditionVerse>): Bible<EditionVerse> {
  const starts = STARTS[id] ?? {};
  const moved = new Set(Object.keys(starts).map((ref) => ref.split('.')[0]));
  const place = (book: BookInfo, chapters: EditionVerse[][]) =>
    moved.has(book.abbrev) ? placeInBook(book, chapters, starts) : chapters;
  return new Map([...bible].map(([book, chapters]) => [book, place(book, chapters)]));
}

function placeInBook(
  { abbrev }: BookInfo,
  chapters: EditionVerse[][],
  starts: Record<string, Start>,
): EditionVerse[][] {
  const words: string[] = [];
  const source = new Map<string, Span & EditionVerse>();
  const refOf = (chapter: number, index: number) => `${abbrev}.${chapter + 1}.${index + 1}`;
  for (const [chapter, verses] of chapters.entries())
    for (const [index, verse] of verses.entries()) {
      const [ref, from] = [refOf(chapter, index), words.length];
      // The Living Oracles have one verse twice, the first time in place of another.
      const isDouble = verse.text === verses[index + 1]?.text;
      if (verse.text && !isDouble) words.push(...verse.text.split(' '));
      source.set(ref, { ...verse, ref, from, to: words.length });
    }

  const startOf = (ref: string): number => {
    const start = starts[ref] ?? 0;
    const [at, count] = Array.isArray(start)
      ? start
      : typeof start === 'string'
        ? ([start, 0] as const)
        : ([ref, start] as const);
    const verse = source.get(at);
    if (!verse || verse.from + count > verse.to) throw new Error(`${ref} does not begin in ${at}`);
    return verse.from + count;
  };
  const begun = [...source.keys()]
    .filter((ref) => starts[ref] !== null)
    .map((ref) => ({ ref, from: startOf(ref) }))
    .sort((a, b) => a.from - b.from);
  const placed = new Map(
    begun.map(({ ref, from }, index) => {
      const to = begun[index + 1]?.from ?? words.length;
      const isIn = (word: number) => from <= word && word < to;
      const opened = [...source.values()].filter((verse) => isIn(verse.from));
      const closed = [...source.values()].filter((verse) => isIn(verse.to - 1));
      const verse: EditionVerse = {
        text: words.slice(from, to).join(' '),
        before: opened.flatMap(({ before = [] }) => before),
        after: closed.flatMap(({ after = [] }) => after),
        unnumbered: source.get(ref)?.text === '',
      };
      return [ref, verse];
    }),
  );
  return chapters.map((verses, chapter) =>
    verses.map((_, index) => placed.get(refOf(chapter, index)) ?? { text: '' }),
  );
}

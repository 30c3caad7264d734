/*
 * Divides each book of an edition anew, so that its verses start where the common Bibles start
 * them. The source's verses are first put in the common order and flattened into one list of
 * words, with a span for each verse. New starts are then found, shifted by the counts in
 * MOVED_WORDS, and the list is cut again at them. The number of verses in a chapter stays as it
 * was; the words under them move.
 */
import type { BookInfo } from '@core/bible/books';
import type { Bible } from '../formats/bible';
import { commonStarts } from './commonStarts';
import type { EditionVerse } from './editions';

/** Where the source has a verse that others have under this number; null where it has none. */
const OTHER_NUMBERS: Record<string, Record<string, string | null>> = {
  ANDERSON: {
    'Matt.23.13': 'Matt.23.14',
    'Matt.23.14': 'Matt.23.13',
    'Rom.2.13': 'Rom.2.14',
    'Rom.2.14': 'Rom.2.15',
    'Rom.2.15': 'Rom.2.16',
    'Rom.2.16': 'Rom.2.13',
  },
  ROTHERHAM: {
    'Matt.23.13': 'Matt.23.14',
    'Matt.23.14': null,
  },
};

/**
 * How many words stand at the start of this verse that belong to the one before; below zero, how many
 * at the end of that one belong to this. `commonStarts` leaves these for want of words that agree.
 */
const MOVED_WORDS: Record<string, Record<string, number>> = {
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
  YLT: {
    'Exod.12.28': 7,
    '1Kgs.22.22': -7,
    '1Chr.1.51': -3,
    '1Chr.8.4': 2,
    'Song.7.1': 5,
    'Isa.9.1': -10,
    'Jer.48.23': -3,
    'Nah.3.3': -4,
    'Luke.3.24': 4,
    'Luke.3.36': 4,
  },
  ANDERSON: {
    'Mark.14.14': 2,
    'Rom.1.30': 1,
    'Rom.8.21': 2,
  },
  ROTHERHAM: {
    'Matt.20.5': 3,
    'Mark.4.12': -1,
    'Mark.7.22': 2,
    'Rom.1.30': 1,
    '1Tim.1.4': 5,
    'Jude.1.23': -8,
  },
  LO: {
    'Mark.8.18': 5,
    'Mark.12.13': 13,
    'Acts.24.21': 6,
    '1Cor.3.3': -5,
    '2Cor.10.2': 9,
    'Heb.7.16': 3,
    '2Pet.1.21': -6,
    'Rev.16.11': 1,
  },
};

/** A verse of the source among the words of its book. */
interface Span extends EditionVerse {
  /**
   * Both count words from the start of the book, with "from" included and "to" excluded; they are
   * equal when the verse adds no words.
   */
  from: number;
  to: number;
}

/** Gives each verse the words that the common Bibles have under its number. */
export function placeVerses(
  id: string,
  source: Bible<EditionVerse>,
  common: Bible<{ text: string }>[],
): Bible<EditionVerse> {
  const placeBook = (book: BookInfo, chapters: EditionVerse[][]) => {
    // References come from position alone: the fourteenth verse in the list of chapter 23 is
    // Matt.23.14, so the list of a chapter must have no gaps.
    const refs = chapters.flatMap((verses, chapter) =>
      verses.map((_, index) => `${book.abbrev}.${chapter + 1}.${index + 1}`),
    );
    const { words, spans } = wordsOf(inCommonOrder(id, refs, chapters.flat()));
    const starts = spans.map(({ from }) => from);
    // The BSB keeps its own starts here, and its words are moved by the table alone.
    const begin =
      id === 'BSB'
        ? starts
        : commonStarts(
            words,
            starts,
            common.map(
              (bible) =>
                bible
                  .get(book)
                  ?.flat()
                  .map(({ text }) => text) ?? [],
            ),
          );
    const moved = (index: number) => MOVED_WORDS[id]?.[refs[index] ?? ''] ?? 0;
    // The counts are added to the starts found so far: 12 at Num.2.4 begins that verse twelve
    // words later and leaves them to 2:3, while -7 at 1Kgs.22.22 begins it seven words earlier.
    const placed = versesFrom(
      begin.map((start, index) => start + moved(index)),
      words,
      spans,
    );
    // Each splice takes verses off the front, so the chapters have to be served in order.
    return chapters.map(({ length }) => placed.splice(0, length));
  };
  return new Map([...source].map(([book, chapters]) => [book, placeBook(book, chapters)]));
}

function inCommonOrder(id: string, refs: string[], verses: EditionVerse[]): EditionVerse[] {
  const numbers = OTHER_NUMBERS[id] ?? {};
  const verseOf = new Map(refs.map((ref, index) => [ref, verses[index]]));
  return refs.map((ref) => {
    // Null has to be told from undefined: without an entry a verse keeps its number, with null it
    // is left empty. In Romans 2 of ANDERSON, 13 takes the source's 14, and 16 takes its 13.
    const number = numbers[ref] === undefined ? ref : numbers[ref];
    return verseOf.get(number ?? '') ?? { text: '' };
  });
}

function wordsOf(verses: EditionVerse[]) {
  const words: string[] = [];
  const spans = verses.map((verse, index): Span => {
    const from = words.length;
    // The Living Oracles have one verse twice, the first time in place of another.
    const isDouble = verse.text === verses[index + 1]?.text;
    // A space ends the verse, except after a dash, so that words of two verses do not run together
    // when one verse takes both.
    const text = verse.text.replace(/[^—]$/, '$& ');
    // Each word keeps the space or dash behind it, so joining restores the text: "go—and see "
    // gives "go—", "and " and "see ".
    if (text && !isDouble) words.push(...text.split(/(?<=[ —])(?=\S)/));
    return { ...verse, from, to: words.length };
  });
  return { words, spans };
}

function versesFrom(starts: number[], words: string[], spans: Span[]): EditionVerse[] {
  return starts.map((from, index) => {
    const to = starts[index + 1] ?? words.length;
    const isIn = (word: number) => from <= word && word < to;
    // What stands before a verse goes with its first word and what stands after with its last,
    // wherever these land now. The flag looks at the source's verse instead, so it is true where
    // inCommonOrder left the text empty, even if words have moved in.
    return {
      text: words.slice(from, to).join('').trim(),
      before: spans.filter((span) => isIn(span.from)).flatMap(({ before = [] }) => before),
      after: spans.filter((span) => isIn(span.to - 1)).flatMap(({ after = [] }) => after),
      unnumbered: spans[index]?.text === '',
    };
  });
}

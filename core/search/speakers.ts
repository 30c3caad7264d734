import { findBook } from '../bible/books';
import { type Passage, passagesMeet, readBookName, readPassages } from './passages';

/** Whose words stand in other books than the one with his name: the books, then speeches in others. */
const WORDS_OF = new Map<string, [books: string, speeches?: string]>(
  Object.entries({
    jesus: ['Matthew, Mark, Luke, John, Acts, Revelation'],
    paul: [
      'Romans, 1 Corinthians, 2 Corinthians, Galatians, Ephesians, Philippians, Colossians, 1 Thessalonians, 2 Thessalonians, 1 Timothy, 2 Timothy, Titus, Philemon',
      'Acts 13:16-41; Acts 14:15-17; Acts 17:22-31; Acts 20:18-35; Acts 22:1-21; Acts 24:10-21; Acts 26:2-29',
    ],
    peter: [
      '1 Peter, 2 Peter',
      'Acts 1:15-22; Acts 2:14-40; Acts 3:12-26; Acts 4:8-12; Acts 5:29-32; Acts 10:34-48; Acts 11:4-17; Acts 15:7-11',
    ],
    john: ['John, 1 John, 2 John, 3 John, Revelation'],
    'john the baptist': ['', 'Matthew 3:1-14; Mark 1:7-8; Luke 3:3-18; John 1:15-36; John 3:27-36'],
    stephen: ['', 'Acts 7:2-60'],
    luke: ['Luke, Acts'],
    moses: ['Genesis, Exodus, Leviticus, Numbers, Deuteronomy', 'Psalm 90'],
    david: ['Psalms', '2 Samuel 22; 2 Samuel 23:1-7; 1 Chronicles 16:8-36; 1 Chronicles 29:10-19'],
    solomon: ['Proverbs, Ecclesiastes, Song of Solomon', '1 Kings 8:12-61'],
    jeremiah: ['Jeremiah, Lamentations'],
  }),
);

const TITLE = /^(?:(?:the|apostle|prophet|king|saint|st\.?|lord|book\s+of)\s+)*/;

export interface Speaker {
  isJesus: boolean;
  /** Whether it is in his books and speeches. */
  hasWritten(place: Passage): boolean;
}

/** Who has words of his own in the Bible, or one of its books: "the apostle Paul", "Proverbs". */
export function findSpeaker(text: string): Speaker | undefined {
  const name = text
    .toLowerCase()
    .replace(TITLE, '')
    .replace(/^(?:jesus )?christ$/, 'jesus');
  const [ofBooks, ofSpeeches = ''] = WORDS_OF.get(name) ?? [readBookName(name) ?? ''];
  const books = new Set(ofBooks.split(', ').filter(findBook));
  const speeches = ofSpeeches.split('; ').flatMap((place) => readPassages(place) ?? []);
  if (books.size + speeches.length === 0) return undefined;
  return {
    isJesus: name === 'jesus',
    hasWritten: (place) =>
      books.has(place.book) || speeches.some((speech) => passagesMeet(speech, place)),
  };
}

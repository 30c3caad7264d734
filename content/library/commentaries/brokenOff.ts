import type { Block } from '../book';
import type { Entry } from './entries';

/** The source cuts an entry at about this many characters, in the middle of a word. */
const LONGEST_ENTRY = 32_700;

/**
 * The last verse that is reached by those of Henry's expositions whose end is lost. One that treats
 * its passage by themes counts up to the first verse without a word of its own.
 */
const REACHES: Record<string, number> = {
  'Matthew 4:1': 7,
  'Matthew 10:16': 23,
  'Matthew 13:1': 22,
  'Luke 1:5': 22,
  'Luke 15:11': 22,
  'Luke 16:19': 26,
  'Luke 24:13': 34,
  'John 3:1': 13,
  'John 3:22': 35,
  'John 4:4': 21,
  'John 6:28': 37,
  'John 7:14': 31,
  'John 9:13': 28,
  'John 13:1': 12,
  'John 19:1': 14,
  'Acts 13:14': 36,
  'Acts 20:17': 31,
  'Acts 27:21': 41,
  'Romans 11:1': 26,
  'Romans 12:1': 8,
  'Hebrews 11:4': 20,
};

/** Ours, and nobody else's. */
const NOTICE: Block = {
  type: 'p',
  author: '',
  text: [
    { text: 'The text breaks off here: our source lacks the rest of this comment.', em: true },
  ],
};

/** Offers a comment whose end is lost only for the verses that it treats, and says where it ends. */
export function withoutLostEnd(entry: Entry, blocksOf: (entry: Entry) => Block[]): Block[] {
  const text = entry.text.trimEnd();
  if (text.length < LONGEST_ENTRY || /[.!?)"'\]]$/.test(text)) return blocksOf(entry);
  const last = REACHES[`${entry.book.name} ${entry.chapter}:${entry.first}`] ?? entry.last;
  return [...blocksOf({ ...entry, last, text: text.replace(/[\s,;:]+\S*$/, ' …') }), NOTICE];
}

import { oncePer } from '@core/oncePer';
import { oneLine } from '@core/text/oneLine';
import { textOfBlock } from './blockText';
import type { WritingBlock } from './document';

/** A reference as it was typed; chapter and verses are digits. */
export interface WritingRef {
  raw: string;
  book: string;
  chapter: string;
  verse: string | null;
  verseEnd: string | null;
  display: string;
}

/** A name that begins with another one comes first. "First John 3" is not in the gospel. */
const BOOKS = `Genesis|Gen|Exodus|Exod|Ex|Leviticus|Lev|Numbers|Num|Deuteronomy|Deut|Joshua|Josh
  |Judges|Judg|Ruth|1 Samuel|1 Sam|2 Samuel|2 Sam|1 Kings|1 Kgs|2 Kings|2 Kgs|1 Chronicles|1 Chr
  |2 Chronicles|2 Chr|Ezra|Nehemiah|Neh|Esther|Esth|Job|Psalms|Psalm|Ps|Proverbs|Prov
  |Ecclesiastes|Eccl|Song of Solomon|Song|Isaiah|Isa|Jeremiah|Jer|Lamentations|Lam|Ezekiel|Ezek
  |Daniel|Dan|Hosea|Hos|Joel|Amos|Obadiah|Obad|Jonah|Micah|Mic|Nahum|Nah|Habakkuk|Hab|Zephaniah
  |Zeph|Haggai|Hag|Zechariah|Zech|Malachi|Mal|Matthew|Matt|Mat|Mark|Mk|Luke|Lk
  |(?<!First |Second |Third |I )John|Jn|Acts
  |Romans|Rom|1 Corinthians|1 Cor|2 Corinthians|2 Cor|Galatians|Gal|Ephesians|Eph|Philippians
  |Phil|Colossians|Col|1 Thessalonians|1 Thess|2 Thessalonians|2 Thess|1 Timothy|1 Tim|2 Timothy
  |2 Tim|Titus|Philemon|Phlm|Hebrews|Heb|James|Jas|1 Peter|1 Pet|2 Peter|2 Pet|1 John|2 John
  |3 John|Jude|Revelation|Rev`.replace(/\s*\n\s*/g, '');

const REFERENCE = new RegExp(
  String.raw`\b(${BOOKS})\.?\s+(\d{1,3})(?::\s?(\d{1,3})(?:\s?[-–]\s?(\d{1,3}))?)?`,
  'g',
);

export function findRefs(text: string): WritingRef[] {
  return [...text.matchAll(REFERENCE)].map(
    ([raw, book = '', chapter = '', verse = null, verseEnd = null]) => ({
      raw,
      book,
      chapter,
      verse,
      verseEnd,
      display: oneLine(raw),
    }),
  );
}

/** A key press changes one block, and only that one is searched again. */
export const refsOfBlock = oncePer((block: WritingBlock) => findRefs(textOfBlock(block)));

import { OTHER_BOOKS } from '../../search/bookAliases';
import { sentenceStarts } from '../../text/sentences';
import { findBook } from '../books';
import { BOOK_NAME_FORMS, isFullBookName, resolveRefBookName } from './bookNames';
import type { Candidate, FindOptions } from './scriptureRef';

const OTHER_WORK = new RegExp(String.raw`\b(?:${OTHER_BOOKS}|(?:Wisdom|Psalms) of Solomon)\b`);
const NAME = new RegExp(
  String.raw`${OTHER_WORK.source}|(?<!King\s)(?:${BOOK_NAME_FORMS})(?!\w|\s+(?:the\s+Baptist|Mark)\b)`,
  'g',
);
const APOSTLE = '(?:Peter|Andrew|James|John)';
const COMPANIONS = new RegExp(`(?:${APOSTLE}(?:,|,? and) )+${APOSTLE}`, 'g');

/** "In Luke it is", "the book of Joshua", "to the Hebrews", "says the prophet Nahum", "S. John’s Gospel" */
const CITED_BEFORE =
  /\b(?:in(?: the)?|from|(?:epistle )?to the|epistle to|prophet|(?:apocalypse|book|epistle|prophecy) of|gospel (?:of|according to))\s+$/i;
const CITED_AFTER = /^['’]s?\s+(?:gospel|epistle|account|prophecy)/i;
/** "Job says": not of the men whom the Gospels and the Acts tell of. */
const SPEAKS =
  /^\s+(?:(?:also|had|has|himself|thus) )*(?:says|said|saith|writes|wrote|speaks|spoke|declare[ds]|foretells|foretold|prophesie[ds])\b/;
const MAN_OF_GOSPELS = /John|James/;
/** "He heard it from Titus" */
const MESSENGER = /Titus|Philemon/;
/** Whole peoples, and their times: "the days of the Judges" */
const PEOPLE = /(?:Judges|Kings|Romans|ians|Hebrews)$/;
const NO_MAN =
  /Genesis|Exodus|Leviticus|Numbers|Deuteronomy|Psalms|Proverbs|Ecclesiastes|Song|Lamentations|Acts|Revelation/;
const OTHER_MAN = /Tobit|Judith|Baruch|Enoch/;

/** What may stand between a sentence and its reference: "He ordained elders. See chap. 1:5." */
const BEFORE_NUMBER = /\W+(?:(?:chaps?|chapters?|chs?|see|comp|compare|cf)\b\W*)*$/i;
const AFTER_CHAPTER = /\bch(?:ap(?:ter)?)?s?\.?\s*$/i;
/** "Not to the rainbow of Genesis, but to that of chap. iv. 3" */
const OTHER_THAN_MEANT = /\bnot\b.*?\bbut\b/gs;
const MARKUP = /<[^<>]*>/g;

/** Without markup, and without men who are named together: "Peter, James and John". */
export const withoutCompanions = (text: string) =>
  text.replace(MARKUP, '').replace(COMPANIONS, 'they');

/**
 * The book of a bare "5:3": the one that its sentence names last, or else the usual one. Empty for a
 * book that the program does not have.
 */
export function bookMeant(
  { chapter, verse }: Pick<Candidate, 'chapter' | 'verse'>,
  before: string,
  usual: string,
  { verseExists, discussed }: Pick<FindOptions, 'verseExists'> & { discussed?: string | null },
): string {
  // "Jeremiah wrote (chapter 3:2)": a psalm is no chapter.
  if (usual === 'Psalms' && AFTER_CHAPTER.test(before)) return bookNamedLast(before) ?? '';
  const named = bookNamedLast(before, discussed);
  return named === '' || (named && verseExists(named, chapter, verse)) ? named : usual;
}

/** A name may also be that of a man in the book discussed. */
function bookNamedLast(before: string, discussed?: string | null): string | undefined {
  const cell = before.replace(/.*<\/?t[dr]\b/s, '<');
  const text = withoutCompanions(cell);
  const [start = 0] = sentenceStarts(text.replace(BEFORE_NUMBER, '')).slice(-2);
  const sentence = text.slice(start).replace(OTHER_THAN_MEANT, '');

  for (const { 0: name, index } of [...sentence.matchAll(NAME)].reverse()) {
    // The author of what is discussed.
    if (discussed === 'Revelation' && name === 'John') return undefined;
    const isCited = isCitedBook(
      name,
      sentence.slice(0, index),
      sentence.slice(index + name.length),
    );
    if (OTHER_WORK.test(name)) {
      if (isCited || !OTHER_MAN.test(name)) return '';
      continue;
    }
    const book = isFullBookName(name) && findBook(resolveRefBookName(name));
    if (!book) continue;
    const mayBeMan = !NO_MAN.test(name) && findBook(discussed)?.testament === book.testament;
    if (isCited || !(mayBeMan || PEOPLE.test(name))) return book.name;
  }
  return undefined;
}

/** Whether the words around the name speak of the book, and not of a man or a people. */
function isCitedBook(name: string, before: string, after: string): boolean {
  if (CITED_AFTER.test(after)) return true;
  if (SPEAKS.test(after) && !MAN_OF_GOSPELS.test(name)) return true;
  const bringsNews = MESSENGER.test(name) && /\bfrom\s+$/i.test(before);
  return CITED_BEFORE.test(before) && !bringsNews;
}

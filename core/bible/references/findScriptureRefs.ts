import { endOf, inTextOrder, overlapsAny, spanOf } from '../../text/spans';
import { ONE_CHAPTER_BOOKS } from '../books';
import { bookMeant } from './bookMeant';
import {
  BOOK_NAME_FORMS,
  isFullBookName,
  NUMBERED_BOOK,
  readsAsBook,
  resolveRefBookName,
} from './bookNames';
import { continuationRefs } from './continuation';
import { isEnglishWord, OTHER_NUMBER } from './englishWords';
import {
  CHAPTER,
  candidateOf,
  ENDS_AS_VERSE,
  LEADS_TO_REFERENCE,
  matchFrom,
  RANGE,
  ROMAN_CHAPTER,
  scan,
  TITLE_BEFORE,
  VERSES,
} from './forms';
import type { Candidate, FindOptions, ScriptureRef } from './scriptureRef';
import { validateScriptureRef } from './validate';

const COMMA_VERSE = String.raw`\s*,\s*(?!${NUMBERED_BOOK}(?![a-z]))(?<commaVerse>\d+)(?!\d|\s*:|\s+[a-z])`;
const VERSE_WORD = String.raw`[.,]?\s*\b(?:verses?|vers|vss?|vv?)\b\.?`;
const HEAD_VERSES = String.raw`\s*(?<verse>\d+)(?:${COMMA_VERSE})?${RANGE}`;
/** "Matthew 5–7", "Gen. xxv.–xxvii." */
const LAST_CHAPTER = String.raw`\s?[-–]\s?(?!${NUMBERED_BOOK}(?![a-z]))(?<lastChapter>\d{1,3}(?::\d{1,3})?|(?<=[ivxlc]\.?[-–])[ivxlc]+)(?![\da-z]|:\s?\d|\.\d)`;
const ARABIC = String.raw`(?<chapter>\d+)(?::(?=\s*\d)|(?<ordinal>st|nd|rd|th|d)?(?![a-z\d]))`;
const ROMAN = '(?<roman>[ivxlcdm]+)(?:[.:]|(?=[-–][ivxlc]+(?![a-z])))';

/** "John, xx. 1" */
const OLD_COMMA = String.raw`,(?=\s+[ivxlc]+\.\s?\d)`;

/** "Romans chapter 8", "Matthew, chap. v. 3", "Jude v. 3" */
const CHAPTER_NAME = String.raw`\.?,?\s+(?:(?:chapters?|chap\.?|ch\.)|(?<=\b(?:Jude|Philemon|Obadiah|[23]\s?John),?\s+)(?:verses?|vv?\.|ver\.))`;

/** A book with its first numbers. Verses follow only the sign that ends a chapter. */
const HEAD = new RegExp(
  String.raw`(?<name>${BOOK_NAME_FORMS})(?:${CHAPTER_NAME}|\.|${OLD_COMMA})?(?:\s+|(?<=[a-z])(?=\d+:\d))(?:${ARABIC}|${ROMAN})(?:(?:(?<=[.:])|${VERSE_WORD})${HEAD_VERSES}|${LAST_CHAPTER})?`,
  'gi',
);
const DOTTED_VERSE = new RegExp(String.raw`\.\s?${VERSES}${ENDS_AS_VERSE}(?!(?!ff?\b)[a-z])`, 'y');
const CHAPTER_WORD = new RegExp(
  String.raw`\b[Cc]h(?:ap)?\.\s+(?:${CHAPTER}|${ROMAN_CHAPTER})[.:]\s*${VERSES}(?![\d:])`,
  'g',
);
/** "Our son Luke 7 months ago" */
const NO_CHAPTER = new RegExp(String.raw`\s+(?:${OTHER_NUMBER})`, 'iy');
/** "The Ascension of Isaiah 6" and "in 4 Ezra 7:26" are in other books than the Bible's. */
const OTHER_BOOK_BEFORE = /\b(?:(?:ascension|martyrdom) of|(?:in|see|of|and) 4)\s+$/i;
const GOSPEL_IN_LETTER = /(?<=\W)J(?:oh)?no?\b/i;
/** "Lesson 3 John 15:5", but not "See 3 John 15:5" */
const COUNTED_BEFORE = new RegExp(
  String.raw`(?<![A-Za-z])(?!${LEADS_TO_REFERENCE}\b)[A-Z][a-z]+\s+$`,
);
/** "Is 41:10 – Fear thou not", "— Am 5:24", but not "Is 53:5 about him?" */
const END_OF_PLACE = /(?<=[(—–]\s?\w+ \d+:\d+)|\s*(?:[\]):;–—]|-\s|["“]?[A-Z])/y;
const SURNAME = /\s*(?:[A-Z]\.\s*)*[A-Z][a-z]/y;
const NEXT_BOOK = new RegExp(
  String.raw`\s*(?:${NUMBERED_BOOK}|\d Macc)(?![a-z])[.,]?\s*(?:\d|[ivxlc]+\b)`,
  'iy',
);

/** Every Bible reference of a text that exists in the English numbering, in text order. */
export function findScriptureRefs(written: string, options: FindOptions): ScriptureRef[] {
  // The name of a file has this sign for a colon.
  const text = written.replaceAll('∶', ':');
  const refs = scan(text, HEAD, (head) => {
    const list = readHead(text, head, options);
    const last = list.at(-1);
    return { refs: list, end: last ? endOf(last) : endOfName(head) };
  });
  return refs.length > 0 ? withChapterWords(text, refs, options) : refs;
}

/** The reference of a head and the list that follows it. */
function readHead(text: string, head: RegExpExecArray, options: FindOptions): ScriptureRef[] {
  const { name = '', ordinal, roman, verse, lastChapter } = head.groups ?? {};
  const isAlone = matchFrom(END_OF_PLACE, text, endOf(spanOf(head))) !== null;
  if (!readsAsBook(name, text.charAt(head.index + name.length), !!verse, isAlone)) return [];
  const book = resolveRefBookName(name);
  if (isOtherThanReference(text, head, book)) return [];

  const candidate = candidateOf(head, book);
  const isWhole = roman || verse || ordinal || lastChapter;
  const dotted = isWhole ? null : withDottedVerse(text, candidate, options);
  const isProse = isInitial(text, head) || (!verse && !dotted && readsAsProse(text, head));
  const ref = isProse ? null : (dotted ?? validateScriptureRef(candidate, options.verseExists));
  if (!ref) {
    if (!isCounted(text, head)) options.rejected?.push(spanOf(head));
    return [];
  }
  return ordinal ? [ref] : [ref, ...continuationRefs(text, ref, options).refs];
}

/** Where another name may begin: "Lesson 3 John 15:5" is in the gospel, for the letter has no such verse. */
function endOfName({ index, groups }: RegExpExecArray): number {
  const name = groups?.name ?? ' ';
  const gospel = name.search(GOSPEL_IN_LETTER);
  return index + (gospel < 0 ? name.length : gospel);
}

/** The number of the letter is that of the lesson. */
const isCounted = (text: string, { index, groups }: RegExpExecArray) =>
  GOSPEL_IN_LETTER.test(groups?.name ?? '') &&
  COUNTED_BEFORE.test(text.slice(Math.max(0, index - 16), index));

/** What stands around the name of the book tells that its number is no chapter. */
function isOtherThanReference(text: string, head: RegExpExecArray, book: string): boolean {
  const { name = '', ordinal } = head.groups ?? {};
  if (ordinal && (/^[a-z]/.test(name) || ONE_CHAPTER_BOOKS.has(book))) return true;
  // "… of Ezra. Ch. 7:5 is told …", and the heads of columns: "Matthew. Mark. CH. XII. 1-8."
  if (isFullBookName(name) && /^\.\s+C/.test(head[0].slice(name.length))) return true;
  if (matchFrom(NO_CHAPTER, text, head.index + name.length)) return true;
  const before = text.slice(Math.max(0, head.index - 16), head.index);
  // "El libro de Daniel 3:4" is no title.
  const isInTitle = !isFullBookName(name) && TITLE_BEFORE.test(before);
  return isInTitle || OTHER_BOOK_BEFORE.test(before);
}

/** "John C. Smith", "by the REV. I. PLATTS" */
function isInitial(text: string, head: RegExpExecArray): boolean {
  const { name = '', roman = '' } = head.groups ?? {};
  if (!/^[A-Z]$/.test(roman)) return false;
  const before = text.slice(Math.max(0, head.index - 4), head.index);
  const isClergyman = /^rev$/i.test(name) && /\bthe\s$/i.test(before);
  return isClergyman || matchFrom(SURNAME, text, endOf(spanOf(head))) !== null;
}

/** A chapter without a verse is often something else: "divine revelation. 2. Peter", "James V. of Scotland". */
function readsAsProse(text: string, { 0: words, index, groups = {} }: RegExpExecArray): boolean {
  const { name = '', roman = '' } = groups;
  const afterName = words.slice(name.length);
  const isKing = /^(?:John|James)$/i.test(name) && /^[A-Z]/.test(roman);
  const endsSentence = isFullBookName(name) && /^\.\s+[\dA-Z]/.test(afterName);
  return (
    afterName.includes('\n') ||
    isKing ||
    endsSentence ||
    // "See numbers 2 and 5 above", but "judges chapter 7"
    (/^[a-z]/.test(name) && !/ch/i.test(afterName) && isEnglishWord(name, false)) ||
    !!matchFrom(NEXT_BOOK, text, index + name.length + Number(afterName.startsWith('.')))
  );
}

/** "Gen. 1.3" */
function withDottedVerse(
  text: string,
  chapter: Candidate,
  options: FindOptions,
): ScriptureRef | null {
  const dotted = matchFrom(DOTTED_VERSE, text, endOf(chapter));
  if (!dotted) return null;
  const raw = chapter.raw + dotted[0];
  const verses = candidateOf(dotted, chapter.book, chapter.chapter);
  const candidate = { ...verses, raw, index: chapter.index, length: raw.length };
  return validateScriptureRef(candidate, options.verseExists);
}

/** "Ch. iii. 19" belongs to the book that was cited last before it, or named since. */
function withChapterWords(text: string, named: ScriptureRef[], options: FindOptions) {
  const refs = [...named];
  for (const form of text.matchAll(CHAPTER_WORD)) {
    const before = named.findLast((ref) => endOf(ref) <= form.index);
    if (!before || overlapsAny(spanOf(form), named)) continue;
    const candidate = candidateOf(form, before.book);
    const between = text.slice(endOf(before), form.index);
    const book = bookMeant(candidate, between, before.book, options);
    const ref = validateScriptureRef({ ...candidate, book }, options.verseExists);
    if (!ref) {
      options.rejected?.push(spanOf(form));
      continue;
    }
    const list = [ref, ...continuationRefs(text, ref, options).refs];
    refs.push(...list.filter((each) => !overlapsAny(each, refs)));
  }
  return inTextOrder(refs);
}

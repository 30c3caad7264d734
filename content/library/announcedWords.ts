/** Words that stand without marks below a line that announces them: "He once said:" */
import { isForeign, isLine, isVerse, NUMBERED } from './paragraphKinds';
import { endOfSpeech } from './spokenWords';
import { findVerse } from './verseLines';

/** "He once said:" or "the following letter:", but not "I said:" or "If they say:" */
const WORDS_OF_OTHERS =
  'account|answer|ask|cried|exclaim|extract|follow|hymn|inquir|letter|lines|poem|pray|proclamation|quot|read|remark|repl|report|resolution|s[aiu]ng|sa(?:id|y)|speech|stanza|story|testi|verse|whisper|word|writ|wrote';
/** "A few we shall quote:" or "I will copy a note:" */
const QUOTES = '\\b(?:copy|insert|quote|transcribe)';
const TO_COLON = `\\b(?:[^.?!”]|(?<=(?<!&)\\b(?:\\p{L}|Mrs?|Dr|Rev))\\.){0,90}(?::|[\\p{L},:;] ?—+)[”’]?$`;
const ANNOUNCES = new RegExp(
  `(?:(?<!\\b(?:I|if|we) (?:\\p{L}+ ){0,2})\\b(?:${WORDS_OF_OTHERS})\\p{L}*|${QUOTES})${TO_COLON}`,
  'iu',
);
const DOCUMENT =
  /\b(?:address|document|editorial|extract|letter|order|petition|preamble|proclamation|report|resolution|speech)s?\b[^.?!]*$/i;
const SALUTATION =
  /^(?:(?:My |Very |Rev\.? |Reverend )*(?:Dear|Beloved|Honou?red)\b[^.?!“:—]{0,40}|Gentlemen|Sirs?)(?::|,—|,?$)|^We,? the (?:above-named|undersigned)\b/i;
export const isGreeting = (text: string) => SALUTATION.test(text);
/** The author's own sentence, or list. */
const GOES_ON = /^[^\p{L}]*(?:\p{Ll}|(?:First|Second|Third)\p{L}*\b)/u;
/** "(Life of Walter Scott, page 113.)" */
const SOURCE = /\d[.,]?\)\.?$/;
const LONGEST_DOCUMENT = 12;

/** Without marks, nothing but a signature shows where a letter or a document ends. */
export function findAnnounced(texts: string[]): boolean[] {
  const areAnnounced = texts.map((text, at) => isAnnounced(texts[at - 1], text));
  const areLines = findVerse(texts).map((isOfVerse, at) => isOfVerse && !texts[at]?.includes('\n'));
  for (const [at, text] of texts.entries()) {
    areAnnounced.fill(true, at, endOfSpeech(texts, at));
    const isText = !text.startsWith('“') && !isVerse(text) && !NUMBERED.test(text);
    const opens = areAnnounced[at] && isText && DOCUMENT.test(texts[at - 1] ?? '');
    // Where it stands at the head, the whole piece is the author's letter.
    const greets = SALUTATION.test(text) && texts.slice(0, at).some((it) => !isLine(it));
    if ((!opens && !greets) || SOURCE.test(text)) continue;
    // A letter may quote a verse whose lines stand apart, with its poet's name below them.
    const isVerseAt = (line: number) => greets && (areLines[line] || areLines[line - 1]);
    const found = texts.findIndex(
      (line, later) => later > at && isEndOfDocument(line) && (!line || !isVerseAt(later)),
    );
    const end = found < 0 ? texts.length : found;
    const length = texts.slice(at, end).filter((_, step) => !isVerseAt(at + step)).length;
    areAnnounced.fill(true, at, length <= LONGEST_DOCUMENT ? end + 1 : at + LONGEST_DOCUMENT);
  }
  return areAnnounced;
}

function isAnnounced(above = '', text: string): boolean {
  // Lists are mostly the author's own.
  const isHisOwn = /^“[^”]*”./.test(text) || NUMBERED.test(text) || GOES_ON.test(text);
  // Below an inscription or a motto stands what it says in English. A comment often has its words.
  const isTranslated = isForeign(above) && !/^\W*\d|\p{Script=Greek}/u.test(text);
  return (!isHisOwn && !isVerse(above) && ANNOUNCES.test(above)) || isTranslated;
}

const isEndOfDocument = (text: string) =>
  text === '' || SOURCE.test(text) || (isLine(text) && !/[:?!”’]$/.test(text));

/** Words that stand without marks below a line that announces them: "He once said:" */
import { SAYS } from '@core/text/sayingVerbs';
import { splitSentences } from '@core/text/sentences';
import { OF_BIBLE } from '@core/text/unmarkedSpeech';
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
const ANNOUNCES_QUOTATION = new RegExp(QUOTES + TO_COLON, 'iu');
const SPEECH =
  'address|answer|appeal|challenge|declaration|letter|lines|note|notice|prayer|proclamation|reply|speech|statement';
/** "He gave the following challenge in his speech." */
const FOLLOWS = new RegExp(
  `(?<!\\b(?:I|we) (?:\\p{L}+ ){0,2})\\b(?:the|this) following (?:\\p{L}+ ){0,2}(?:${SPEECH})\\b[^.?!:;]{0,90}\\.$`,
  'iu',
);
/** It may stand below the announcement. */
const TITLE = /^(?:LETTER|PETITION|PROCLAMATION|SPEECH)\.?$/;
/** Lists are mostly the author's own, but "The following resolutions were passed:" */
const LIST_OF_OTHERS =
  /\b(?:the following|these|this|their) (?:\w+ )?(?:creed|ejaculation|petition|prayer|resolution)s?\b[^.?!]*:—?$|\brules\b[^.?!]* were as follows:—?$|\banswer the following questions:—?$/i;
const DOCUMENT =
  /\b(?:address|document|editorial|extract|letter|order|petition|preamble|proclamation|report|resolution|speech)s?\b[^.?!]*$|\bfollowing (?:\w+ )?(?:address|letter|order|petition|speech)\b[^.?!]*\.$/i;
const SALUTATION =
  /^(?:(?:My |Very |Rev\.? |Reverend )*(?:Dear|Beloved|Honou?red)\b[^.?!“:—]{0,40}|Gentlemen|Sirs?)(?::|,—|,?$)|^We,? the (?:above-named|undersigned)\b/i;
export const isGreeting = (text: string) => SALUTATION.test(text);
/** The author's own sentence, or list. */
const GOES_ON = /^[^\p{L}]*(?:\p{Ll}|(?:First|Second|Third)\p{L}*\b)/u;
/** "(Life of Walter Scott, page 113.)" */
const SOURCE = /\d[.,]?\)\.?$/;
const LONGEST_DOCUMENT = 12;
/** "The New Hampshire Confession is here inserted.": it fills the rest of the piece. */
const INSERTS_CREED =
  /\b(?:articles|confession|constitution|covenant|creed)\b[^.]*\b(?:is|are) here (?:added|given|inserted|subjoined)\b/i;

const TITLED =
  '\\b(?:Abb[eé]|(?:Arch)?[Bb]ishop|Bp\\.|Dean|Drs?\\.|Messrs\\.|Mrs?\\.|Prof(?:essor|\\.)) \\p{Lu}\\p{Ll}+(?!’s)\\b';
const STATES = `\\b(?:thus|follow|${SAYS})`;
/** "Bishop Bale thus paraphrases it:" */
const NAMES_MAN = new RegExp(`(?:${TITLED}.{0,80}${STATES}|${STATES}.{0,80}${TITLED}).*:—?$`, 'su');
/** "says Quesnel:", "Calmet, who has read them all, speaks thus:", "So Terence:" */
const NAMES_WRITER = new RegExp(
  `(?:${SAYS}|\\b(?:[Ss]o|[Tt]hus|(?:as|that) in)) \\p{Lu}\\p{Ll}+:—?$|^\\p{Lu}\\p{Ll}+(?:,.*,)? ${SAYS} thus:—?$`,
  'su',
);
/** "as in Virgil, Eclog. iii. 16:" */
const NAMES_SOURCE = /\b(?:by|in|of|thus) \p{Lu}\p{Ll}+, [^;:]{0,40}(?:\d|\b[ivxlc]+)\.?:—?$/u;
const IN_LIST =
  /^\d|^(?:The )?(?:first|second|third|fourth|fifth|sixth|seventh|eighth|ninth|tenth)(?:ly)?\b/i;

/** Which paragraphs are surely not the author's, though they look like a list or a comment of his. */
export function findAttributed(texts: string[]): boolean[] {
  const areAttributed = texts.map(() => false);
  for (const [at, text] of texts.entries()) {
    const above = splitSentences(texts[at - 1] ?? '').at(-1) ?? '';
    const writer = NAMES_WRITER.exec(above)?.[0];
    const isNamed = NAMES_MAN.test(above) || (writer && !OF_BIBLE.test(writer));
    if (!text || (!isNamed && !NAMES_SOURCE.test(above))) continue;
    const isInList = (line: string) => NUMBERED.test(line) || IN_LIST.test(line);
    const end = isInList(text)
      ? texts.findIndex((line, later) => later > at && !isInList(line))
      : at + 1;
    areAttributed.fill(true, at, end < 0 ? texts.length : end);
  }
  return areAttributed;
}

/** Without marks, nothing but a signature shows where a letter or a document ends. */
export function findAnnounced(texts: string[]): boolean[] {
  const areAnnounced = texts.map((text, at) => isAnnounced(texts[at - 1], text));
  const areLines = findVerse(texts).map((isOfVerse, at) => isOfVerse && !texts[at]?.includes('\n'));
  for (const [at, text] of texts.entries()) {
    if (areAnnounced[at] && NUMBERED.test(text)) {
      const end = texts.findIndex((line, later) => later > at && !NUMBERED.test(line));
      areAnnounced.fill(true, at, end < 0 ? texts.length : end);
      continue;
    }
    areAnnounced.fill(true, at, endOfSpeech(texts, at));
    // Below headings, such as of objections and answers, it goes on until another is announced.
    if (ANNOUNCES_QUOTATION.test(text) && texts[at + 1] === '') {
      const next = texts.findIndex((line, later) => later > at && ANNOUNCES.test(line));
      areAnnounced.fill(true, at + 1, next < 0 ? at + LONGEST_DOCUMENT : next);
    }
    if (INSERTS_CREED.test(text)) areAnnounced.fill(true, at + 1);
    const isMarked = text.startsWith('“') || isVerse(text);
    const above = texts[at - 1] ?? '';
    const opens = areAnnounced[at] && !isMarked && (DOCUMENT.test(above) || TITLE.test(above));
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
  const isOwnList = NUMBERED.test(text) && !LIST_OF_OTHERS.test(above);
  const isHisOwn = /^“[^”]*”./.test(text) || isOwnList || GOES_ON.test(text);
  const announces = ANNOUNCES.test(above) || FOLLOWS.test(above) || TITLE.test(above);
  // Below an inscription or a motto stands what it says in English. A comment often has its words.
  const isTranslated = isForeign(above) && !/^\W*\d|\p{Script=Greek}/u.test(text);
  return (!isHisOwn && !isVerse(above) && announces) || isTranslated;
}

const isEndOfDocument = (text: string) =>
  text === '' || SOURCE.test(text) || (isLine(text) && !/[:?!”’]$/.test(text));

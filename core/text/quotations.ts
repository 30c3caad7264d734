import { withCurlyMarks } from './inQuotationMarks';
import { SAYS, WAS_SAID } from './sayingVerbs';
import { sentenceStarts } from './sentences';
import { endOf, type Span, spanOf } from './spans';
import { unmarkedSpeech } from './unmarkedSpeech';

/** A word or two may lead up to them. */
const MOST = 0.85;
/** “The word is rare” (Lee, “Lamps,” 318) [RAY]. */
const SOURCE_BELOW = /(?<=”)(?: ?(?:[([](?:[^“”()[\]]|“[^“”]*”)*[)\]]|—[^“”]{0,80}\d))+\W*$/;

const WITHIN_SENTENCE = String.raw`(?:[^“”.!?;:]|(?<=\b(?:\p{Lu}|Mrs?|Dr|Rev|St))\.){0,40}`;
/** “You seek peace,” said Luther, “but not this one”: between these marks his quotation goes on. */
const INTERRUPTION = `”((?! (?:and|but|while|or) )${WITHIN_SENTENCE}${SAYS}${WITHIN_SENTENCE})“`;
const INTERRUPTIONS = new RegExp(INTERRUPTION, 'gu');

const SPEAKER_WITHIN = new RegExp(
  [
    // “He must begin with little,” remarks one who wrote his life; “and if …”: of any length
    `(?<=[,;!?—])”[^“”.!?]*${SAYS}[^“”.!?]*[,;] “(?=\\p{Ll})`,
    `(?:”|(?<=[,.!?])’)[^“”‘’]{0,40}${SAYS}[^“”‘’]{0,30}[“‘]`,
    ', (?:declares|said|saith|say|says) (?:(?:Dr|Mr|St)\\. )?[^“”‘’.,;:?!]{2,30}[,;:]',
  ].join('|'),
  'gu',
);
/** As anybody quotes them: “Come, follow Me,” Jesus said, “and I will …”; “As I live, saith the LORD, I will …” */
export const withoutSpeakersWithin = (text: string): string =>
  text.replace(SPEAKER_WITHIN, ({ length }) => ' '.repeat(length));

/** "The word “lamp is rare": what is quoted there is a word or two, and only their last mark is missing. */
const LACKS_END = /^\p{L} “\p{Ll}/u;

/** What a text has in double quotation marks; one that doesn't end there runs on to its end. */
export function quotedSpans(text: string): Span[] {
  const marks = [...withCurlyMarks(text).matchAll(/[“”]/g)].map(({ 0: mark, index }) => ({
    index,
    opens: mark === '“',
  }));
  // Where one was forgotten, a quotation inside another can't be told from the next, unless two end.
  const areNested =
    marks.filter(({ opens }) => opens).length * 2 === marks.length ||
    marks.some(({ opens }, at) => !opens && marks[at + 1]?.opens === false);
  const spans: Span[] = [];
  const open: number[] = [];
  for (const { index, opens } of marks) {
    if (opens && (areNested || open.length === 0)) open.push(index);
    if (opens) continue;
    const start = open.pop();
    if (start !== undefined && open.length === 0)
      spans.push({ index: start, length: index + 1 - start });
  }
  const [start] = open;
  if (start !== undefined && LACKS_END.test(text.slice(Math.max(0, start - 2), start + 2)))
    return quotedSpans(`${text.slice(0, start)} ${text.slice(start + 1)}`);
  return start === undefined ? spans : [...spans, { index: start, length: text.length - start }];
}

export function withoutQuotations(text: string): string {
  return quotedSpans(text).reduceRight(
    (rest, span) => rest.slice(0, span.index) + rest.slice(endOf(span)),
    text,
  );
}

/** Whether the words from `start` to `end` stand in quotation marks. */
export function isQuoted(text: string, start: number, end: number): boolean {
  const whole = text.replace(INTERRUPTIONS, ({ length }) => ' '.repeat(length));
  return areMostlyIn(quotedSpans(whole), start, end);
}

function areMostlyIn(spans: Span[], start: number, end: number): boolean {
  const within = spans.map((span) => Math.min(end, endOf(span)) - Math.max(start, span.index));
  return within.reduce((sum, length) => sum + Math.max(0, length), 0) > MOST * (end - start);
}

const BRACKETS = /\[(?:[^[\]]|\[[^[\]]*\])*\]/g;

export function isInBrackets({ text, ...words }: Span & { text: string }): boolean {
  return areMostlyIn([...text.matchAll(BRACKETS)].map(spanOf), words.index, endOf(words));
}

/** Whether what begins there goes on with a quotation. */
export function isWithinQuotation(text: string, start: number): boolean {
  return quotedSpans(text).some((span) => span.index < start && start < endOf(span) - 1);
}

/** Words that were marked in a paragraph, and who wrote it: empty where the book names nobody. */
export interface MarkedWords extends Span {
  text: string;
  author?: string;
}

/**
 * Who is cited for marked words: nobody for what he only quotes, nor where two men wrote them, and
 * undefined where their author is. Verses often stand without quotation marks.
 */
export function writerOf(
  asPrinted: readonly MarkedWords[],
  isScripture: (words: string) => boolean = () => false,
): string | undefined {
  const marked = asPrinted.map((words) => ({ ...words, text: withCurlyMarks(words.text) }));
  const isInBible = (words: MarkedWords) =>
    isScripture(words.text.slice(words.index, endOf(words)));
  const isOwn = (words: MarkedWords) => !isOfOthers(words) && !isInBible(words);
  const [first] = marked;
  if (first && beginsAsOthers(first) && !isInBible(first)) return '';
  const authors = [...new Set(marked.map(({ author }) => author))];
  const writers = authors.filter(
    (author) => author !== '' && marked.some((words) => words.author === author && isOwn(words)),
  );
  return writers.length === 1 ? writers[0] : '';
}

/**
 * An opening mark, and not a letter of Hebrew as in "‘emunah", or "‘till": the quotation ends, in its
 * sentence or with a stop, or words lead up to it.
 */
const SINGLE_START =
  /(?<!\p{L}|i\.e\. )‘(?!\p{Script=Greek})(?=(?:[^.?!‘’]|’\p{L})*’(?!\p{L})|[^‘]*(?:[.,;?!)] ?’(?!\p{L})|’\.(?!\p{L}\.)))|(?<=(?:^|[,:;—]) ?)‘(?=[A-Z])/gu;
/** A closing mark, but not that of "the apostles’ doctrine" where the quotation still has to end. */
const SINGLE_END = /’(?!\p{L})(?!(?<=s’) \p{Ll}[^‘]*’(?!\p{L}))/gu;

/** "April 7." may stand before it. */
const OPENING_MARK = /^[^“”]{0,40}[“"‘]/;

/**
 * An entry of the named author's journal, or what he has said: "Then I replied, “You are right.”" Its
 * last mark may stand at its end, or further below.
 */
const ENTRY_START = new RegExp(
  `^((?:\\d+[.—]?\\s*|\\p{L}[^“”]{0,40}[.—]\\s*|[^“”]{0,40}\\bI (?:\\p{Ll}+ )?${WAS_SAID}[^“”]{0,40})?)“`,
  'u',
);
const SHORTEST_ENTRY = 60;
/** What he has signed, as in “It is a rare book.”—Ann Lee. */
const SIGNED = /^(?:[^“”]{0,40}[.—]\s*)?“[^“”]{60,}”—\p{Lu}[^“”]{0,40}$/u;
/** "He went for “prohibiting it for ever”": the sentence is the author's own. */
const QUOTES_PART = new RegExp(`^(?:(?!${SAYS})[^“”,:]){6,}(?<=\\p{Ll}) “\\p{Ll}`, 'u');

/** "How powerful one good man is [BISHOP HALL]." So "[TRENCH, Greek Synonyms]" and "[CALVIN and LEE]". */
const SIGNERS =
  /\[(?!LXX)(?:So |\p{Lu}\p{Ll}+(?:,| and) )?\p{Lu}[\p{Lu} .,&’-]*\p{Lu}{2}(?!\p{L})[^[\]]*\]/gu;
/** "It was a feast (Lightfoot)." Places and Greek words stand so too, so these are the known names. */
const SIGNERS_IN_ROUND_BRACKETS =
  /\((?:Prof(?:essor|\.) |Robert |S\. )?(?:Augustine|Basil|Bellarmine|Bernard|Buxtorf|Calvin|Chrysostom|Clark|Doddridge|Gesenius|Grotius|Hall|Herder|Jerome|Kimchi|Kitto|Kuin[oö]el|Lightfoot|Livy|Lyra|Passow|Rivetus|Schleusner|Seneca|Stier|Stuart|Tholuck|Webster|Wemyss)\b[^()\d]{0,15}\)/g;
/** "It was a feast.—Lightfoot.", but not "His birth.—School.—Death." */
const SURNAME_BELOW =
  /(?<=[.?!”] ?)(?<!—[^—]{0,60})—(?:(?:Abp|Bp|Dr)\. )?(\p{Lu}\p{Ll}{3,})\.(?=\s+\p{Lu}|\s*$)/gu;

/** The sentences that end with the name of another, who has written or held them. */
function signedSentences(text: string, author = ''): Span[] {
  const surnames = [...text.matchAll(SURNAME_BELOW)];
  const others = surnames.filter(([, surname = '']) => !author.includes(surname));
  const inBrackets = [SIGNERS, SIGNERS_IN_ROUND_BRACKETS].flatMap((it) => [...text.matchAll(it)]);
  const signers = [...inBrackets, ...others];
  const starts = signers.length > 0 ? sentenceStarts(text) : [];
  return signers.map(({ 0: signer, index }) => {
    const start = starts.findLast((it) => it < index) ?? 0;
    return { index: start, length: index + signer.length - start };
  });
}

/** Whole sentences up to a closing mark. Above a word or two, only the opening mark is missing. */
const BEGAN_ABOVE = /^[^“”.?!]{60,}[.?!] [^“”]{40,}[.?!]’?”/;

/**
 * Without the mark that opens a quotation, or the name of him who speaks without marks, a copy does not
 * tell that another's words begin it.
 */
function beginsAsOthers({ text, index, author }: MarkedWords): boolean {
  if (author === '' && !OPENING_MARK.test(text.slice(index))) return true;
  const start = BEGAN_ABOVE.test(text) ? Math.max(index, 1) : index;
  return (
    inDoubleMarks(text, author).some((it) => isWithinQuotation(it, start)) ||
    unmarkedSpeech(text).some(({ said, mayEnd }) => said < index && index < mayEnd)
  );
}

/** Many a British book has single marks, and many an old one none; one within a word is an apostrophe. */
function isOfOthers({ text, index, length, author }: MarkedWords): boolean {
  const words = text.slice(index, index + length);
  const end = index + words.replace(SOURCE_BELOW, '').length;
  const signed = signedSentences(text, author);
  // Without the name, a copy does not tell that another's words end it.
  const lacksSigner = signed.some((it) => it.index < end && index + length < endOf(it));
  if (lacksSigner || areMostlyIn(signed, index, end)) return true;
  if (QUOTES_PART.test(words) && !isWithinQuotation(text, index)) return false;
  return (
    inDoubleMarks(text, author).some((it) => isQuoted(it, index, end)) ||
    areMostlyIn(unmarkedSpeech(text), index, end)
  );
}

/** What has marks as a quotation, and what has single ones. */
function inDoubleMarks(text: string, author?: string): string[] {
  const doubled = text.replace(/[“”"]/g, ' ').replace(SINGLE_START, '“').replace(SINGLE_END, '”');
  return [withOwnMarksGone(text, author), doubled];
}

function withOwnMarksGone(text: string, author?: string): string {
  if (SIGNED.test(text)) return '';
  // A verse may have one at the head of each line.
  const open = text.split('“').length - text.split('”').length;
  const isEntry = open === 1 || (open === 0 && !!author && isInMarks(text));
  if (isEntry && ENTRY_START.test(text)) return text.replace(ENTRY_START, '$1 ');
  // A quotation may have begun above.
  return text.replace(/^.(?=[^“”]*”)/su, '“');
}

/** A book names no author of a paragraph that is all another's, so these marks are the author's own. */
function isInMarks(text: string): boolean {
  const [span, next] = quotedSpans(text);
  return !!span && !next && span.length > SHORTEST_ENTRY && !/\p{L}/u.test(text.slice(endOf(span)));
}

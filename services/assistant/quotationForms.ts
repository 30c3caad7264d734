/**
 * How an answer sets words as those of another: in quotation marks, or without them where a quotation
 * could stand, such as beside a verse or a man's name. Each reference of its text is one character here.
 */
import type { Citation } from '@core/bible/references/scriptureRef';
import { versionNamedIn } from '@core/search/namedVersion';
import { HAS_SAID } from '@core/text/sayingVerbs';
import {
  type Attribution,
  type Context,
  columnHead,
  HAS_WORDS,
  leadIn,
  OUTLINE_NUMBER,
  QUOTATION_MARK,
  REFERENCES,
  REFERENCES_AFTER,
  SENTENCE_START,
  STOP,
  VERSION,
} from './attribution';
import { REFERENCE } from './hiddenReferences';
import { ADVERBS, NAME, type Name, namesOf, SAYING, WORDING } from './speakers';

export interface QuotationForm {
  /** Its group `words` are the words. */
  form: RegExp;
  /** Without quotation marks: whether a quotation could stand there. */
  mayQuote?(found: Found): boolean;
}

export interface Found extends Omit<Context, 'next' | 'asked'>, Attribution {
  isSpeaker(name: Name): boolean;
  isWriter(name: Name): boolean;
  isTitle(words: string): boolean;
  isVerse(words: string): boolean;
  isInPrint(words: string): boolean;
}

/** Without a quotation, which is looked up by itself. */
const WORDS = String.raw`(?<words>[^\s"“”„«»‘'[(|*_:](?:(?!\s[‘']\p{L})[^"“”„«»[(|\n])*?)`;
const sentenceWithout = (marks: string) =>
  String.raw`(?<words>[^\s"“”„«»‘'[(|*_:](?:(?!${STOP}\s)[^"“”„«»[(|\n${marks}])*?)`;
/** Of a sentence, or where its source is named. */
const END = String.raw`(?=[*_]*\s*(?:\[\d|${STOP}[*_]*(?:\s|$)|\(|\s[—–]\s|\||\n|$))`;
/** A line with what marks it as an item. */
const ITEM = String.raw`(?:^|\n)(?:(?!${REFERENCE})[^\p{L}\n"“”„«»#|])*(?:${OUTLINE_NUMBER}[\s*_]*)?`;
const OF_LEAD = String.raw`[^.:;!?\n"“”„«»${REFERENCE.slice(1, -1)}]`;
/**
 * "People: …", "Say it together: …", "The son’s return – …", within a line. A verse goes on in small
 * letters after a colon, but so may what stands beside an outline's heading.
 */
const LINE_LABEL = String.raw`(?:${OUTLINE_NUMBER}|(?:\p{L}+:|(?<=${OUTLINE_NUMBER})${OF_LEAD}{1,60}:|${OF_LEAD}{1,60}(?::(?=[*_]*\s+[*_]*\p{Lu})|[*_]*\s[—–]))[*_]*\s+)`;
/** "Paul reminds his readers, …" */
const SAID_BEFORE = String.raw`(?<!\p{L})(?:(?!,)${OF_LEAD}){1,60}${HAS_SAID}(?:(?!,)${OF_LEAD}){0,40},\s+`;
/** The only one, or the second. */
const SENTENCE_OF_LINE = String.raw`(?<=${ITEM}(?:[^.!?\n"“”„«»]{1,100}[.!?][*_]*\s+[*_]*)?(?:${LINE_LABEL}|${SAID_BEFORE})?)(?!${LINE_LABEL}|${SAID_BEFORE})(?=${HAS_WORDS.source})${sentenceWithout('')}`;
/** Between the words and what leads up to them. */
const SEPARATOR = String.raw`(?:[:—–→»=~|]|[-=]>|\s-|${REFERENCE}${VERSION}(?=[*_]*\s+[*_]*\p{Lu})|\b(?:(?:like|with) this|this one|these words|follows)\.|\b(?:${WORDING})\?)[)*_]*\s*[*_]*`;
const LEADS_UP = String.raw`[)*_]*\s*${SEPARATOR}$`;

/** What follows is another's: "He observes", "His motto was short", "To quote Bounds", "Memory verse for the week" */
const ANNOUNCES = String.raw`(?:${HAS_SAID}|${SAYING}|\b(?:[Qq]uot(?:e|es|ing)|[Vv]erses?(?! \d)|Version|[Tt]exts?|[Rr]eadings?|[Pp]romises?|[Ss]criptures?|[Mm]emory|answer|aloud|entry|letter|diary|journal|epitaph|inscription)\b)`;
/** Not "he says that men matter" or "she names three things". */
const SUMS_UP = String.raw`\b(?:that|how|why|what|whether|two|three|four|five|six|seven|several)\b`;
const INTRODUCTION = String.raw`${ANNOUNCES}(?:(?!${SUMS_UP})[^.:;!?\n"“”„«»]){0,60}(?:[:.?]|(?<=\b(?:this|thus|so|follows|him|her|it)\s*)[—–])`;
const INTRODUCES = new RegExp(String.raw`${INTRODUCTION}[)*_\s]*$`, 'u');
/** "He observes:", for what stands below it */
const isIntroduction = (above: string) => /:[*_\s]*$/.test(above) && INTRODUCES.test(above);

/** "he writes", though not "he preached" */
const WRITES = String.raw`\b(?:says?|said|writes?|wrote|tells?|told|puts it|(?:add|ask|answer|remark|exclaim|declar|observ|insist|conclud|promis|whisper)(?:ed|e?s)|repl(?:ies|ied)|cri(?:es|ed))\b`;
const WRITES_NOW = new RegExp(
  String.raw`(?:${WRITES}|${SAYING}|\b(?:quot\w+|reads|to say|answer|goes on))(?:\s\S+){0,4}\s*[:—–][*_\s]*$`,
  'u',
);
/** "he told his students", "God promised Abraham", "Bounds told young preachers" */
const HIS_HEARERS = String.raw`(?:\s+(?:to\s+)?(?:(?:the|his|her)\s+\p{Ll}+|(?:\p{Ll}+\s+)?\p{Ll}+s|us|him|her|them(?:\s+all)?|${NAME}(?=,\s\p{Lu})))?`;
const HE_WRITES = String.raw`(?:(?:\b(?:[Hh]e|[Ss]he)|${NAME})${ADVERBS}\s+${WRITES}|${WRITES}\s+(?:the\s+\p{Ll}+\s+)?${NAME})`;
/** "in the same chapter" */
const SOMEWHERE = String.raw`(?:\s+(?:in|on|to|at|elsewhere|here|there|later|again|himself|herself)\b(?:(?!\b(?:that|how)\b)[^.,;:!?\n])*)?`;
/** "That sentence comes from Bounds" */
const THAT_IS_HIS = String.raw`(?:(?:So|Thus)\s+${WRITES}|Th(?:at|is|ese|ose)(?:\s+\p{Ll}+)?\s+(?:is|are|was|were|comes?|came)(?:\s+from)?)\s+${NAME}`;
const IN_HIS_WORDS = String.raw`\b(?:[Ii]n (?:(?:the|his|her|their)(?: own)? words(?: of [^,[\n]{2,40})?|${NAME}[’']s? (?:own )?words)|puts? it|it is written(?: in ${NAME})?)`;
const GOES_ON = String.raw`(?:and|as|because|but|for|he|in|nor|or|she|so|that|then|they|to|when|where|which|while|who|with)\b`;
const WHEN = String.raw`(?:After|As|Before|For|If|In|On|Once|Since|So|Then|Though|When|While)\b`;

const HEADING = String.raw`^\s*(?:#|\*\*|__)[^\p{L}\n]*`;
/** "## Martin Luther", "**A sentence of Luther’s**" */
const IS_NAME = new RegExp(
  String.raw`${HEADING}(?:[^\n]*\b(?:${WORDING}) (?:of|from|by) )?${NAME}(?:\s*\([^()\n]*\))?[*_:\s]*$`,
  'u',
);
const IS_VERSE = new RegExp(
  String.raw`${HEADING}(?:[^\n]*\b[Vv]erse\b[^\n]*)?${REFERENCE}${VERSION}[)*_:\s]*$`,
  'u',
);
/** A comment has several sentences. */
const isOnly = ({ words, after }: Found) => !/[.!?]\s/.test(words) && !/\p{L}/u.test(after);
/** "— E. M. Bounds", "(Bounds, *Power Through Prayer*)", or the same on the next line */
const SIGNED = String.raw`[.!?]?[*_]*\s*(?:[(—–~]|\n[\s(—–~-]*)\s*[*_]*${NAME}(?:,(?![^\n]*\(${REFERENCE})[^\n]*)?[^\p{L}\n]*(?:\n|$)`;
const SIGNATURE = new RegExp(String.raw`^(?:${SIGNED}|\s+${THAT_IS_HIS})`, 'u');

const form = (source: string) => new RegExp(source, 'gu');

/** A quotation that isn't closed there. */
export const IS_OPEN = /“[^”]*$|^[^"]*"(?:[^"]*"[^"]*")*[^"]*$/;

export const QUOTATION_FORMS: QuotationForm[] = [
  // From an earlier paragraph.
  { form: /^(?<words>[^"“”„«»]*[^\s"“”„«»])["”»](?!\p{L})/gu },
  // Up to its end, or that of the paragraph.
  {
    form: /(?:[“„«]|(?<!\S)["”»]|["”»](?![\s.,;:!?)\]|]|$))(?<words>[^"“”„«»]*)(?:["“”„«»]|$)/g,
  },
  {
    form: /(?<![\p{L}\p{N}])[‘'](?<words>(?:[^‘’'"“”]|(?<=\p{L})[’'](?=\p{L}))+)[’'](?!\p{L})/gu,
  },
  {
    form: /(?<![*\p{L}\p{N}.,;:!?])\*(?<words>[^*\s]+ [^*\n]+)\*(?!\*)/gu,
    mayQuote: (found) => isEmphasized(found, 2) || isBesideVerse(found) || isSigned(found),
  },
  // A few words in bold are a heading. What stands between two of them isn't bold.
  {
    form: /(?<![^\s("“‘—–])\*\*(?<words>[^*\s]+ [^*\n]+)(?<!\s)\*\*/g,
    mayQuote: (found) => isEmphasized(found, 6) || isLabelled(found) || isSigned(found),
  },
  // "He observes: …", "John 3:16 — For God so loved …", "Luther → A Christian …"
  { form: form(`(?<=${SEPARATOR})${WORDS}${END}`), mayQuote: isLedTo },
  // "The Bible says, …", "Prayer, says Bounds, …", "In his words, …"
  {
    form: form(
      String.raw`(?:(?<=${HE_WRITES}${HIS_HEARERS},\s)(?!${GOES_ON})|(?<=${IN_HIS_WORDS},\s))${WORDS}${END}`,
    ),
    mayQuote: (found) => isStatement(found, 3),
  },
  // "…, he writes in the same chapter.", "…, he says, …", "…. That is Bounds."
  {
    form: form(
      String.raw`(?<=(?:^|[\n:]|\s[—–]|${STOP})[^\p{L}\n]*)(?!${WHEN})${sentenceWithout(':')}(?=,[*_]*\s+(?:as\s+)?${HE_WRITES}(?:,(?!\s*["“])|${SOMEWHERE}(?:${STOP}|\s*(?:[[(\n]|$)))|${STOP}\s+${THAT_IS_HIS})`,
    ),
    mayQuote: (found) => isStatement(found),
  },
  // "For God so loved … (John 3:16)"
  {
    form: form(
      String.raw`${SENTENCE_OF_LINE}(?=(?:[.!?]?[*_]*\s*[(—–,]|[.!?][*_]*)[\s*_]*${REFERENCES}${VERSION}[).\s*_]*(?:\n|$))`,
    ),
    // "God loved us first (1 John 4:19)" is a point of an outline.
    mayQuote: (found) =>
      isStatement(found, 6) &&
      (SOUNDS_SPOKEN.test(found.words) ||
        isAnnounced(found) ||
        (isAmongVerses(found) && !IS_LABEL.test(found.before) && !IS_POINT.test(found.before)) ||
        (IS_SAID_BEFORE.test(found.before) && /^\p{Lu}/u.test(found.words)) ||
        !/^\S?[*_]*\s*[(—–,]/.test(found.after)),
  },
  // "Prayer is … — E. M. Bounds", "Prayer is … (Bounds)"
  {
    form: form(`${SENTENCE_OF_LINE}(?=${SIGNED})`),
    mayQuote: isSigned,
  },
  // Below "He observes:", a heading that names nothing but a man or a verse, or among verses
  {
    form: form(`(?<=${ITEM}(?:${LINE_LABEL})?)(?!${LINE_LABEL}|${REFERENCE})${WORDS}${END}`),
    mayQuote: isBelow,
  },
  // "Bounds leaves no doubt about it. …", "For Bounds the matter is plain: …"
  {
    form: form(String.raw`(?<=[:.][)*_]*\s+[*_]*)(?=\p{L})${sentenceWithout(':')}${END}`),
    mayQuote: isLeftToWriter,
  },
  {
    form: new RegExp(
      String.raw`(?<=^[ \t]*\|(?:[^\n]*\|)?[ \t]*)(?<words>[^\s|"“”„«»][^|"“”„«»\n]*?)(?=[ \t]*(?:[(—–-]*[ \t]*${REFERENCES}${VERSION}[).\s]*)?\|)`,
      'gmu',
    ),
    mayQuote: isQuotedCell,
  },
];

/** "Prayer: Father, teach us", "The question: can he be saved", "What would you have done?" */
const IS_TO_READER = /^(?:\p{L}+ )?\p{L}+:|\?$/u;

/** Fewer words are a heading, or the answer's own. */
function isStatement({ before, words, after, isTitle }: Found, fewest = 5): boolean {
  return (
    words.split(' ').length >= fewest &&
    (!after.startsWith('?') || WRITES_NOW.test(before)) &&
    !IS_TO_READER.test(words) &&
    !isTitle(words)
  );
}

function isBelow(found: Found): boolean {
  const { before, previous } = found;
  const isLabelled = IS_LABEL.test(before);
  const isFirst = before.trim() === '';
  const [, first = ''] = /^([^\n]+)\n\s*$/.exec(before) ?? [];
  const above = isFirst ? previous : `# ${first}`;
  return (
    isStatement(found) &&
    (isLabelled
      ? isAmongVerses(found)
      : (IS_ITEM.test(before) && isAnnounced(found)) ||
        isAmongQuotations(found) ||
        isIntroduction(above) ||
        (IS_NAME.test(above) && isOfWriter(above, found)) ||
        (IS_VERSE.test(above) && isOnly(found)))
  );
}

/** In a list below "He observes:" */
const isAnnounced = ({ previous, before }: Found) =>
  isIntroduction(leadIn(`${previous}\n${before}`));

const IS_ITEM = /(?:[-*+•]|\d[.)])\s+[*_]*$/;
const IS_LABEL = /:[*_]*\s+$/;
/** "II. ", before an outline's own words */
const IS_POINT = new RegExp(`${OUTLINE_NUMBER}$`);
const IS_SAID_BEFORE = new RegExp(`${SAID_BEFORE}$`, 'u');
const FEWEST_OF_LINE = 3;
const LABEL_OR_PLACE = new RegExp(
  String.raw`^\P{L}*(?:[^.:\n]{1,40}[.:][*_]*\s+)?|[\s(—–]*${REFERENCE}.*$`,
  'gu',
);
/** "  - ", "**1. ": a heading has another than the lines below it. */
const markOf = (line: string) =>
  /^\s*[-+•*_]*\s*(?:(?:\d+|[IVX]+|[A-Ha-h])[.)]\s)?/.exec(line)?.[0].replace(/\w+/, '1');
/** The lines around the words, without their labels and references. */
const linesBeside = ({ before, after }: Found, isLike = (_line: string) => true) =>
  [...before.split('\n').slice(0, -1), ...after.split('\n').slice(1)]
    .filter(isLike)
    .map((line) => line.replace(LABEL_OR_PLACE, ''))
    .filter((line) => line.split(' ').length >= FEWEST_OF_LINE);
/** Where most lines of a list or of a reading for two voices are verses, the others look like verses. */
function isAmongVerses(found: Found): boolean {
  const own = markOf((found.before + found.words).split('\n').at(-1) ?? '');
  const others = linesBeside(found, (line) => markOf(line) === own);
  return others.length > 0 && others.filter(found.isVerse).length >= others.length / 2;
}

const FEWEST_OF_ENTRY = 6;
/** Where quotation marks or italics are used, what has none is the answer's own. */
const hasQuotation = (entries: readonly string[], isInPrint: Found['isInPrint']) =>
  !entries.some((it) => /["“”„«»*]/.test(it)) &&
  entries.some((it) => it.split(' ').length >= FEWEST_OF_ENTRY && isInPrint(it));
const isAmongQuotations = (found: Found) =>
  IS_ITEM.test(found.before) && hasQuotation(linesBeside(found), found.isInPrint);

/** As God, a prophet or an old Bible speaks, and no point of an outline. */
const SOUNDS_SPOKEN = /\b(?:I(?!\.)|me|my|mine|thou|thee|thy|ye|shall|hath)\b/;

const isOf = (named: string, found: Found) =>
  isStatement(found) && namesOf(named).some(found.isSpeaker);

/** Beside a name of the Bible alone stands who he was. */
const isOfWriter = (named: string, found: Found) =>
  isOf(named, found) && (SOUNDS_SPOKEN.test(found.words) || namesOf(named).some(found.isWriter));

const MOST_VERSES = 3;
/** It has a title beside it, or is summed up. */
const isPassage = ({ verse, rangeEnd }: Citation) =>
  !verse || Number(rangeEnd ?? verse) - Number(verse) >= MOST_VERSES;

/** A reference in brackets belongs to what comes before it. */
const AFTER_VERSE = new RegExp(
  String.raw`(?<!\()${REFERENCE}${VERSION}${LEADS_UP}|^\P{L}*${REFERENCE}${VERSION}[*_\s]*$`,
  'u',
);
const IS_FIRST = new RegExp(String.raw`^\P{L}*(?:\p{L}+\P{L}+)?(?:${REFERENCE}|$)`, 'u');
const AFTER_NAME = new RegExp(
  String.raw`${NAME}(?:\s*\([^()\n]*\)|,?\s+on\s+[^:.\n]{1,40})?${LEADS_UP}`,
  'u',
);
const AFTER_BOOK = new RegExp(
  String.raw`(?<!\*)\*(?<book>[^*\n]+)\*[^*:\n—–]{0,20}${LEADS_UP}`,
  'u',
);

/** Whether the sentence up to the words names a verse, a man or a book for them, or says that they are quoted. */
function isLedTo(found: Found): boolean {
  const { before, words, refs, isTitle } = found;
  const line = before.split('\n').findLast((text) => text.trim()) ?? '';
  const lead = line.split(SENTENCE_START).at(-1) ?? '';
  // "KJV: *Charity is kind* / BSB: *Love is kind*"
  const isCutOff = before.endsWith('*') && /\*.*\p{L}/u.test(words);
  if (line.startsWith('|') || isCutOff || !isStatement(found, 3)) return false;
  const isSentence = /^\p{Lu}/u.test(words);
  // After a colon the answer itself may go on in small letters.
  if (INTRODUCES.test(lead)) return isSentence || WRITES_NOW.test(lead);
  if (!isStatement(found)) return false;
  const isOfVerse = SOUNDS_SPOKEN.test(words) || !refs.every(isPassage);
  if (AFTER_VERSE.test(lead) && isOfVerse && (isSentence || IS_FIRST.test(lead))) return true;
  if (!isSentence) return false;
  const { 0: named = '', index = 0 } = AFTER_NAME.exec(lead) ?? {};
  const isItem = !/\p{L}/u.test(lead.slice(0, index));
  const { book = '' } = AFTER_BOOK.exec(lead)?.groups ?? {};
  return (
    (isItem && versionNamedIn(named) !== undefined) ||
    (book !== '' && isTitle(book)) ||
    (isItem && named.includes(':') ? isOf(named, found) : isOfWriter(named, found))
  );
}

const LONGEST_LEAD = 14;
/** "For Bounds the matter is plain:", "Arnot said it well.", "Barnes answers that as follows." */
const POINTS_ON = /:[)*_\s]*$|\b(?:it(?: \p{Ll}+){0,3}|this|that|follows)\.[)*_\s]*$/u;
/** "names three things:", "held that habits matter:" */
const SAYS_ITSELF = /\b(?:that(?! as\b)(?= )|two|three|four|five|six|seven|several)\b/;
/** "describes it: the readings, a sermon, the prayers" */
const IS_LIST = /^[^,]{1,20}, [^,]{1,20},/;

/** After a short sentence that names a man, or "him", and leaves it to what follows to say what he thought. */
function isLeftToWriter(found: Found): boolean {
  const lead = found.before.split(SENTENCE_START).at(-1) ?? '';
  return (
    isStatement(found) &&
    POINTS_ON.test(lead) &&
    !SAYS_ITSELF.test(lead) &&
    !IS_LIST.test(found.words) &&
    lead.split(' ').length <= LONGEST_LEAD &&
    (namesOf(lead).some(found.isWriter) || (found.isMeant && /\b(?:he|she|his|her)\b/i.test(lead)))
  );
}

/** "*Prayer is …* (Bounds)" */
function isSigned(found: Found): boolean {
  const [signature = ''] = SIGNATURE.exec(found.after) ?? [];
  return !QUOTATION_MARK.test(found.words) && signature !== '' && isOf(signature, found);
}

const IS_MARKED = /^[\s.,;:)]*(?:\([^()]*)?\[\d/;
/** "names himself *I am*", "his remark, *I am*" */
const LEADS_TO = new RegExp(
  String.raw`(?:[,:—–]|(?:${HAS_SAID}|${SAYING})(?: \p{Ll}+){0,2})[*_\s]*$`,
  'u',
);

/** Emphasis alone claims nothing: it needs a speaker, a source's number or the words of a verse. */
function isEmphasized({ before, words, after, speakers, isTitle }: Found, fewest: number): boolean {
  // A quotation within it is looked up by itself.
  if (isTitle(words) || QUOTATION_MARK.test(words)) return false;
  const isMarked = words.split(' ').length >= fewest && IS_MARKED.test(after);
  return isMarked || (speakers.length > 0 && LEADS_TO.test(before));
}

/** "Galatians 6:2 says, *Bear …*", "**Key verse:** Galatians 6:2 – *Bear …*" */
const IS_AFTER_VERSE = new RegExp(
  String.raw`(?<!\()${REFERENCES}${VERSION}[*_]*(?:\s+${HAS_SAID})?[*_]*\s*[,:=—–-]?[\s*_]*$`,
  'u',
);

/** A sentence in italics with its reference is a quotation; a part of the answer's own is not. */
function isBesideVerse(found: Found): boolean {
  const { before, words, after } = found;
  const isSentence = /^\p{Lu}/u.test(words) || !/\p{L}[*_\s]*$/u.test(before);
  return (
    isSentence &&
    isStatement(found) &&
    !QUOTATION_MARK.test(words) &&
    (IS_AFTER_VERSE.test(before) || REFERENCES_AFTER.test(after))
  );
}

/** In bold, below "Memory verse for the week:" or above its place. */
const isLabelled = (found: Found) =>
  isStatement(found) &&
  !QUOTATION_MARK.test(found.words) &&
  (isAnnounced(found) || REFERENCES_AFTER.exec(found.after)?.groups?.below !== undefined);

const IS_ONLY_NAME = new RegExp(String.raw`^[\s*_]*${NAME}(?:\s*\([^()]*\))?[\s*_]*$`, 'u');
/** Above a column of quotations. */
const QUOTES = new RegExp(
  String.raw`(?<!\b(?:we|you|I|people) )\b(?:sa(?:y|ys|id)|wr(?:ites|ote)|quot\w*|text)\b|${SAYING}`,
  'i',
);

function isQuotedCell(found: Found): boolean {
  const { before, words, after, isInPrint } = found;
  const head = columnHead(before);
  const row = before.split('\n').at(-1) ?? '';
  const own = withoutMarksOf(words);
  if (head === '' || own.split(' ').length <= 2) return false;
  const column = row.split('|').length - 1;
  const others = [...before.split('\n').slice(2, -1), ...after.split('\n').slice(1)].map((line) =>
    withoutMarksOf(line.split('|')[column] ?? ''),
  );
  const isOfVersion = versionNamedIn(head + row) !== undefined && !versionNamedIn(words);
  return (
    QUOTES.test(head) ||
    isOfVersion ||
    (isStatement(found) && (hasQuotation(others, isInPrint) || isBesideWriter(found, row)))
  );
}

const withoutMarksOf = (cell: string) =>
  cell.replace(new RegExp(String.raw`\[\d+\]|${REFERENCES}${VERSION}|[*_]`, 'gu'), '').trim();

/** "| Luther | Faith is a living thing. |", and no note on who he was */
const isBesideWriter = ({ words, after, isWriter }: Found, row: string) =>
  /[.!?]\P{L}*$/u.test(words) &&
  `${row}${after.split('\n')[0]}`
    .split('|')
    .some((cell) => IS_ONLY_NAME.test(cell) && namesOf(cell).some(isWriter));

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
  QUOTATION_MARK,
  REFERENCES,
  REFERENCES_AFTER,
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
}

/** Without a quotation, which is looked up by itself. */
const WORDS = String.raw`(?<words>[^\s"“”„«»‘'[(|*_:](?:(?!\s[‘']\p{L})[^"“”„«»[(|\n])*?)`;
const sentenceWithout = (marks: string) =>
  String.raw`(?<words>[^\s"“”„«»‘'[(|*_:](?:(?!${STOP}\s)[^"“”„«»[(|\n${marks}])*?)`;
/** Of a sentence, or where its source is named. */
const END = String.raw`(?=[*_]*\s*(?:\[\d|${STOP}[*_]*(?:\s|$)|\(|\s[—–]\s|\||\n|$))`;
const END_OF_LINE = String.raw`(?=[.!?]?[*_]*\s*(?:\[\d|\(|\||\n|$))`;
const BULLET = String.raw`[ \t]*(?:[-*+•]|\d+[.)])[ \t]+`;
/** A line with what marks it as an item. */
const ITEM = String.raw`(?:^|\n)(?:(?!${REFERENCE})[^\p{L}\n"“”„«»#|])*`;
/** "Say it together: …", within a line */
const LINE_LABEL = String.raw`[^.:;!?\n"“”„«»${REFERENCE.slice(1, -1)}]{1,60}:[*_]*\s+`;
/** The only one, or the second. */
const SENTENCE_OF_LINE = String.raw`(?<=${ITEM}(?:[^.!?\n"“”„«»]{1,100}[.!?][*_]*\s+[*_]*)?(?:${LINE_LABEL})?)(?!${LINE_LABEL})(?=${HAS_WORDS.source})${sentenceWithout('')}`;
/** "**Always.** John 3:16: For God so loved …" */
const LABEL = String.raw`[.:!?][)*_]*\s+[*_]*`;
/** "From chapter 1 of *On Mercy*", "*On Mercy*, ch. 2" */
const OF_BOOK = String.raw`[^*:.\n]{0,40}\*[^*\n]+\*[^*:\n—–]{0,20}`;
/** Between a verse or a name and its words. */
const IS = String.raw`[)*_]*\s*(?:[:—–→=]|[-=]>|\s-\s)[*_\s]*`;

/** What follows is another's: "He observes", "His motto was short", "To quote Bounds", "Memory verse for the week" */
const ANNOUNCES = String.raw`(?:${HAS_SAID}|${SAYING}|\b(?:[Qq]uot(?:e|es|ing)|[Vv]erses?(?! \d)|Version|[Tt]exts?|[Rr]eadings?|[Pp]romises?|[Ss]criptures?|[Mm]emory|answer|aloud|entry|letter|diary|journal|epitaph|inscription)\b)`;
/** Not "he says that men matter" or "she names three things". */
const SUMS_UP = String.raw`\b(?:that|how|why|what|whether|two|three|four|five|six|seven|several)\b`;
const INTRODUCTION = String.raw`${ANNOUNCES}(?:(?!${SUMS_UP})[^.:;!?\n"“”„«»]){0,60}(?::|(?<=\b(?:this|thus|so|follows|him|her|it)\s*)[—–]|(?<=\b(?:(?:like|with) this|this one|these words|follows))\.)`;
const INTRODUCES = new RegExp(String.raw`${INTRODUCTION}[*_\s]*$`, 'u');

/** "he writes", though not "he preached" */
const WRITES = String.raw`\b(?:says?|said|writes?|wrote|puts it|(?:add|ask|answer|remark|exclaim|declar|observ|insist|conclud|whisper)(?:ed|e?s)|repl(?:ies|ied)|cri(?:es|ed))\b`;
const WRITES_NOW = new RegExp(
  String.raw`(?:${WRITES}|${SAYING}|\b(?:quot\w+|reads|to say|answer))(?:\s\S+){0,4}\s*[:—–][*_\s]*$`,
  'u',
);
const HE_WRITES = String.raw`(?:(?:\b(?:[Hh]e|[Ss]he)|${NAME})${ADVERBS}\s+${WRITES}|${WRITES}\s+(?:the\s+\p{Ll}+\s+)?${NAME})`;
/** "in the same chapter" */
const SOMEWHERE = String.raw`(?:\s+(?:in|on|to|at|elsewhere|here|there|later|again)\b(?:(?!\b(?:that|how)\b)[^.,;:!?\n])*)?`;
/** "That sentence comes from Bounds" */
const THAT_IS_HIS = String.raw`(?:(?:So|Thus)\s+${WRITES}|Th(?:at|is|ese|ose)(?:\s+\p{Ll}+)?\s+(?:is|are|was|were|comes?|came)(?:\s+from)?)\s+${NAME}`;
const GOES_ON = String.raw`(?:and|as|because|but|for|he|in|nor|or|she|so|that|then|they|to|when|where|which|while|who|with)\b`;
const WHEN = String.raw`(?:After|As|Before|For|If|In|On|Once|Since|So|Then|Though|When|While)\b`;

const HEADING = String.raw`^\s*(?:#|\*\*|__)[\s#*_]*`;
/** "## Martin Luther", "**A sentence of Luther’s**" */
const IS_NAME = new RegExp(
  String.raw`${HEADING}(?:[^\n]*\b(?:${WORDING}) (?:of|from|by) )?${NAME}(?:\s*\([^()\n]*\))?[*_:\s]*$`,
  'u',
);
const IS_VERSE = new RegExp(String.raw`${HEADING}${REFERENCE}${VERSION}[*_:\s]*$`, 'u');
/** A comment has several sentences. */
const isOnly = ({ words, after }: Found) => !/[.!?]\s/.test(words) && !/\p{L}/u.test(after);
/** "— E. M. Bounds", "(Bounds, *Power Through Prayer*)", or the same on the next line */
const SIGNED = String.raw`[.!?]?[*_]*\s*(?:[(—–~]|\n[\s(—–~-]*)\s*[*_]*${NAME}(?:,[^\n]*)?[^\p{L}\n]*(?:\n|$)`;
const SIGNATURE = new RegExp(`^${SIGNED}`, 'u');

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
  // "He observes: …"
  {
    form: form(String.raw`(?<=${INTRODUCTION}[ \t*_]*)${WORDS}${END}`),
    // After a colon the answer itself may go on in small letters.
    mayQuote: (found) =>
      isStatement(found, 3) && (/^\p{Lu}/u.test(found.words) || WRITES_NOW.test(found.before)),
  },
  // "The Bible says, …", "Prayer, says Bounds, …"
  {
    form: form(String.raw`(?<=${HE_WRITES},\s)(?!${GOES_ON})${WORDS}${END}`),
    mayQuote: (found) => isStatement(found),
  },
  // "…, he writes in the same chapter.", "…, he says, …", "…. That is Bounds."
  {
    form: form(
      String.raw`(?<=(?:^|[\n:]|\s[—–]|${STOP})[^\p{L}\n]*)(?!${WHEN})${sentenceWithout(':')}(?=,[*_]*\s+${HE_WRITES}(?:,|${SOMEWHERE}(?:${STOP}|\s*(?:[[(\n]|$)))|${STOP}\s+${THAT_IS_HIS})`,
    ),
    mayQuote: (found) => isStatement(found),
  },
  {
    form: form(
      String.raw`(?<=\b(?:[Ii]n (?:(?:the|his|her|their)(?: own)? words(?: of [^,[\n]{2,40})?|${NAME}[’']s? (?:own )?words)|puts? it|it is written(?: in ${NAME})?)[,:]\s)${WORDS}${END}`,
    ),
    mayQuote: () => true,
  },
  // "John 3:16 — For God so loved …"
  {
    form: form(
      String.raw`(?<=(?:${ITEM}|${LABEL})${REFERENCE}${VERSION}(?:${IS}|[*_]*\s+(?=\p{Lu})))${WORDS}${END}`,
    ),
    // "Luke 18:1–8: The parable of the persistent widow"
    mayQuote: (found) =>
      isStatement(found) && (SOUNDS_SPOKEN.test(found.words) || !found.refs.every(isPassage)),
  },
  // "For God so loved … (John 3:16)"
  {
    form: form(
      String.raw`${SENTENCE_OF_LINE}(?=(?:[.!?]?[*_]*\s*[(—–]|[.!?][*_]*)[\s*_]*${REFERENCES}${VERSION}[).\s*_]*(?:\n|$))`,
    ),
    // "God loved us first (1 John 4:19)" is a point of an outline.
    mayQuote: (found) =>
      isStatement(found, 6) &&
      (SOUNDS_SPOKEN.test(found.words) ||
        isAnnounced(found) ||
        (isAmongVerses(found) && !IS_LABEL.test(found.before)) ||
        !/^\S?[*_]*\s*[(—–]/.test(found.after)),
  },
  // "People: I shall not want."
  {
    form: form(`(?<=${ITEM}${LINE_LABEL})${WORDS}${END_OF_LINE}`),
    mayQuote: (found) => isStatement(found) && isAmongVerses(found),
  },
  // "Luther: A Christian …", "- **Luther** — A Christian …"
  {
    form: form(
      String.raw`(?<=${ITEM}(?:${NAME}(?:\s*\([^()\n]*\)|,?\s+on\s+[^:.\n]{1,40})?|${OF_BOOK})${IS})(?=\p{Lu})${WORDS}${END}`,
    ),
    mayQuote: isBesideName,
  },
  // "Prayer is … — E. M. Bounds", "Prayer is … (Bounds)"
  {
    form: form(`${SENTENCE_OF_LINE}(?=${SIGNED})`),
    mayQuote: isSigned,
  },
  // Below "He observes:", or a heading that names nothing but a man, his words or a verse
  {
    form: form(
      String.raw`(?<=^(?:\s*\*\*[^\n]+\n)?)(?!${BULLET}|[#>*]|${REFERENCE})${WORDS}${END_OF_LINE}`,
    ),
    mayQuote(found) {
      const above = found.before || found.previous;
      return (
        isStatement(found) &&
        (INTRODUCES.test(above) ||
          (IS_NAME.test(above) && isOfWriter(above, found)) ||
          (IS_VERSE.test(above) && isOnly(found)))
      );
    },
  },
  {
    form: form(String.raw`(?<=(?:^|\n)${BULLET}[*_]*)(?!${REFERENCE})${WORDS}${END}`),
    mayQuote: (found) => isStatement(found) && isAnnounced(found),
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

/** In a list below "He observes:" */
const isAnnounced = ({ previous, before }: Found) =>
  INTRODUCES.test(leadIn(`${previous}\n${before}`));

const IS_LABEL = /:[*_]*\s+$/;
const FEWEST_OF_LINE = 3;
const LABEL_OR_PLACE = new RegExp(
  String.raw`^\P{L}*(?:[^.:\n]{1,40}[.:][*_]*\s+)?|[\s(—–]*${REFERENCE}.*$`,
  'gu',
);
/** Where most lines of a list or of a reading for two voices are verses, the others look like verses. */
function isAmongVerses({ before, after, isVerse }: Found): boolean {
  const others = [...before.split('\n').slice(0, -1), ...after.split('\n').slice(1)]
    .map((line) => line.replace(LABEL_OR_PLACE, ''))
    .filter((line) => line.split(' ').length >= FEWEST_OF_LINE);
  return others.length > 0 && others.filter(isVerse).length >= others.length / 2;
}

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

function isBesideName(found: Found): boolean {
  const line = found.before.split('\n').at(-1) ?? '';
  const [, book = ''] = /(?<!\*)\*([^*]+)\*(?!\*)/.exec(line) ?? [];
  return (
    versionNamedIn(line) !== undefined ||
    (book !== '' && isStatement(found) && found.isTitle(book)) ||
    (/:[*_\s]*$/.test(line) ? isOf(line, found) : isOfWriter(line, found))
  );
}

/** "*Prayer is …* (Bounds)" */
function isSigned(found: Found): boolean {
  const [signature = ''] = SIGNATURE.exec(found.after) ?? [];
  return !QUOTATION_MARK.test(found.words) && signature !== '' && isOf(signature, found);
}

const IS_MARKED = /^[\s.,;:)]*(?:\([^()]*)?\[\d/;
/** "names himself *I am*", "his remark, *I am*" */
const LEADS_TO = new RegExp(String.raw`(?:[,:—–]|${HAS_SAID}(?: \p{Ll}+){0,2})[*_\s]*$`, 'u');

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

/** Above a column of quotations. */
const QUOTES = new RegExp(
  String.raw`(?<!\b(?:we|you|I|people) )\b(?:sa(?:y|ys|id)|wr(?:ites|ote)|quot\w*|text)\b|${SAYING}`,
  'i',
);

function isQuotedCell({ before, words }: Found): boolean {
  const head = columnHead(before);
  const row = before.split('\n').at(-1) ?? '';
  const own = words.replace(
    new RegExp(String.raw`\[\d+\]|${REFERENCES}|${VERSION}|[*_]`, 'gu'),
    '',
  );
  const isOfVersion = versionNamedIn(head + row) !== undefined && !versionNamedIn(words);
  return head !== '' && own.trim().split(' ').length > 2 && (QUOTES.test(head) || isOfVersion);
}

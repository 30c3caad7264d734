/** How an answer sets words as those of another. Each reference of its text is one character here. */
import { versionNamedIn } from '@core/search/namedVersion';
import { SAYS } from '@core/text/sayingVerbs';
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
import { ADVERBS, isNamed, NAME, type Name, namesOf, SAYING, SPEAKS, WORDING } from './speakers';

export interface QuotationForm {
  /** Its group `words` are the words. */
  form: RegExp;
  isClaim?(found: Found): boolean;
}

export interface Found extends Omit<Context, 'next' | 'asked'>, Attribution {
  isSpeaker(name: Name): boolean;
  isTitle(words: string): boolean;
  /** Whether they are nearly those of a verse. */
  isKnownVerse(words: string): boolean;
  /** Whether they say what the verse beside them does. */
  isRetold(found: Attribution & { words: string }): boolean;
}

/** Without a quotation, which is looked up by itself. */
const WORDS = String.raw`(?<words>[^\s"“”„«»‘'[(|*_:](?:(?!\s[‘']\p{L})[^"“”„«»[(|\n])*?)`;
/** Of a sentence, or where its source is named. */
const END = String.raw`(?=[*_]*\s*(?:\[\d|${STOP}[*_]*(?:\s|$)|\(|\s[—–]\s|\||\n|$))`;
const END_OF_LINE = String.raw`(?=[.!?]?[*_]*\s*(?:\[\d|\(|\||\n|$))`;
const BULLET = String.raw`[ \t]*(?:[-*+•]|\d+[.)])[ \t]+`;
/** A line with what marks it as an item. */
const ITEM = String.raw`(?:^|\n)(?:(?!${REFERENCE})[^\p{L}\n"“”„«»#|])*`;
/** "**Always.** John 3:16: For God so loved …" */
const LABEL = String.raw`[.:!?][)*_]*\s+[*_]*`;
const SUBJECT = String.raw`(?:\b(?:[Hh]e|[Ss]he|[Tt]hey|[Ii]t|[Ww]e|[Yy]ou|who|and|text|verse|passage|writer|author|commentator|reformer)|${NAME}(?<![’']s)|${REFERENCE}\)?|,)`;
const HE_SPEAKS = String.raw`${SUBJECT}[*_]*${ADVERBS}\s+${SPEAKS}`;
const HIS_SAYING = String.raw`(?:\b(?:[Hh]is|[Hh]er|[Tt]heir)|\p{L}[’']s?)\s+(?:\p{Ll}+\s+){0,3}${SAYING}|\b(?:${WORDING}) (?:of|from|by) ${NAME}|\b[Tt]hese (?:${WORDING})`;
/** "One diary entry runs", "His motto for the rich man was short" */
const ITS_WORDS = String.raw`\b(?:entry|letter|diary|journal|epitaph|inscription|${WORDING}|motto|advice|prayer|verdict)\b[^.:;,!?\n“"]{0,40}\s(?:r[ua]ns?|goes|went|(?:is|was)(?: \p{Ll}+)?)`;
/** "J. C. Ryle says of pride" */
const SPEAKS_OF = String.raw`${NAME}\s+(?:says?|said|writes?|wrote|remark(?:s|ed)|comment(?:s|ed)|on)\s+(?:(?:of|about|on|against)\s+)?[^.:;!?\n“"]{1,40}(?=:)`;
/** "it like this", but neither "that men matter", which is a summary, nor "three things". */
const FEW_WORDS = String.raw`(?:\s+(?:(?!(?:that|of|about|against|for|from|how|why|what|whether|two|three|four|five|six|seven|several)\b)[^\s.:;!?"“”„«»()]+|\([^()\n]*\)|\[\d+\])){0,5}`;
/** "Memory verse", "the text of John 3:16 is", "here is John 3:16 in the King James Version" */
const VERSE_LABEL = String.raw`\b(?:[Vv]erse|[Tt]ext|[Hh]ere is)(?: of)?(?: ${REFERENCES})?(?: in)?`;
/** "Memory verses for the month", "Verses to read aloud", "From the King James Version" */
const VERSES_LABEL = String.raw`\b(?:[Mm]emory [Vv]erses|[Vv]erses to (?:learn|memori[sz]e|read|recite)|[Ff]rom the (?:\p{Lu}\p{L}+ ){1,4}(?:Version|Bible))\b[^.:;!?\n]{0,40}`;
/** "He observes:" */
const INTRODUCTION = String.raw`(?:${HE_SPEAKS}|${HIS_SAYING}|${SPEAKS_OF}|${ITS_WORDS}|${VERSE_LABEL}|${VERSES_LABEL})${FEW_WORDS}\s*(?:[:,]|(?<=\b(?:this|thus|so|follows)\s*)[—–])`;
const INTRODUCES = new RegExp(String.raw`${INTRODUCTION}[*_\s]*$`, 'u');

/** What a verse “reads” is said word for word. */
const READS = /\breads?:[*_\s]*$/;
/** "Memory verse:" */
const IS_LABELLED = new RegExp(String.raw`${VERSE_LABEL}[^.:]*:[*_\s]*$`, 'u');
/** A shorter one may well say what a verse does. */
const IS_SAYING = /^\p{Lu}(?:\S* ){5}/u;
const IS_LONG = /^(?:\S* ){5}/;
const SIGNATURE = new RegExp(String.raw`^\s*[(—–]\s*${NAME}`, 'u');
/** "The Bible says," */
const OF_BIBLE = new RegExp(String.raw`\b(?:Bible|Scriptures?) ${SAYS},\s*$`, 'u');

const IS_NAME = new RegExp(String.raw`^[\s#*_]*${NAME}[*_:\s]*$`, 'u');
/** Without quotation marks, what stands beside a man's name may be told of him, unless he speaks himself. */
const SPEAKS_HIMSELF = /\b(?:I|me|my|we|us|our|you|your|thou|thy|O)\b/;

/** What neither names him nor speaks of "him" is read as his. */
const isHisOwn = (heading: string, words: string) =>
  !/\b(?:he|him|his|she|her|who|whose)\b/i.test(words) &&
  !namesOf(heading).some((name) => isNamed(name.at(-1) ?? '', words));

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
    isClaim: (found) => isEmphasized(found, 2) || isBesideVerse(found) || isSigned(found),
  },
  // A few words in bold are a heading. What stands between two of them isn't bold.
  {
    form: /(?<![^\s("“‘—–])\*\*(?<words>[^*\s]+ [^*\n]+)(?<!\s)\*\*/g,
    isClaim: (found) => isEmphasized(found, 6) || isLabelled(found),
  },
  {
    form: form(String.raw`(?<=${INTRODUCTION}[ \t*_]*)${WORDS}${END}`),
    isClaim: isIntroduced,
  },
  {
    form: form(
      String.raw`(?<=\b(?:[Ii]n (?:(?:the|his|her|their)(?: own)? words(?: of [^,[\n]{2,40})?|${NAME}[’']s? (?:own )?words)|puts? it)[,:]\s)${WORDS}${END}`,
    ),
  },
  // "John 3:16 — For God so loved …"
  {
    form: form(
      String.raw`(?<=(?:${ITEM}|${LABEL})${REFERENCE}${VERSION}[)*_:]*\s*(?:[:.—–→=]|[-=]>|\s-\s|\n|(?<=[\s*_])(?=\p{Lu}))[*_\s]*)${WORDS}${END}`,
    ),
    isClaim: (found) =>
      IS_OF_VERSION.test(found.before) ||
      isBelowIntroduction(found) ||
      (/[:=>—–-][*_\s]*$/.test(found.before) && isTakenForVerse(found)),
  },
  // "For God so loved … (John 3:16)"
  {
    form: form(
      String.raw`(?<=${ITEM})(?=${HAS_WORDS.source})${WORDS}(?=[.!?]?[*_]*\s*[(—–]\s*${REFERENCES}${VERSION}[).\s*_]*(?:\n|$))`,
    ),
    // "God loved us first (1 John 4:19)" is a point of an outline.
    isClaim: (found) => SOUNDS_SPOKEN.test(found.words) && isTakenForVerse(found),
  },
  // "Luther: A Christian …", "- **Luther** — A Christian …"
  {
    form: form(
      String.raw`(?<=${ITEM}(?:${NAME})(?:\s*\([^()\n]*\))?[*_]*\s*(?:[:—–→=]|[-=]>|\s-\s)[*_\s]*)(?=\p{Lu})${WORDS}${END}`,
    ),
    isClaim: isUnderName,
  },
  // "Prayer is … — E. M. Bounds"
  {
    form: form(
      String.raw`(?<=${ITEM})(?=${HAS_WORDS.source})${WORDS}(?=[*_]*\s*[—–]\s*${NAME}[^\p{L}\n]*(?:\n|$))`,
    ),
    // "Its Founder – Christ" is a point of an outline.
    isClaim: ({ words, after, isSpeaker }) =>
      words.split(' ').length > 4 && namesOf(after.split('\n')[0] ?? '').some(isSpeaker),
  },
  // Below "He observes:", or a heading that is only a name
  {
    form: form(`^(?!${BULLET}|[#>])${WORDS}${END_OF_LINE}`),
    isClaim: ({ words, previous, isSpeaker }) =>
      INTRODUCES.test(previous) ||
      (IS_NAME.test(previous) && isHisOwn(previous, words) && namesOf(previous).some(isSpeaker)),
  },
  {
    form: form(String.raw`(?<=(?:^|\n)${BULLET}[*_]*)(?!${REFERENCE})${WORDS}${END}`),
    isClaim: isBelowIntroduction,
  },
  {
    form: new RegExp(
      String.raw`(?<=^[ \t]*\|(?:[^\n]*\|)?[ \t]*)(?<words>[^\s|"“”„«»][^|"“”„«»\n]*?)(?=[ \t]*(?:[(—–-]*[ \t]*${REFERENCES}${VERSION}[).\s]*)?\|)`,
      'gmu',
    ),
    isClaim: isQuotedCell,
  },
];

/** After a comma or in small letters it may be a summary, and after a colon a verse in other words. */
function isIntroduced(found: Found): boolean {
  const { before, words, after, isKnownVerse, isRetold } = found;
  if (/,[*_\s]*$/.test(before)) {
    return OF_BIBLE.test(before) && IS_SAYING.test(words) && !isKnownVerse(words);
  }
  if (READS.test(before)) return true;
  const isSentence = /^\p{Lu}/u.test(words) || IS_MARKED.test(after);
  return isSentence && (IS_LABELLED.test(before) || !isRetold(found));
}

/** In a list below "He observes:" */
function isBelowIntroduction({ previous, before }: Found): boolean {
  return INTRODUCES.test(leadIn(`${previous}\n${before}`));
}

/** Below "Memory verse for the week:" */
function isLabelled({ previous, before, words }: Found): boolean {
  const isVerse = words.split(' ').length >= FEWEST_OF_VERSE;
  return isVerse && IS_LABELLED.test(leadIn(`${previous}\n${before}`));
}

/** "*Prayer is …* (Bounds)" */
function isSigned({ words, after, isSpeaker, isTitle }: Found): boolean {
  const [signature = ''] = SIGNATURE.exec(after) ?? [];
  const isSentence = words.split(' ').length >= FEWEST_OF_VERSE && !isTitle(words);
  return isSentence && !QUOTATION_MARK.test(words) && namesOf(signature).some(isSpeaker);
}

/** A whole sentence beside a reference, unless it speaks to the reader or of the passage. */
function isTakenForVerse(found: Found): boolean {
  const { words, after, isSpeaker, isRetold } = found;
  const [teller = ''] = TELLS.exec(words) ?? [];
  return (
    (IS_SAYING.test(words) || (IS_LONG.test(words) && SOUNDS_SPOKEN.test(words))) &&
    !after.startsWith('?') &&
    !IS_TO_READER.test(words) &&
    !IS_ON_PASSAGE.test(words) &&
    !namesOf(teller).some(isSpeaker) &&
    !isRetold(found)
  );
}
const IS_ON_PASSAGE =
  /^(?:Here|This|These|The (?:psalmist|apostle|prophet|writer|verse|passage|chapter|parable|story)|Let (?:God|us)|Ask|Read|Notice|Note|Compare|Discuss|Show|Use|Write|Point)\b/;
/** "Noah builds the ark", as a verse never tells it */
const TELLS = new RegExp(
  String.raw`^(?!(?:The )?(?:God|L(?:ord|ORD))\b)${NAME}(?=\s+(?:\p{Ll}+ly\s+)?(?!is\b|has\b|was\b)\p{Ll}+s\b)`,
  'u',
);
/** As God, a prophet or an old Bible speaks, and no point of an outline. */
const SOUNDS_SPOKEN = /\b(?:I(?!\.)|me|my|mine|thou|thee|thy|ye|shall|hath)\b/;

const IS_MARKED = /^[\s.,;:)]*(?:\([^()]*)?\[\d/;
/** "John 3:16 (KJV):" */
const IS_OF_VERSION = new RegExp(String.raw`${REFERENCE},?\s*\(?[A-Z]{2,9}\)?[^\p{L}]*$`, 'u');

/** "names himself *I am*", "his remark, *I am*" */
const LEADS_TO = new RegExp(String.raw`(?:[,:—–]|${SAYS}(?: \p{Ll}+){0,2})[*_\s]*$`, 'u');

/** Emphasis alone claims nothing: it needs a speaker, a source's number or the words of a verse. */
function isEmphasized({ before, words, after, speakers, isTitle }: Found, fewest: number): boolean {
  // A quotation within it is looked up by itself.
  if (isTitle(words) || QUOTATION_MARK.test(words)) return false;
  const isMarked = words.split(' ').length >= fewest && IS_MARKED.test(after);
  return isMarked || (speakers.length > 0 && LEADS_TO.test(before));
}

/** "Galatians 6:2 says, *Bear …*", "**Key verse:** Galatians 6:2 – *Bear …*" */
const IS_AFTER_VERSE = new RegExp(
  String.raw`(?<!\()${REFERENCES}${VERSION}[*_]*(?:\s+${SAYS})?[*_]*\s*[,:=—–-]?[\s*_]*$`,
  'u',
);
/** Fewer words in italics may well be the answer's own. */
const FEWEST_OF_VERSE = 5;
/** "Prayer: Father, teach us", "The question: can he be saved", "What would you have done?" */
const IS_TO_READER = /^(?:\p{L}+ )?\p{L}+:|\?$/u;

/** A sentence in italics with its reference is a quotation; a part of the answer's own is not. */
function isBesideVerse({ before, words, after, isTitle }: Found): boolean {
  const isSentence = /^\p{Lu}/u.test(words) || !/\p{L}[*_\s]*$/u.test(before);
  return (
    isSentence &&
    words.split(' ').length >= FEWEST_OF_VERSE &&
    !IS_TO_READER.test(words) &&
    !isTitle(words) &&
    !QUOTATION_MARK.test(words) &&
    (IS_AFTER_VERSE.test(before) || REFERENCES_AFTER.test(after))
  );
}

function isUnderName({ before, words, isSpeaker }: Found): boolean {
  const line = before.split('\n').at(-1) ?? '';
  if (versionNamedIn(line)) return true;
  return namesOf(line).some(isSpeaker) && (/:[*_\s]*$/.test(line) || SPEAKS_HIMSELF.test(words));
}

/** Above a column of quotations. */
const QUOTES = new RegExp(
  String.raw`\b(?:sa(?:y|ys|id)|wr(?:ites|ote)|quot\w*|text)\b|${SAYING}`,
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
  return head !== '' && /\p{L}/u.test(own) && (QUOTES.test(head) || isOfVersion);
}

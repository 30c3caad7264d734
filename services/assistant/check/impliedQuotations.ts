/**
 * Words that an answer sets beside a verse or a name as if it quoted, but without quotation marks. Each of these
 * finds one way to do so:
 *
 *     inCell       | Romans 8:28 | All things work … |
 *     inItalics    *All things work …* (Romans 8:28)
 *     beforeName   Prayer is a habit. — J. C. Ryle
 *     afterLabel   **Ryle:** Prayer is a habit.
 *     belowLead    Ryle’s finest lines:
 *                  - Prayer is a habit.
 *     besideName   ### J. C. Ryle
 *                  Prayer is a habit.
 *     beforePlace  1. All things work … (Romans 8:28)
 *     afterStop    He was plain: Prayer is a habit.
 */
import { versionNamedIn } from '@core/search/namedVersion';
import { HAS_SAID, SAYING_CLAUSE, SAYS } from '@core/text/sayingVerbs';
import { CUE, isItem, isRow } from './answerSentences';
import { REFERENCE, VERSION, withoutOthersReferences } from './hiddenReferences';
import type { Setting } from './layout';
import { NAME } from './names';
import { countWords } from './printedWords';
import { HAS_QUOTATION_MARK } from './quotationMarks';
import { namesLexicon } from './quotingSentence';

export interface ImpliedQuotation {
  words: string;
  /** Where they begin and end in their sentence. */
  from: number;
  to: number;
  /** What stands beside them. */
  label: string;
  /** Whether they are given as quoted: by what leads up to them, or as a play sets them. */
  isSaid: boolean;
  /** In italics or after a bare name: his words, if a man is named */
  isSetApart: boolean;
  /** "- God is our refuge and our strength (Psalm 46:1)" may only tell what the verse says. */
  isSummary?: boolean;
}

/** With the line that has it, and what stands around that */
interface Sentence extends Setting {
  sentence: string;
  line: string;
  /** Whether a text names a verse or a writer */
  namesOrigin(text: string): boolean;
  namesPerson(text: string): boolean;
}

const IS_QUESTION = /\?[\s*_|]*$/;
/** "POLYCARP: How can I?", "**Ryle:** What is prayer but breath?", but not "**Ryle:** What did he teach?" */
const IS_PLAY = new RegExp(
  String.raw`^[\s*_]*\p{Lu}{3,}[*_]*:|^\W*\*\*${NAME}:\*\*(?!.*\b(?:he|his|him|she|her)\b)`,
  'u',
);

/** "The ‘yet’ of the prophets": a word in marks is no quotation. */
const TERM = /["“‘](\p{L}+)["”’]/gu;

export function findImplied({ sentence: own, ...setting }: Sentence): ImpliedQuotation[] {
  const { line } = setting;
  const sentence = own.replace(TERM, ' $1 ');
  const written = { ...setting, sentence };
  if (HAS_QUOTATION_MARK.test(sentence)) return [];
  if (sentence !== own) return isRow(line) ? [] : inItalics(written);
  if (isRow(line)) return inCell(written);
  const emphasized = inItalics(written);
  const isAsked = IS_QUESTION.test(sentence) && !IS_PLAY.test(sentence);
  if (emphasized.length > 0) return emphasized;
  if (isAsked) return afterStop(written);
  const finders = [beforeName, afterLabel, beforePlace, belowLead, besideName, afterStop];
  return finders.map((find) => find(written)).find((it) => it?.length) ?? [];
}

/** "Reasons", "the promises", "two good answers": they look like verbs. */
const BEFORE_NOUN = String.raw`(?:^[^\p{L}\p{Co}]*|\b(?:[Tt]he|[Hh]is|[Hh]er|[Tt]heir)\s|\p{L}[’']s\s|(?:\b(?:[Tt]wo|[Tt]hree|[Ff]our|[Ff]ive|[Ss]ix|[Ss]even|[Ss]ome|[Mm]any)|\d)\s(?:\p{Ll}+\s)?)`;
/** "Ryle sums up", "What Calvin teaches" */
const TELLS_VIEW =
  'sum|teach|taught|h[eo]ld|argu|maintain|stress|emphasi|tells? us (?:some|what|how|about|many|a few|two|three)';
/** "In one line each", "with a word on each" */
const NOT_BRIEFLY = String.raw`(?<!\b(?:[Oo]ne|two|three|four|five|six|seven|eight|nine|ten|eleven|twelve|thirteen|few|short|my own|(?:[Ii]n|with) an?)[ -])`;
/** "In his own words", "What to quote", "Text (KJV)" */
const SPEAKS_OF_QUOTING = new RegExp(
  String.raw`(?<!${BEFORE_NOUN})(?!${TELLS_VIEW})${SAYS}|\b[Ss]ayings?\b|${NOT_BRIEFLY}\b(?:[Ww]ords?|[Qq]uot\w+|[Ss]entences?|[Ll]ines?|[Mm]otto|[Pp]hrase|[Rr]emark|[Tt]ext|[Vv]erses?)\b`,
  'u',
);
const WORD_FOR_WORD =
  '(?:says|said|told|writes|wrote|puts? it|words|quot(?:e|ation)s?|lines?|observed?|sayings?|text)';
/** "Strong's definition", "BDB" */
const NAMES_MEANING = (text: string) =>
  namesLexicon(text) && (/\b(?:defin|entr|mean)/i.test(text) || countWords(text) < FEWEST);
/** "What he says", but not "Writes against" */
const HEADS_QUOTATIONS = new RegExp(
  `${NOT_BRIEFLY}\\b${WORD_FOR_WORD}(?! (?:against|about|to)\\b)`,
  'i',
);

const PLACE_FIRST = new RegExp(
  String.raw`^[\s*_|]*${REFERENCE}[*_)]*[:,–—-]?\s+(?=[*_]*\p{L})`,
  'u',
);

function inCell({ sentence, line, above, namesPerson }: Sentence): ImpliedQuotation[] {
  // "| Ziba | had to farm the land |"
  const isMeaning = NAMES_MEANING(above);
  const isSaid = isMeaning || (HEADS_QUOTATIONS.test(above) && !/^\P{L}*\p{Ll}/u.test(sentence));
  if (!isSaid && IS_QUESTION.test(sentence)) return [];
  // "| But thou, Bethlehem … (Micah 5:2) | Matthew 2:1 |"
  const beside = HAS_REFERENCE.test(sentence)
    ? ''
    : withoutOthersReferences(line.replace(sentence, '|'));
  const label = `${above} | ${beside}`;
  // "| Shamgar | slew six hundred men | Judges 3:31 |"
  const isSummary = !isSaid && HAS_REFERENCE.test(label);
  // "| Peter | Judas |"
  const isSetApart = IS_NAME.test(above.replace(/[\s|]+$/, '')) && namesPerson(above);
  const start = startOf(sentence);
  // "| Proverbs 20:1 Wine is a mocker |"
  const [place = ''] = PLACE_FIRST.exec(sentence.slice(start)) ?? [];
  const from = start + place.length;
  return cut(sentence, from + sentence.slice(from).search(/[^\s*_|]/), {
    label: `${place} ${label}`,
    isSaid,
    isSummary,
    isSetApart,
  });
}

const EMPHASIZED = /(?<![*_])([*_]{1,3})(?<words>[^*_\s][^*_\n]*)\1/gu;
const VERSE_BEFORE = new RegExp(String.raw`${REFERENCE}[\s*_,:(—–-]*$`, 'u');
const VERSE_BEHIND = new RegExp(String.raw`^[.,;]?[\s*_]*[(—–-]*[\s*_]*${REFERENCE}`, 'u');
const ENDS_WITH_COLON = /:[\s*_]*$/;
/** "*Doubting Castle* – Bunyan writes of it: …", but not "*…* — J. C. Ryle" */
const IS_LABEL_BEFORE = /^(?:\s*\[\d+\])*(?::|\s[–—]\s(?=(?:\S+\s+){6}))/;
/** "asks Wesley", but not "asked Luther to recant" */
const SAYS_NAME = String.raw`${HAS_SAID}\s+(?=${NAME}\P{L}*$)`;
/** "— J. C. Ryle", "(Luther, 1520)", "says Ryle", "Ryle says" */
const IS_SIGNED = new RegExp(
  String.raw`^[.,;]?\s*(?:(?:[—–]|\()\s*\p{Lu}|${SAYS_NAME}|(?:says|said|writes|wrote)\s+\p{Lu}|${NAME}\s+${HAS_SAID}\P{L}*$)`,
  'u',
);

/** "Ask: *Where have you seen His hand?*", for a class */
const IS_CUE = /(?:^|[^\p{L}])(?:[Aa]sk|[Ss]ay)(?: (?:them|her|him|the \p{Ll}+))?:[\s*_]*$/u;
/** "**The next morning** – The worm", but not "**Grace reigns.** – Luther" */
const BEFORE_ENTRY = /^\s[–—-]\s+["“]?(?=\p{L})/u;

/** "As Bunyan has it, *…*" */
const HAS_IT_SO = /\bAs [^,]* has it,\s*$/;
/** "*On the Incarnation*" */
const IS_TITLE = /^(?:(?:\p{Lu}[\p{L}’'-]*|an?|and|at|by|for|from|in|of|on|the|to|with)[\s,:]*)+$/u;

function inItalics({ sentence, above, namesBeside, namesPerson }: Sentence): ImpliedQuotation[] {
  const lead = ENDS_WITH_COLON.test(above) ? above : '';
  return [...sentence.matchAll(EMPHASIZED)].flatMap(({ 0: all, index, groups }) => {
    const words = groups?.words ?? '';
    const [before, after] = [sentence.slice(0, index), sentence.slice(index + all.length)];
    const label = `${before} ${after}`.trim() || namesBeside || lead;
    // "**Three questions** help, as Ryle saw": a part of the answer's own sentence
    const isPhrase = /^\p{Ll}/u.test(words);
    const isPart =
      (isPhrase && /\p{L}\s+$/u.test(before)) || /^,?(?:\s*\([^()]*\))?\s+[*_]*\p{Ll}/u.test(after);
    const isVerse =
      !isPhrase &&
      !words.endsWith('?') &&
      ([before, namesBeside].some((it) => VERSE_BEFORE.test(it)) ||
        [after, namesBeside].some((it) => VERSE_BEHIND.test(it)));
    const isGiven = !isPart || IS_SIGNED.test(after) || SPEAKS_OF_QUOTING.test(before);
    const isEntry =
      isItem(sentence) && all.startsWith('**') && BEFORE_ENTRY.test(after) && !namesPerson(after);
    const isLabel = words.endsWith(':') || IS_LABEL_BEFORE.test(after) || isEntry;
    // "**The simple cure** (v. 14)"
    const isHeading = isVerse && all.startsWith('**') && !/[.!]$/.test(words);
    const isTitle = !isVerse && IS_TITLE.test(words);
    if (
      !isGiven ||
      isLabel ||
      IS_CUE.test(before) ||
      isHeading ||
      isTitle ||
      !/[\p{L}\p{Co}]/u.test(label)
    )
      return [];
    const from = index + all.indexOf(words);
    const isSaid =
      isVerse ||
      label === lead ||
      ENDS_WITH_COLON.test(before) ||
      HAS_IT_SO.test(before) ||
      IS_SIGNED.test(after) ||
      SPEAKS_OF_QUOTING.test(label);
    return cut(sentence.slice(0, from + words.length), from, { label, isSaid, isSetApart: true });
  });
}

/** "Ryle told his students", "he wrote to Senfl" */
const HEARER = String.raw`(?: (?:to )?(?:(?:his|her|the|their) \p{Ll}+|him|her|them|us|${NAME}))?`;
/**
 * "Faith is a coin. — J. C. Ryle", "Faith is a coin, says Ryle", "What is faith? asks Ryle", "…, as Ryle put it",
 * "…, Ryle told his students"
 */
const BEFORE_NAME = new RegExp(
  String.raw`^(?<words>.*)(?:(?<=[.!?])\s+(?:[—–~]\s*|\((?=${NAME}\)\P{L}*$))|\s[—–]\s(?=${NAME}\P{L}*$)|,\s+(?:says|said|writes|wrote)\s+|(?:,|(?<=[?!]))\s+${SAYS_NAME}|,\s+as\s+(?=[^,]* it\P{L}*$)|,\s+(?:the )?(?=${NAME} (?:said|says|wrote|told|asked|answered|replied|cried|prayed)${HEARER}\P{L}*$))(?<name>${NAME})`,
  'u',
);

function beforeName({ sentence, namesPerson }: Sentence): ImpliedQuotation[] | undefined {
  const { words, name = '' } = BEFORE_NAME.exec(sentence)?.groups ?? {};
  // "In his first book, Watts wrote:"
  const isLead = ENDS_WITH_COLON.test(sentence);
  if (!words || isLead || HAS_REFERENCE.test(sentence)) return undefined;
  // "Who built the ark? (Noah)", "Noah built the ark. (True)", but not "Begin low. (Richard Hurd)"
  const isAnswer = /^\s*\(\p{Lu}\S*\)/u.test(sentence.slice(words.length));
  if (!namesPerson(name)) return undefined;
  return cut(words, startOf(sentence), { label: name, isSaid: !isAnswer });
}

/** What stands between a label and the words */
const BORDER = [
  // "Romans 8:28 says all things …", "while Romans 8:28 says, All things …"
  String.raw`(?<=^\P{L}*(?:(?:and|but|while) )?${REFERENCE} (?:says|reads|has|ends|adds)(?: the words)?,?)\s+(?!the words )(?!(?:\p{L}+ ){1,3}\p{L}{2,}ing\b)(?!(?:that|there|how|what|why|who|no|nothing|to|it|in)\b)(?=\p{L})`,
  // "Romans 8:28 All things …", "28 All things …"
  String.raw`(?<=^[^\p{L}\p{Co}]*${REFERENCE}[*_)]*)\s+(?=[*_]*\p{Lu})`,
  // "John 16:33. in the world ye shall have tribulation"
  String.raw`(?<=^[^\p{L}\p{Co}]*${REFERENCE}[*_)]*)\.[*_)]*\s+(?=[*_]*\p{L})`,
  // "Ryle writes, Prayer is …", "At dawn Pilate said, …"
  String.raw`(?<=^\P{L}*(?:\p{Lu}\p{Ll}* (?:[\p{Ll}\d]+ ){1,5})?(?!(?:After|As|Before|If|Since|When|While) )${NAME}(?: \p{Ll}+){0,2} (?:${SAYS}|say)${HEARER}),\s+(?=\p{Lu})`,
  // "As Ryle put it, prayer is …", "In the words of Ryle, …"
  String.raw`(?<=^\P{L}*(?:As|In|To) [^,:]*\b${WORD_FOR_WORD}\b[^,:]*),\s+`,
  // "**A.** …", in a catechism
  String.raw`(?<=^\P{L}*A)\.[*_]*\s+`,
  // "**Ryle:** …", "He writes: …", "Romans 8:28 – …"
  String.raw`[*_)]*(?::[*_]*\s+${CUE}|\s[—–→-]\s+)[*_]*`,
].join('|');
/** It may have a `second` label: "Reply: Paul has a list: …" */
const AFTER_LABEL = new RegExp(
  String.raw`^(?<label>[^:—–|\n]*?)(?<border>${BORDER})(?<second>[^:]{1,60}:\s+)?(?<words>[^|\n]+)\s*$`,
  'u',
);
const HAS_IT = / (?:says|reads|has|ends|adds),?$/;
const LONGEST_LEAD = 20;
const LONG_SENTENCE = 8;
/** "wrote in his journal", and "put it" before small letters */
const [LONGEST_OBJECT, LONGEST_VERB] = [4, 2];
/** "Ryle", "Ryle, p. 7", but not "Ryle disagreed" */
const IS_NAME = new RegExp(String.raw`^\P{L}*${NAME}[*_\s]*(?:$|[,([\d]|(?:on|in) )`, 'u');
/** "He was a monk", "Born in Eisleben", "A monk from Erfurt", "Hymns, letters, a journal", but not "A monk is a free man" */
const TELLS_OF_HIM =
  /^(?:(?:he|she|they|his|her|their|born)\b(?! who| that)|(?:(?:an?|the)(?: [\p{L}-]+){1,4} (?:from|of|who)\b|(?:an?\b|(?:[^\s,]+ ?){1,3},(?: [^\s,]+){1,3},)(?=[^.!]*$))(?!.*\b(?:is|are|has|can|will|must)\b))/iu;

/** "He takes it so", "that it is true", "to see the truth", "Romans 5:1 speaks of peace", "Brown notes that …": said of somebody's words */
const SUMMARY = new RegExp(
  String.raw`^\P{L}*(?:(?:[Hh]e(?! who| that)|[Ss]he|[Tt]hey(?! who| that)|[Hh]is|[Hh]er|[Tt]heir|to|that)\b|${REFERENCE})|^(?:\S+\s){1,6}${SAYS} (?:that|how|why)\b|^\P{L}*(?:When|After|Then|So)\b[^.]* (?:he|she|they)\b`,
  'u',
);
export const isSummary = (words: string): boolean => SUMMARY.test(words);

/** "The best-known line of his book is" */
const LINE_IS =
  /\b(?:line|motto|prayer|rule|saying|sentence|words?)\b[^:]*\b(?:is|are|was|were)(?: plain| short| simple| this| these)?\P{L}*$|[’']s (?:comment|remark)\b[^:]*$/iu;

/** "That night he wrote in his journal", but not "Nathan’s word to David was different" or "He notes that it is near" */
function isLead(label: string, isAnew: boolean): boolean {
  if (LINE_IS.test(label)) return true;
  const last = [...label.matchAll(new RegExp(SPEAKS_OF_QUOTING, 'gu'))].at(-1);
  if (!isAnew && /^\P{L}*What\b/u.test(label)) return false;
  const rest = label.slice(last?.index);
  return last !== undefined && countWords(rest) <= (isAnew ? LONGEST_OBJECT : LONGEST_VERB);
}

/** "Calvin, Institutes 3.2.7", but not "Luther (1483–1546)" */
const CITES_BOOK = /,[^()]*\d/;
/** "**Q: What does Augustine say of prayer?**" */
const ASKS_WHAT_HE_SAYS = new RegExp(
  String.raw`\b[Ww]hat d(?:oes|id) ${NAME} (?:say|write|ask|answer)\b`,
  'u',
);
const IS_ANSWER = /^\P{L}*(?:A|(?:The )?Answer)\P{L}*$/iu;

function afterLabel({
  sentence,
  line,
  above,
  isCatechism,
}: Sentence): ImpliedQuotation[] | undefined {
  const {
    label = '',
    border = '',
    second = '',
    words = '',
  } = AFTER_LABEL.exec(sentence.trimStart())?.groups ?? {};
  // "Isaiah (KJV: Esaias) is the prophet"
  const isInBrackets = /\([^)]*$/.test(label);
  if (!label.trim() || isInBrackets || countWords(label) > LONGEST_LEAD) return undefined;
  const isOfVerse = HAS_REFERENCE.test(label);
  const isAnew = /^\p{Lu}/u.test(second || words);
  // "**Ryle:** good on prayer"
  const isLabel = /[:–—-]/.test(border);
  const isLong = isLabel && countWords(words) >= LONG_SENTENCE;
  const isName = (isAnew || isLong) && IS_NAME.test(label);
  // "Romans 8:28 (KJV): …", but not "KJV: an old version"
  const isQuoted = isAnew && (versionNamedIn(label) !== undefined || isLedUpTo(line, above));
  // "Paul tells them: do not worry (Philippians 4:6)"
  const isRetold = !isAnew && ENDS_WITH_PLACE.test(sentence);
  const isOfWriter = ASKS_WHAT_HE_SAYS.test(above);
  const isAnswer = (isCatechism || isOfWriter) && IS_ANSWER.test(label);
  const isSaid =
    isQuoted ||
    isAnswer ||
    NAMES_MEANING(label) ||
    (isItem(line) && NAMES_MEANING(above)) ||
    (isName && CITES_BOOK.test(label)) ||
    (isLead(label + second, isAnew) && !isRetold);
  if (!isOfVerse && !isSaid && !(isName && !TELLS_OF_HIM.test(second + words))) return [];
  const start = sentence.search(/\S/) + label.length + border.length;
  // "GOD: Draw not nigh hither: put off thy shoes"
  // "2 Samuel 24:1 has the LORD: And again the anger …"
  const isTold = HAS_IT.test(label) && second !== '';
  const isWithin = (isOfVerse && !isTold) || (isName && !SPEAKS_OF_QUOTING.test(second));
  const from = start + (isWithin ? 0 : second.length);
  return cut(sentence, from, {
    label: isAnswer
      ? isOfWriter
        ? above
        : 'The catechism answers'
      : `${label} ${isWithin ? '' : second}`,
    isSaid,
    isSetApart: isName && isLabel && isWithin,
  });
}

/** "Ryle’s finest lines:", "**What to quote**", but not "Two answers from the commentaries:" */
const LEADS_TO_QUOTATIONS = new RegExp(
  String.raw`(?:${SPEAKS_OF_QUOTING.source})[^:\n]{0,25}(?::|\*\*)\P{L}*$`,
  'u',
);

/** "Ryle’s finest lines", "In his own words" */
const NAMES_QUOTATIONS = /\b(?:lines|quot\w+|sayings?|sentences|words)\b/i;

const isLedUpTo = (line: string, above: string) =>
  LEADS_TO_QUOTATIONS.test(above) &&
  !/\byou (?:can|could|may|might) say\b|\bsummar|\beach\b/i.test(above) &&
  (isItem(line) || ENDS_WITH_COLON.test(above));

/** "- **Martin Luther**", "### Martin Luther" */
const IS_PERSON = new RegExp(String.raw`^[\s#*_-]*${NAME}[\s*_:]*$`, 'u');
/** "Taught in Geneva", "Translated the Bible" */
const TELLS_OF_DEED = /^\p{Lu}\p{Ll}*(?:ed|ote|ught)\b/u;
const BEFORE_MEANING = /^[^:–—]*(?::|\s[–—])\s+/u;

/** "**People:** for his mercy endureth for ever", below what somebody else began */
const VOICE = /^\s*\*\*\p{Lu}[^*:]*:\*\*/u;

function belowLead({
  sentence,
  line,
  above,
  isOfQuotations,
  namesPerson,
}: Sentence): ImpliedQuotation[] | undefined {
  // "Sayings of the reformers", and below "**Martin Luther**" his
  const isHis = isOfQuotations && IS_PERSON.test(above) && namesPerson(above);
  const words = sentence.slice(startOf(sentence));
  if (isHis && isItem(sentence) && !TELLS_OF_HIM.test(words) && !TELLS_OF_DEED.test(words))
    return cut(sentence, startOf(sentence), { label: above, isSaid: true, isSetApart: true });
  // "Strong's gives these definitions:", and below "- ἔλεος: compassion"
  const [word = ''] = (NAMES_MEANING(above) && BEFORE_MEANING.exec(sentence)) || [];
  if (word) return cut(sentence, word.length, { label: `${above} ${word}`, isSaid: true });
  const isLed = isLedUpTo(line, above);
  if (!(isLed || ENDS_WITH_COLON.test(above)) || (isItem(line) && !isItem(sentence)))
    return undefined;
  const [voice = ''] = isItem(line) ? [] : (VOICE.exec(sentence) ?? []);
  // "What did they say?", and below it what happened
  const isSaid = isLed && (!isItem(line) || NAMES_QUOTATIONS.test(above));
  return cut(sentence, startOf(sentence) + voice.length, { label: voice || above, isSaid });
}

/** In a list; elsewhere the verse is retold. */
function beforePlace({ sentence }: Sentence): ImpliedQuotation[] | undefined {
  const place = isItem(sentence) ? ENDS_WITH_PLACE.exec(sentence) : null;
  return place
    ? cut(sentence.slice(0, place.index), startOf(sentence), {
        label: place[0],
        isSaid: false,
        isSummary: true,
      })
    : undefined;
}

const ENDS_WITH_PLACE = new RegExp(String.raw`\(${REFERENCE}${VERSION}\)\P{L}*$`, 'u');

/** "### Ryle", "**Galatians 6:2**" above, or "— J. C. Ryle" below, but not "# The Good Shepherd" */
const BESIDE_PARAGRAPH = new RegExp(
  String.raw`^\s*(?!.* on |\P{L}*The |.*\(${REFERENCE})(?:#+\s+[*_]*(?:${REFERENCE}|${NAME})[^\p{Ll}\n]*|\*\*[^"“:*\n]+\*\*|${REFERENCE}${VERSION}|[*_]*[—–].*)\s*$`,
  'mu',
);
const IS_SENTENCE = /^\P{L}*\p{Lu}.*[.!]\P{L}*$/u;

function besideName({
  sentence,
  line,
  above,
  namesBeside,
  namesOrigin,
}: Sentence): ImpliedQuotation[] | undefined {
  const [name = ''] = BESIDE_PARAGRAPH.exec(`${above}\n${namesBeside}`) ?? [];
  const isAlone = sentence === line && !isItem(line) && IS_SENTENCE.test(line);
  if (!isAlone || TELLS_OF_HIM.test(line) || !namesOrigin(name)) return undefined;
  return cut(sentence, 0, { label: name, isSaid: IS_CITED.test(line) });
}

const IS_CITED = /\[\d+\]|^\s*>/;

const STOP_WITHIN = /[:,][*_]*\s+(?=\p{Lu})/u;

function afterStop({ sentence }: Sentence): ImpliedQuotation[] {
  const stop = STOP_WITHIN.exec(sentence);
  if (!stop) return [];
  const from = stop.index + stop[0].length;
  return cut(sentence, from, { label: sentence.slice(0, stop.index), isSaid: false });
}

const HAS_REFERENCE = new RegExp(REFERENCE);
/** "- ", "2. ", "b) ", but not "A. W. Tozer" */
const ITEM_START = /^[\s|]*(?:[-+•*]|\(?(?:\d+|\p{L})[.)])\s+(?!\p{Lu}\.)/u;
const startOf = (sentence: string) => ITEM_START.exec(sentence)?.[0].length ?? 0;

const FEWEST = 3;
/** "John 11:35 – Jesus wept" */
const FEWEST_BESIDE_VERSE = 2;
/** The number of a source, a place in brackets, or who says it */
const AFTER_WORDS = new RegExp(
  String.raw`(?:,\s+(?!who\b)${SAYING_CLAUSE})?(?:\s*(?:\[\d+\]|\([^()]*\)|[—–][^—–]*$)|[\s*_|✔.!?\]])*$`,
  'u',
);

/** The words from there on, unless they are too few to be a quotation. */
function cut(
  text: string,
  start: number,
  { label, ...given }: Pick<ImpliedQuotation, 'label' | 'isSaid'> & Partial<ImpliedQuotation>,
): ImpliedQuotation[] {
  const from = start + text.slice(start).search(/[^\s>]|$/);
  const words = text.slice(from).replace(AFTER_WORDS, '');
  const isOfVerse = HAS_REFERENCE.test(label) && !given.isSetApart;
  if (countWords(words) < (isOfVerse ? FEWEST_BESIDE_VERSE : FEWEST)) return [];
  const to = from + words.length;
  const beside = HAS_REFERENCE.test(label) ? label : `${label} ${text.slice(to)}`;
  return [{ isSetApart: false, ...given, words, from, to, label: beside }];
}

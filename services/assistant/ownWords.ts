/**
 * Without quotation marks anything may be meant as another's words. So each sentence is cut at its stops.
 * What leads up to the rest, or signs it, names a man or a verse: "Ryle says:", "(Romans 8:1)". The rest is
 * a quotation where it is in print; where it is in none, it is the answer's own.
 */
import { HAS_SAID, SAYS, TO_SAY } from '@core/text/sayingVerbs';
import { VERSION } from './attribution';
import { REFERENCE } from './hiddenReferences';
import { HAS_QUOTATION_MARK } from './quotationMarks';
import { isLimit, isLittle, sensesOf } from './senses';
import { NAME, type Name, namesOf, SAYING } from './speakers';

/** From one character of a sentence up to another. */
export interface Stretch {
  from: number;
  to: number;
}

interface Part extends Stretch {
  text: string;
  /** The stops behind it. */
  border: string;
}

interface Known {
  isWriter(name: Name): boolean;
  isSpeaker(name: Name): boolean;
  isStranger(name: Name): boolean;
  isTitle(words: string): boolean;
  isInPrint(words: string): boolean;
}

interface Surroundings extends Known {
  /** What stands before and after the sentence, or in the cells beside it. */
  before: string;
  after: string;
  /** Whether those quote without quotation marks, too. */
  isAmongQuotations: boolean;
  /** At the head of its column, whoever an invented cell is given for. */
  columnHead: string;
  /** What of the sentence is in print. */
  printed?: Stretch;
  /** Whether words tell the verse that is named. */
  isRetold(words: string): boolean;
}

/** A reference in the middle of a sentence is one of its words. */
const LONE_REFERENCE = String.raw`(?<=^[^\p{L}]*|[(—–*|,:-]\s*)${REFERENCE}${VERSION}(?=\s*(?:[^\p{L}\s]|\p{Lu}|$))`;
/** But for those of "J. C. Ryle" */
const STOP = String.raw`(?:[:;,!?—–|()[\]{}*_>\n]|(?<!\b\p{Lu})\.|(?<=\s)-(?=\s)|(?<=\[)\d+(?=\])|${LONE_REFERENCE})`;
const STOPS = String.raw`\s*${STOP}(?:\s*${STOP})*\s*`;
const BORDER = new RegExp(STOPS, 'gu');
/** "Paul says that God is love" */
const BORDER_OF_QUOTATION = new RegExp(String.raw`(?:${STOPS}|\s)that\s+|${STOPS}`, 'gu');

/** Fewer words are met in print by chance. */
const FEWEST_PRINTED = 4;
const FIRST_WORDS = /^\P{L}*(?:\p{L}[\p{L}’'-]*\P{L}+){0,4}\p{L}[\p{L}’'-]*/u;
/** Fewer are a label. */
const FEWEST_OWN = 3;
const LONGEST_NAME = 4;
const LONGEST_SIGNATURE = 8;
/** What has more words of its own tells something itself, and leads up to no quotation. */
const [MOST_OF_LEAD, MOST_OF_SENTENCE] = [2, 1];

const HAS_REFERENCE = new RegExp(REFERENCE);
const IS_ONLY_REFERENCE = new RegExp(String.raw`^[^\p{L}]*${REFERENCE}${VERSION}[^\p{L}]*$`, 'u');
const ALL_REFERENCES = new RegExp(REFERENCE, 'g');
/** "Romans 8:28 – …", but not "Romans 8:28 is a promise" nor "Acts 2, and then …" */
const BEGINS_WITH_VERSE = new RegExp(
  String.raw`^[^\p{L}]*${REFERENCE}${VERSION}(?=\s*(?:[^\p{L}\s.]|\p{Lu}|$))(?!,\s+(?:and|or|then)\b)`,
  'u',
);
/** "Romans 12:18 says that …", which may not be so */
const VERSE_SAYS = new RegExp(
  String.raw`${REFERENCE}${VERSION}(?:\s\p{Ll}+)?\s${HAS_SAID}(?: us)? that\b`,
  'u',
);
/** "Ryle used to say that …" */
const USED_TO_SAY = new RegExp(
  String.raw`\b(?:used|liked|loved) to ${TO_SAY}(?: \p{Ll}+){0,2} that\b`,
  'u',
);
/** As a quotation stands beside its verse: in an item, in italics, after a colon or before a dash */
const IS_SET_BESIDE = new RegExp(
  String.raw`^[^\p{L}]*[-+•*_]|\s[*_]|\p{L}:\s|[—–-]\s*${REFERENCE}`,
  'u',
);
const IS_COLON = /^[^\p{L}.]*(?::|[—–]|\s-\s)/u;
/** In italics or bold, with the number of its source */
const IS_SET_OFF = /^[.,;:!?]*[*_]+[\s.,;:!?]*\[\d/;
/** "He observes", "His motto", "Memory verse", but not "Speaker notes", "Three points" */
const IS_SAYING = new RegExp(
  String.raw`(?!\b(?:notes|points|answers|reports|names)\b)${SAYS}|${SAYING}|\b(?:[Vv]erse|[Tt]ext|[Rr]eading)\b`,
  'u',
);
/** "Butler puts it like this", "To quote Ryle" */
const SAYS_SO = new RegExp(String.raw`${HAS_SAID}|${SAYING}|\b[Qq]uot|to (?:${SAYS})`, 'u');
/** "Turton answers that they contradict it": what he says is told already. */
const SAYS_THAT = new RegExp(
  String.raw`${SAYS} (?:us )?(?:that|who|what|how|why|whether|where|if)\b(?! (?:as|so)\b)`,
  'u',
);
/** "I would tell them", "You might ask", "Warn them", "To close", "In one sentence", "For the closing" */
const SAYS_MYSELF = /\b(?:I|me|[Ww]e|[Yy]our?|them|[Tt]o|In (?:an?|one)|For (?:an?|the))\b/;
/** "As the psalmist says", "Paul reminds his readers", "In his words", but not "they preached the gospel" */
const ENDS_WITH_SAYING = new RegExp(
  String.raw`(?:${HAS_SAID}|\b(?:used|liked|loved) to ${TO_SAY})(?:\s+(?:(?:to|the|his|her|their)\s+\p{L}+|(?:\p{Ll}+\s+)?\p{Ll}+s|us|him|her|them|again|elsewhere|\p{Lu}\p{L}+))?$|^[Ii]n\b.*\b(?:words?|phrase)(?: of\b.*)?$`,
  'u',
);
const LEADS_TO_EMPHASIS = new RegExp(`${REFERENCE}${VERSION}$|${SAYS}|${SAYING}`, 'u');
const HE_SAYS = new RegExp(
  String.raw`\b(?:[Hh]e|[Ss]he|[Ii]t|[Hh]is|[Hh]er)\b(?:\s+\S+){0,3}?\s+(?:${SAYS}|${SAYING})`,
  'u',
);
/** "He spoke in pictures, and they need time" */
const GOES_ON_ITSELF =
  /^[^\p{L}]*(?:and|but|or|nor|yet|each|whether|who|whom|whose|which|where|because|though|although)\b/u;
/** "says Bounds", "he writes in the same chapter", "as Calvin put it" */
const SAID_BY_HIM = new RegExp(
  String.raw`^(?:(?:as|so|thus)\s+)?(?:(?:(?:he|she|it)|${NAME})(?:\s+\p{Ll}+)?\s+${HAS_SAID}|${HAS_SAID}\s+(?:he|she|${NAME}|${REFERENCE}))`,
  'u',
);
/** "In the spring of that year, Luther wrote", "Three chapters earlier, Paul speaks": no clause of its own */
const IS_SETTING =
  /^(?![^\n]*\b(?:am|is|are|was|were|has|have|had|do|does|did|will|shall|can|could|may|might|must|would|should|I|we|you|he|she|it|they)\b)[^\p{L}]*(?:(?:After|Among|As|At|Before|By|During|For|From|In|Like|Near|On|Since|Through|To|Towards?|Under|Until|With|Without)\b|[^\n]*\b(?:ago|before|earlier|later)\b)/u;
/** "He listened, he preached, and he walked home", "Show that he teaches, grieves and speaks" */
const IS_LIST_OF_DEEDS =
  /(?:^[^\p{L}]*|[,;]\s)(he|she|they)\s[^,;]+,\s(?:and\s)?\1\s|\bthat (?:he|she|it)\s\p{Ll}+s,\s\p{Ll}+s\b/iu;
/** "Luther was a monk. He …" */
const TELLS_OF_HIM = /^[^\p{L}]*(?:He|His|She|Her|They|Their|It|Its|This)\b/iu;
/** In a block quotation, or after a dash, it belongs to what stands above it. */
const IS_SIGNATURE = /^\s*>|^[\s*_]*[—–]/;
const IS_ITEM = /^\s*(?:[-+•|]|\*(?!\*)|\d+[.)]|\*\*\p{L}+:)/u;
const GOES_ON = /^[^\p{L}]*\p{Ll}/u;
/** "That is Luther.", "So said Luther." */
const IS_AFTERWORD = /^[^\p{L}]*(?:That|Those|These|This|So|Thus)\b/u;

/** The longest stretch of a sentence, from stop to stop, that is in print. */
export function findPrinted(sentence: string, { isInPrint }: Known): Stretch | undefined {
  const parts = partsOf(sentence, BORDER_OF_QUOTATION);
  let longest: Stretch | undefined;
  for (const { from } of parts) {
    const rest = sentence.slice(from);
    const length = longest ? longest.to - longest.from : 0;
    if (countWords(rest) < FEWEST_PRINTED || rest.length <= length) break;
    if (!isInPrint(FIRST_WORDS.exec(rest)?.[0] ?? rest)) continue;
    const last = parts.findLast(({ to }) => {
      const words = sentence.slice(from, to);
      return words.length > length && countWords(words) >= FEWEST_PRINTED && isInPrint(words);
    });
    if (last) longest = { from, to: last.to };
  }
  return longest;
}

/** The answer's own words in a sentence, if it or a neighbour names another whose words they could be. */
export function findOwn(sentence: string, surroundings: Surroundings): Stretch | undefined {
  const { printed, isAmongQuotations, isTitle, isInPrint, isRetold } = surroundings;
  const parts = partsOf(sentence, BORDER);
  const isLead = parts.map((part) => leadsUp(sentence, part, surroundings));
  // "The end of mercy: in the words of Ames, …"
  const lead = isLead.findIndex((it, at) => it && !isLead[at + 1]);
  const isLabelled = lead < 0 && /^[^\p{L}]*:/u.test(parts[0]?.border ?? '');
  // "- **Ryle:** …", and below it "- Application: …"
  const isOthers = isLabelled && namesOf(surroundings.before).some(surroundings.isWriter);
  const rest = parts.slice(isLabelled ? 1 : lead + 1);
  const isSigned = rest.some((part) => isAside(sentence, part, surroundings));
  const isOfVerse = HAS_REFERENCE.test(rest.map(({ border }) => border).join(''));
  const isSetOff = rest.some(
    ({ text, border }) =>
      IS_SET_OFF.test(border) &&
      !border.includes(':') &&
      !isTitle(text) &&
      !speaksOfOne(text, surroundings),
  );
  const isNamed =
    lead >= 0 ||
    BEGINS_WITH_VERSE.test(sentence) ||
    isSigned ||
    isSetOff ||
    // "Paul says that even Barnabas was carried away (Galatians 2:13)"
    (isOfVerse && IS_SET_BESIDE.test(sentence) && !tellsOfOne(sentence, surroundings)) ||
    VERSE_SAYS.test(sentence) ||
    (USED_TO_SAY.test(sentence) && speaksOfOne(sentence, surroundings)) ||
    isNamedBeside(sentence, {
      ...surroundings,
      isAmongQuotations: isAmongQuotations && !isOthers,
    });
  if (!isNamed || (printed && isInDashes(sentence, printed))) return undefined;

  const own = rest
    .filter((part) => !isAside(sentence, part, surroundings))
    .flatMap((part) => {
      if (!printed) return [part];
      // What else stands before printed words leads up to them.
      const isChanged =
        (lead >= 0 || (isSigned && !isInPrint(part.text))) && part.to <= printed.from;
      return isChanged ? [part] : behind(part, printed.to);
    });
  const [first, last] = [own[0], own.at(-1)];
  const count = own
    .filter(({ text }) => !isTitle(text))
    .reduce((sum, { text }) => sum + countWords(text), 0);
  if (!first || !last || count < FEWEST_OWN) return undefined;

  // What a verse "says" is more than what it tells.
  const isBelowVerse = isOnlyName(surroundings.before, surroundings);
  const isSaid = lead >= 0 || BEGINS_WITH_VERSE.test(sentence) || isBelowVerse;
  const words = sentence.slice(first.from, last.to);
  const isQuestion =
    /^[^\p{L}]*\?/u.test(last.border) &&
    (lead < 0 ||
      /\bWho\b/.test(sentence) ||
      (/^\p{Ll}/u.test(first.text) && !SAYS_SO.test(sentence.slice(0, first.from))));
  if (isQuestion || isInPrint(words) || (!isSaid && isRetold(words))) return undefined;
  const [closing = ''] = /^[.!?]?[*_]+/.exec(last.border) ?? [];
  return { from: first.from, to: last.to + closing.length };
}

/** "You know his rule – … – and it has served us well" */
const isInDashes = (sentence: string, { from, to }: Stretch) =>
  /[—–]\s*$/.test(sentence.slice(0, from)) && /^\s*[—–]\s*\p{Ll}/u.test(sentence.slice(to));

/** Whether what stands up to the end of a part leads up to another's words. */
function leadsUp(sentence: string, { to, text, border }: Part, known: Known): boolean {
  // "A good text is Galatians 6:2, *…*"
  const isEmphasized =
    /\s[*_]+$/.test(border) &&
    /^[^\p{L}]*[^*_\s]+\s/u.test(sentence.slice(to)) &&
    LEADS_TO_EMPHASIS.test(text);
  if (isEmphasized && speaksOfOne(text, known)) return true;
  if (border.startsWith(','))
    return (
      ENDS_WITH_SAYING.test(text) &&
      (!SAYS_MYSELF.test(text) || speaksOfOne(text, known)) &&
      !IS_LIST_OF_DEEDS.test(sentence) &&
      !GOES_ON_ITSELF.test(sentence.slice(to))
    );
  if (!IS_COLON.test(border)) return false;
  const lead = sentence.slice(0, to);
  const isNamed = speaksOfOne(lead, known);
  // "Ryle finds it hard: he would rather wait"
  const goesOn = GOES_ON.test(sentence.slice(to));
  if (goesOn && !HAS_REFERENCE.test(lead) && TELLS_OF_HIM.test(sentence.slice(to))) return false;
  // "Moody adds the practical side: whoever has cheated should pay"
  const mostOwn = SAYS_SO.test(lead) ? (border.startsWith(':') ? 1 : Infinity) : MOST_OF_LEAD;
  if (goesOn && countWords(lead) > LONGEST_NAME)
    return isNamed && !SAYS_THAT.test(lead) && countOwn(lead) <= mostOwn;
  const isLabel = !HAS_REFERENCE.test(lead) && !SAYS_SO.test(lead);
  if (goesOn && isLabel && tellsOfHim(sentence.slice(to))) return false;
  return (
    isNamed ||
    (IS_SAYING.test(lead) && !SAYS_MYSELF.test(lead) && countOwn(lead) <= MOST_OF_LEAD) ||
    (/^[*_]/.test(border) && known.isTitle(text))
  );
}

/** "says Bounds", "(Bounds, 1907)" */
function isAside(sentence: string, { from, text }: Part, known: Known): boolean {
  const before = /[^\p{L}\p{N})]*$/u.exec(sentence.slice(0, from))?.[0] ?? '';
  const mayClose =
    before.includes(',') &&
    SAID_BY_HIM.test(text) &&
    !IS_SETTING.test(sentence.slice(0, from)) &&
    !IS_LIST_OF_DEEDS.test(sentence);
  const isApart = /[(\n—–]|\s-\s/.test(before) || mayClose;
  return isApart && countWords(text) <= LONGEST_SIGNATURE && speaksOfOne(text, known);
}

const tellsOfOne = (sentence: string, known: Known) =>
  countWords(sentence) <= FEWEST_OWN ||
  (IS_SAYING.test(sentence) && speaksOfOne(sentence.replace(ALL_REFERENCES, ''), known));

function isNamedBeside(sentence: string, surroundings: Surroundings): boolean {
  const { before, after, isAmongQuotations, columnHead, ...known } = surroundings;
  const isCell = sentence.includes('|');
  const isBelowItem = IS_ITEM.test(before) && IS_ITEM.test(sentence);
  if (isAmongQuotations && (isCell || isBelowItem)) return true;
  // "Dear Thomas,", "With love and thanks,"
  if ([before, sentence].some((it) => /,\s*$/.test(it))) return false;
  if (isCell)
    return [before, after, columnHead].some(
      (it) => isOnlyName(it, known) && (HAS_REFERENCE.test(it) || !tellsOfHim(sentence)),
    );
  const isSigned = IS_AFTERWORD.test(after) && speaksOfOne(after, known);
  if (isSigned && countWords(after) <= LONGEST_SIGNATURE) return true;
  // Below a question stands its answer.
  const isNextItem = IS_ITEM.test(after);
  if (isOnlyName(after, known) && !isNextItem && !/\?[^\p{L}]*$/u.test(sentence)) return true;
  if (isOnlyName(before, known) && !IS_SIGNATURE.test(before))
    return HAS_REFERENCE.test(before) || !tellsOfHim(sentence);
  if (/:[^\p{L}\p{Co}]*$/u.test(before))
    return (
      (speaksOfOne(before, known) || IS_SAYING.test(before)) && countOwn(before) <= MOST_OF_LEAD
    );
  const isLead =
    !isBelowItem &&
    !HAS_REFERENCE.test(before) &&
    !SAYS_THAT.test(before) &&
    !HAS_QUOTATION_MARK.test(before) &&
    countOwn(before) <= MOST_OF_SENTENCE &&
    (namesOf(before).some(known.isWriter) ||
      (SAYS_SO.test(before) && !/\bme\b/.test(before) && speaksOfOne(before, known)));
  const namesAnother = HAS_REFERENCE.test(sentence) || namesOf(sentence).some(known.isWriter);
  return isLead && !TELLS_OF_HIM.test(sentence) && !namesAnother;
}

/** Beside his name, "he was a monk" or "a monk from Erfurt" tells of a man, unless it names a source. */
const tellsOfHim = (sentence: string) =>
  !/\[\d/.test(sentence) &&
  (GOES_ON.test(sentence) || /\b(?:he|his|him|she|her)\b/i.test(sentence));

/** "J. C. Ryle", "Romans 8:1", alone on a line */
const isOnlyName = (text: string, { isWriter }: Known) =>
  !/^\s*#|(?<!\p{L})\p{Ll}/u.test(text) &&
  countWords(text) <= LONGEST_NAME &&
  (IS_ONLY_REFERENCE.test(text) || namesOf(text).some(isWriter));

/** What of a part stands behind a place. */
function behind(part: Part, place: number): Part[] {
  if (part.from >= place) return [part];
  return part.to > place
    ? [{ ...part, from: place, text: part.text.slice(place - part.from) }]
    : [];
}

function partsOf(sentence: string, border: RegExp): Part[] {
  const parts: Part[] = [];
  let from = 0;
  for (const found of [...sentence.matchAll(border), { 0: '', index: sentence.length }]) {
    const text = sentence.slice(from, found.index);
    const last = parts.at(-1);
    if (/[\p{L}\p{Co}]/u.test(text)) parts.push({ from, to: found.index, text, border: found[0] });
    else if (last) last.border += text + found[0];
    from = found.index + found[0].length;
  }
  return parts;
}

const NAMES_AND_SAYING = new RegExp(String.raw`\p{Lu}[\p{L}’']*|${SAYS}|${SAYING}`, 'gu');
/** How many words a text has beside names, and those that lead up to others. */
const countOwn = (text: string) =>
  sensesOf(text.replace(NAMES_AND_SAYING, '')).filter((word) => !isLittle(word) && !isLimit(word))
    .length;

const countWords = (text: string) => text.match(/\p{L}[\p{L}’'-]*/gu)?.length ?? 0;

/** Whether a text names a man or a verse whose words could stand beside it. */
const speaksOfOne = (text: string, { isSpeaker, isStranger }: Known) =>
  HAS_REFERENCE.test(text) ||
  HE_SAYS.test(text) ||
  // "**Tie-break:**", a word that old books don't have, is no man.
  namesOf(text).some(
    (name) => isSpeaker(name) || (isStranger(name) && (name.length > 1 || SAYS_SO.test(text))),
  );

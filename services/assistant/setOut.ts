/**
 * Words that an answer sets beside a verse or a name without quotation marks: "Romans 8:28 – …",
 * "**Ryle:** …", "*…* (John 3:16)", or a cell of a table.
 */
import { versionNamedIn } from '@core/search/namedVersion';
import { SAYING_CLAUSE } from '@core/text/sayingVerbs';
import { isRow } from './answerSentences';
import { REFERENCE } from './hiddenReferences';
import { NAME } from './names';
import { HAS_QUOTATION_MARK } from './quotationMarks';
import { SPEAKS_OF_QUOTING, VERSION, withoutOthersReferences } from './surroundings';
import { SOUNDS_OLD } from './verseLookUp';

interface SetOut {
  /** Where the words begin and end in their sentence. */
  from: number;
  to: number;
  /** What stands beside them. */
  label: string;
  /** Whether they are given as quoted: by what leads up to them, or as a play sets them. */
  isSaid: boolean;
  /** In italics or bold, right beside a verse */
  isVerse: boolean;
}

const FEWEST = 3;
const LONGEST_LABEL = 12;
/** "Ryle’s finest lines:", "**What to quote**" */
const LEADS_TO_QUOTATIONS = new RegExp(
  String.raw`(?:${SPEAKS_OF_QUOTING.source})[^:\n]{0,25}(?::|\*\*)\P{L}*$`,
  'u',
);
/** "Ryle holds that habits matter: …", "True or false: …" */
const TELLS_ITSELF = /\b(?:that|would|might|could|[Tt]rue or [Ff]alse)\b/;
const WORD_FOR_WORD = '(?:says|said|writes|wrote|puts? it|words|quote|observed?)';
/** "Ryle writes, Prayer is …", "As Ryle put it, prayer is …", "In the words of Ryle, …" */
const BEFORE_SPEECH = String.raw`(?<=^\P{L}*(?!As )${NAME} ${WORD_FOR_WORD}),\s+(?=\p{Lu})|(?<=^\P{L}*(?:As|In|To) [^,:]*\b${WORD_FOR_WORD}\b[^,:]*),\s+`;
/** "**Ryle:** …", "He writes: …", "Romans 8:28 – …" */
const AFTER_LABEL = new RegExp(
  String.raw`^(?<label>[^:—–|\n]*?)(?<border>${BEFORE_SPEECH}|[*_)]*(?::[*_]*(?=\s)|\s[—–-](?=\s))[\s*_]*)(?<words>[^|\n]+)\s*$`,
  'u',
);
/** "The end of mercy: in the words of Ames, …", "Reply: Paul has a list: …" */
const SECOND_LABEL = new RegExp(
  String.raw`^(?:[^:]{1,60}:|[^,:]{0,30}(?:${SPEAKS_OF_QUOTING.source})[^,:]{0,20},)\s+`,
  'u',
);
const ITEM = /^\s*(?:[-+•*]|\d+[.)])\s+/;
const EMPHASIZED = /(?<![*_])([*_]{1,3})(?<words>[^*_\s][^*_\n]*)\1/gu;
const VERSE_BESIDE = new RegExp(
  String.raw`${REFERENCE}(?:\s*\([^()]*\))?[\s*_,:(—–-]*$|^[.,;]?[\s*_]*[(—–-]*[\s*_]*${REFERENCE}`,
  'u',
);
/** The number of a source, a place in brackets, or who says it */
const AFTER_WORDS = new RegExp(
  String.raw`(?:,\s+${SAYING_CLAUSE})?(?:\s*(?:\[\d+\]|\([^()]*\)|[—–][^—–]*$)|[\s*_|✔.!?])*$`,
  'u',
);
/** "He was a monk", "a monk from Erfurt", "see his last letter" */
const TELLS_OF_HIM = /^(?:he(?! who| that)|she|his|her|an?|who|and|but|see)\b/i;
/** "A monk is a free man", "a monk needs no purse", but not "A monk from Erfurt" */
const IS_SENTENCE =
  /^(?:an?|and|but)\b[^,]*\b(?:(?:is|are|has|can|will|must|may|would)\b|(?<!\bwho )\p{Ll}{2,}s (?:the|an?|no|his|its|our)\b)/iu;
const tellsOfHim = (words: string) => TELLS_OF_HIM.test(words) && !IS_SENTENCE.test(words);
/** "### Ryle", "**Galatians 6:2**" above, or "— J. C. Ryle" below */
const BESIDE_PARAGRAPH = new RegExp(
  String.raw`^\s*(?:#[^"“\n]*|\*\*[^"“:*\n]+\*\*|${REFERENCE}${VERSION}|[*_]*[—–].*)\s*$`,
  'mu',
);
/** A whole sentence, which is no question */
export const IS_WHOLE = /^\P{L}*\p{Lu}[^?]*[.!]\P{L}*$/u;
const HAS_REFERENCE = new RegExp(REFERENCE);
/** "— J. C. Ryle", "(Luther, 1520)" */
const IS_SIGNED = /^[.,;]?\s*(?:[—–]|\()\s*\p{Lu}/u;
/** "Faith is a coin. — J. C. Ryle", "Faith is a coin, says Ryle", "…, as Ryle put it" */
const SIGNED_SENTENCE = new RegExp(
  String.raw`^(?<words>.*)(?:(?<=[.!?])\s+[—–]\s*|,\s+(?:says|said|writes|wrote)\s+|,\s+as\s+(?=.* it\P{L}*$))(?<name>${NAME})`,
  'u',
);
/** "I have no sword, he told them, …": an answer's own "I" has nobody who says it. */
const SPEECH = new RegExp(
  String.raw`^(?<words>.*?\b(?:I|[Mm]y|me)\b.*?),\s+(?<name>(?!as\b)${SAYING_CLAUSE})(?=[,.])`,
  'u',
);
/** "*Faith is a coin* is how Luther put it", but not "**A young man** should read Luther" */
const IS_SPOKEN = new RegExp(
  String.raw`^,?\s+(?!(?:and|but|so|can|could|may|must|should|will)\b)(?:${SAYING_CLAUSE}|(?:is|was)\b.*(?:${SPEAKS_OF_QUOTING.source}))`,
  'u',
);
/** "Keep thy sword by thy side (Matthew 26:52)": nobody writes so today. */
const ENDS_WITH_PLACE = new RegExp(String.raw`\(${REFERENCE}${VERSION}\)\P{L}*$`, 'u');
/** "Amen, for thou art my rock", in a list or not */
const LEAD = /^\P{L}*(?:(?:amen|yes|so|therefore|thus|then|now|and|but|for)\b,?\s+)*/iu;
const BEGINS_WITH_COLON = /^(?:\s*\[\d+\])*:/;
const HAS_SMALL_WORD = /(?<!\p{L})\p{Ll}/u;

const countWords = (text: string) => text.match(/\p{L}[\p{L}’'-]*/gu)?.length ?? 0;

/**
 * `above` is the head of a column, or leads up to the items of a list; `around` has the lines beside this
 * one that are only a name or a reference.
 */
export function setOutIn(sentence: string, line: string, above = '', around = ''): SetOut[] {
  if (HAS_QUOTATION_MARK.test(sentence) || sentence.includes('‘')) return [];
  if (isRow(line) && /\?[\s*_|]*$/.test(sentence) && !SPEAKS_OF_QUOTING.test(above)) return [];
  if (isRow(line))
    return cut(sentence, /^[\s*_|]*/.exec(sentence)?.[0].length ?? 0, {
      label: `${above} | ${withoutOthersReferences(line.replace(sentence, '|'))}`,
      isSaid: SPEAKS_OF_QUOTING.test(above),
    });

  const emphasized = [...sentence.matchAll(EMPHASIZED)].flatMap(({ 0: all, index, groups }) => {
    const from = index + all.indexOf(groups?.words ?? '');
    const [before, after] = [sentence.slice(0, index), sentence.slice(index + all.length)];
    // "**Three questions** help, as Ryle saw": a part of the answer's own sentence
    const isPhrase = /^\p{Ll}/u.test(groups?.words ?? '');
    const isPart =
      (isPhrase && /\p{L}\s+$/u.test(before)) ||
      (/^,?\s+[*_]*\p{Ll}/u.test(after) && !IS_SPOKEN.test(after));
    const label = `${before} ${after}`.trim() || around;
    const words = sentence.slice(0, from + (groups?.words?.length ?? 0));
    const isVerse =
      [before, after, around].some((it) => VERSE_BESIDE.test(it)) && !words.endsWith('?');
    const isSaid = isVerse || IS_SIGNED.test(after) || SPEAKS_OF_QUOTING.test(label);
    return /[\p{L}\p{Co}]/u.test(label) &&
      /\p{Ll}{2}\P{L}+\p{Ll}/u.test(words.slice(from)) &&
      !words.endsWith(':') &&
      ((isVerse && !isPhrase) || !isPart || SPEAKS_OF_QUOTING.test(before)) &&
      !BEGINS_WITH_COLON.test(after)
      ? cut(words, from, { label, isVerse, isSaid })
      : [];
  });
  if (emphasized.length > 0) return emphasized;

  const item = ITEM.exec(line)?.[0] ?? '';
  const signed = SIGNED_SENTENCE.exec(sentence) ?? SPEECH.exec(sentence);
  if (signed?.groups?.words && !HAS_REFERENCE.test(sentence))
    return cut(signed.groups.words, sentence.startsWith(item) ? item.length : 0, {
      label: signed.groups.name ?? '',
      isSaid: true,
    });
  const isLedUpTo =
    LEADS_TO_QUOTATIONS.test(above) &&
    (item !== '' || /:[\s*_]*$/.test(above)) &&
    !/\?\W*$/.test(sentence);
  const { label = '', border = '', words = '' } = AFTER_LABEL.exec(sentence)?.groups ?? {};
  if (label && countWords(label) <= LONGEST_LABEL) {
    const isOfVerse = HAS_REFERENCE.test(label);
    const isSaid = SPEAKS_OF_QUOTING.test(label);
    const hasVersion = versionNamedIn(label) !== undefined;
    if (hasVersion && !isOfVerse && /^\p{Ll}/u.test(words)) return [];
    const isQuoted = /[:,]/.test(border) && isSaid && /^\p{Lu}/u.test(words);
    if (!isOfVerse && ((!isQuoted && tellsOfHim(words)) || TELLS_ITSELF.test(label))) return [];
    // "Romans 8:28 (KJV): …", but not "KJV: an old version"
    const isName =
      isOfVerse === hasVersion && !HAS_SMALL_WORD.test(label.replace(/\([^()]*\)/g, ''));
    const [second = ''] = (!isOfVerse && SECOND_LABEL.exec(words)) || [];
    return cut(sentence, label.length + border.length + second.length, {
      label,
      isSaid: isLedUpTo || isName || isSaid,
    });
  }
  if (isLedUpTo && sentence.startsWith(item))
    return cut(sentence, item.length, { label: above, isSaid: true });
  const isOldVerse = SOUNDS_OLD.test(sentence) && ENDS_WITH_PLACE.test(sentence);
  if (isOldVerse && !label && !SPEAKS_OF_QUOTING.test(sentence))
    return cut(sentence, LEAD.exec(sentence)?.[0].length ?? 0, { label: sentence, isSaid: true });
  const [name = ''] = BESIDE_PARAGRAPH.exec(`${above}\n${around}`) ?? [];
  const [first = ''] = /\p{L}+/u.exec(sentence) ?? [];
  const isAlone = item === '' && sentence === line && IS_WHOLE.test(line) && !tellsOfHim(line);
  return name && isAlone && !name.includes(first)
    ? cut(sentence, 0, { label: name, isSaid: true })
    : [];
}

function cut(
  text: string,
  from: number,
  { label, isSaid, isVerse = false }: Pick<SetOut, 'label' | 'isSaid'> & Partial<SetOut>,
): SetOut[] {
  const words = text.slice(from).replace(AFTER_WORDS, '');
  if (countWords(words) < FEWEST) return [];
  const to = from + words.length;
  const beside = HAS_REFERENCE.test(label) ? label : `${label} ${text.slice(to)}`;
  return [{ from, to, label: beside, isSaid, isVerse }];
}

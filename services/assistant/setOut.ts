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
  /** In italics or after a bare name: his words, if a man is named */
  isSetApart: boolean;
}

const FEWEST = 3;
const LONGEST_LABEL = 12;
/** "Ryle’s finest lines:", "**What to quote**", but not "Two answers from the commentaries:" */
const LEADS_TO_QUOTATIONS = new RegExp(
  String.raw`(?!\b(?:answer|claim|command|comment|point|promise|reason|record|report)s\b)(?:${SPEAKS_OF_QUOTING.source})[^:\n]{0,25}(?::|\*\*)\P{L}*$`,
  'u',
);
/** "Ryle holds that habits matter: …", "True or false: …" */
const TELLS_ITSELF = /\b(?:that|would|might|could)\b/;
const WORD_FOR_WORD =
  '(?:says|said|writes|wrote|puts? it|words|quot(?:e|ation)s?|lines?|observed?|text)';
const HEADS_QUOTATIONS = new RegExp(WORD_FOR_WORD, 'i');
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
/** "Ryle", "Ryle on prayer", "Ryle, p. 7", but neither "Ryle disagreed" nor "Ryle’s point" */
const IS_NAME = new RegExp(String.raw`^\P{L}*${NAME}(?<![’']s)[*_\s]*(?:$|[,(]|on\b)`, 'u');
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
/** "He was a monk", "A monk from Erfurt", but not "A monk is a free man" */
const TELLS_OF_HIM =
  /^(?:(?:he|she|his|her)\b(?! who| that)|an?\b(?!.*\b(?:is|are|has|can|will|must)\b)[^.!]*$)/i;
/** "### Ryle", "**Galatians 6:2**" above, or "— J. C. Ryle" below */
const BESIDE_PARAGRAPH = new RegExp(
  String.raw`^\s*(?:#[^"“\n]*|\*\*[^"“:*\n]+\*\*|${REFERENCE}${VERSION}|[*_]*[—–].*)\s*$`,
  'mu',
);
/** A whole sentence, which is no question */
const IS_WHOLE = /^\P{L}*\p{Lu}[^?]*[.!]\P{L}*$/u;
const HAS_REFERENCE = new RegExp(REFERENCE);
/** "— J. C. Ryle", "(Luther, 1520)" */
const IS_SIGNED = /^[.,;]?\s*(?:[—–]|\()\s*\p{Lu}/u;
/** "Faith is a coin. — J. C. Ryle", "Faith is a coin, says Ryle", "…, as Ryle put it" */
const SIGNED_SENTENCE = new RegExp(
  String.raw`^(?<words>.*)(?:(?<=[.!?])\s+[—–]\s*|,\s+(?:says|said|writes|wrote)\s+|,\s+as\s+(?=.* it\P{L}*$))(?<name>${NAME})`,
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

const countWords = (text: string) => text.match(/\p{L}[\p{L}’'-]*/gu)?.length ?? 0;

/**
 * `above` is the head of a column, or leads up to the items of a list; `around` has the lines beside this
 * one that are only a name or a reference.
 */
export function setOutIn(sentence: string, line: string, above = '', around = ''): SetOut[] {
  if (HAS_QUOTATION_MARK.test(sentence) || sentence.includes('‘')) return [];
  if (isRow(line)) {
    const isSaid = HEADS_QUOTATIONS.test(above);
    return isSaid || !/\?[\s*_|]*$/.test(sentence)
      ? cut(sentence, /^[\s*_|]*/.exec(sentence)?.[0].length ?? 0, {
          label: `${above} | ${withoutOthersReferences(line.replace(sentence, '|'))}`,
          isSaid,
        })
      : [];
  }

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
      [before, after, around].some((it) => VERSE_BESIDE.test(it)) &&
      !isPhrase &&
      !words.endsWith('?');
    const isSaid = isVerse || IS_SIGNED.test(after) || SPEAKS_OF_QUOTING.test(label);
    return /[\p{L}\p{Co}]/u.test(label) &&
      /\p{Ll}{2}\P{L}+\p{Ll}/u.test(words.slice(from)) &&
      !words.endsWith(':') &&
      (isVerse || !isPart || SPEAKS_OF_QUOTING.test(before)) &&
      !BEGINS_WITH_COLON.test(after)
      ? cut(words, from, { label, isSaid, isSetApart: true })
      : [];
  });
  if (emphasized.length > 0) return emphasized;

  const item = ITEM.exec(line)?.[0] ?? '';
  const signed = SIGNED_SENTENCE.exec(sentence);
  if (signed?.groups?.words && !HAS_REFERENCE.test(sentence))
    return cut(signed.groups.words, sentence.startsWith(item) ? item.length : 0, {
      label: signed.groups.name ?? '',
      isSaid: true,
    });
  if (/\?\W*$/.test(sentence)) return [];
  const isLedUpTo = LEADS_TO_QUOTATIONS.test(above) && (item !== '' || /:[\s*_]*$/.test(above));
  const { label = '', border = '', words = '' } = AFTER_LABEL.exec(sentence)?.groups ?? {};
  if (label.trim() && countWords(label) <= LONGEST_LABEL) {
    const isAnew = /^\p{Lu}/u.test(words);
    // "Romans 8:28 (KJV): …", but not "KJV: an old version"
    const isOfVersion = isAnew && versionNamedIn(label) !== undefined;
    const isName = isAnew && IS_NAME.test(label);
    const isSaid =
      isOfVersion ||
      (isLedUpTo && isAnew) ||
      (SPEAKS_OF_QUOTING.test(label) && !TELLS_ITSELF.test(label));
    const isOfVerse = HAS_REFERENCE.test(label);
    if (!isOfVerse && (!(isName || isSaid) || TELLS_OF_HIM.test(words))) return [];
    const [second = ''] = (!isOfVerse && SECOND_LABEL.exec(words)) || [];
    const from = label.length + border.length + second.length;
    return cut(sentence, from, { label, isSaid, isSetApart: isName });
  }
  if (isLedUpTo && sentence.startsWith(item))
    return cut(sentence, item.length, { label: above, isSaid: true });
  const isOldVerse = SOUNDS_OLD.test(sentence) && ENDS_WITH_PLACE.test(sentence);
  if (isOldVerse && !label && !SPEAKS_OF_QUOTING.test(sentence))
    return cut(sentence, LEAD.exec(sentence)?.[0].length ?? 0, { label: sentence, isSaid: true });
  const [name = ''] = BESIDE_PARAGRAPH.exec(`${above}\n${around}`) ?? [];
  const [first = ''] = /\p{L}+/u.exec(sentence) ?? [];
  const isAlone =
    item === '' && sentence === line && IS_WHOLE.test(line) && !TELLS_OF_HIM.test(line);
  return name && isAlone && !name.includes(first)
    ? cut(sentence, 0, { label: name, isSaid: true })
    : [];
}

function cut(
  text: string,
  from: number,
  { label, ...given }: Pick<SetOut, 'label' | 'isSaid'> & Partial<SetOut>,
): SetOut[] {
  const words = text.slice(from).replace(AFTER_WORDS, '');
  if (countWords(words) < FEWEST) return [];
  const to = from + words.length;
  const beside = HAS_REFERENCE.test(label) ? label : `${label} ${text.slice(to)}`;
  return [{ isSetApart: false, ...given, from, to, label: beside }];
}

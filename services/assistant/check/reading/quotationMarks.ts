import { sentenceStarts } from '@core/text/sentences';
import { GOES_ON, isAtStart, isQuotedFrom, isSentence, textAround } from '../words/printedWords';
import { REFERENCE, VERSION } from './hiddenReferences';

/** What a reader takes for quotation marks, and what stands in them. */
const OTHER_MARKS: [RegExp, string][] = [
  [/^\s*```\w*/gm, ''],
  [/&#(?:8220|8221|x201[cd]);|[″〃]/gi, '"'],
  [/&(?:quot|[lr]dquo|bdquo|[lr]aquo|#34|#x22);/gi, '"'],
  [/&(?:apos|[lr]squo|sbquo|#39|#x27);/gi, "'"],
  [/„([^„“”]*)“/g, '“$1”'],
  [/[„«‹❮❝〝‟「『《〈]/g, '“'],
  [/[»›❯❞〞〟」』》〉]/g, '”'],
  [/＂|``|''/g, '"'],
  // “"Blessed are the meek." — Matthew 5:5”
  [/“\s*(["“][^"“”]+["”][^"“”\n]+)”/g, '$1'],
  [/["“]{2}([^"“”]+)["”]{2}/g, '“$1”'],
  // “It is “My.””
  [/(“[^“”]*)“([^“”]*)”(?=[^“”]*”)/g, '$1‘$2’'],
  // “Do not urge me to leave you. Paul writes, “Charity never faileth.”: a verse begins a speech that another one ends.
  [/“(?=[^“”"|\n]*(?:“[^“”]*”|"[^“”"]*")(?![^“”]*”))/g, ''],
  [/`(?=["“])([^`\n]+)`/g, '$1'],
  [/`([^`\n]+)`/g, '“$1”'],
  // "**A. To glorify God.**", of a catechism
  [/^([ \t]*)\*\*(A[.:])\s+(?![A-Z]\.)([^*\n]+)\*\*[ \t]*$/gm, '$1**$2** $3'],
  // "*Answer: there was a famine*"
  [/(?<!\*)(\*{1,3})(Answers?:)\s+([^*\n]+)\1/g, '$2 $1$3$1'],
  // "POLYCARP. I have served him", in a play
  [/^([\s*_]*(?![IVXLC]+\b)\p{Lu}{3,})\.(?=[*_]*\s+\p{Lu}\p{Ll})/gmu, '$1:'],
  [/(?<![\p{L}\p{N}_])_([^_\n]+)_(?![\p{L}\p{N}_])/gu, '*$1*'],
];

export const withUsualMarks = (text: string): string =>
  withWholeMarks(OTHER_MARKS.reduce((rest, [mark, usual]) => rest.replace(mark, usual), text))
    // "He calls him “cousin”, not “nephew”": the outer marks count.
    .replace(/(?<!\S)"[^"\n]*"/g, (quoted) =>
      quoted.replace(/“([^“”]*)”/g, '‘$1’').replace(/”([^“”]*)“/g, '’$1‘'),
    );

/** An item, a cell, a line with a label or its reference, and what stands above a signature */
const EACH_UNIT = /\n(?=[\s>]*(?:[-+•*|—–]|\d+[.)]\s|(?:\d )?\p{Lu}[\p{L} ]{1,20}\.? \d+:\d+))|\|/u;
const ORPHANS: [RegExp, string][] = [
  // “Then Jesus said, “All authority has been given to Me.
  [/(“[^“”]*?)(?=\s*(?:\([^()“”]*\d\)\.?)?[\s*_]*$)/, '$1”'],
  [/^([^"]*(?:"[^"]*"[^"]*)*"(?=\p{L})[^"]*?)(?=[\s*_]*$)/u, '$1"'],
  // And surely I am with you always.”
  [/^([^“”]*)”/, '$1'],
  [/^([^"]*(?:"[^"]*"[^"]*)*)(?<=\S)"(?!\p{L})([^"]*)$/u, '$1$2'],
];
/** A verse of a list may have only the beginning or the end of a speech: its mark says nothing of the other lines. */
function withWholeMarks(text: string): string {
  const units = text.split(new RegExp(`(${EACH_UNIT.source})`, 'u'));
  if (units.length === 1 && !/^\s*(?:[-+•>|]|\*\*?\S|\d+[.)]\s)/.test(text)) return text;
  return units
    .map((unit) => ORPHANS.reduce((rest, [orphan, whole]) => rest.replace(orphan, whole), unit))
    .join('');
}

export const HAS_QUOTATION_MARK = /["“”‘]/;
/** A quotation that isn't closed there. */
export const IS_OPEN = /“[^”]*$|^[^"]*"(?:[^"]*"[^"]*")*[^"]*$/;

/**
 * Only printed words stand in “double” marks, and what somebody says in a story in ‘single’ ones. A sentence that
 * is only a part of the print's begins or ends with "…".
 */
export function inPrintMarks(quoted: string, print = ''): string {
  const marked = withGaps(quoted, print)
    .replace(/^[‘'"]/, '“')
    .replace(/[’'"]$/, '”')
    // It ends where its verse does.
    .replace(/^(“[^”]*)$/, '$1”');
  const around = textAround(print, quoted);
  if (!around) return marked;
  const isBegun = !isAtStart(around.before);
  // A gap at the end stands for what follows.
  const goesOn = GOES_ON.test(around.after) && !/_\W*$/.test(quoted);
  if (!isSentence(quoted)) return marked.replace(/(?<!\.)[.!?](?=”$)/, goesOn ? ' …' : '$&');
  return marked
    .replace(/^“(?=\p{Lu})/u, isBegun ? '“… ' : '“')
    .replace(/(?<![.…])[.!?]?(?=”$)/, goesOn ? ' …' : '$&');
}

/** So many words before a sentence and of it tell whether the print has them together. */
const JOINT = 4;
/** “I am not as other men are. … This man went down justified” */
function withGaps(quoted: string, print: string): string {
  if (!print || isQuotedFrom(print, quoted)) return quoted;
  return sentenceStarts(quoted)
    .slice(1, -1)
    .filter((start) => !/…\s*$/.test(quoted.slice(0, start)))
    .filter((start) => {
      const before = quoted.slice(0, start).trim().split(/\s+/).slice(-JOINT);
      const after = quoted.slice(start).split(/\s+/).slice(0, JOINT);
      return !isQuotedFrom(print, [...before, ...after].join(' '));
    })
    .reduceRight((text, start) => `${text.slice(0, start)}… ${text.slice(start)}`, quoted);
}

export const inOwnMarks = (quoted: string): string =>
  quoted.replace(/^["“]/, '‘').replace(/["”]$/, '’');

const BEFORE = '[^\\p{L}"“”]*';

const ORIGINAL_WORD = String.raw`[\p{Script=Greek}\p{Script=Hebrew}][\p{Script=Greek}\p{Script=Hebrew}\p{M}’']*`;

/** Their group `words` stands in quotation marks. */
export const QUOTATIONS: RegExp[] = [
  // From an earlier paragraph, or an earlier verse than the one that stands before it.
  new RegExp(
    String.raw`(?<=^${BEFORE}(?:${REFERENCE}${VERSION}${BEFORE})?)(?=\p{L})(?![A-Z]+\))(?<words>[^"“”]*[^\s"“”])(?:”|(?<!\d)")(?!\p{L})`,
    'gu',
  ),
  // Up to its end, that of the paragraph, or the place there
  new RegExp(
    String.raw`(?:“|(?<!\S)["”]|["”](?![\s.,;:!?)\]|]|$))(?<words>[^"“”]*?)(?:["“”]|(?=\s*(?:[(—–-]\s*${REFERENCE}${VERSION}\)?[.\s]*)?$)|(?=\s*\(${REFERENCE}${VERSION}\)(?![^“”]*”)))`,
    'gu',
  ),
  /(?<![\p{L}\p{N}])[‘'](?<words>(?:[^‘’'"“”]|(?<=\p{L})[’'](?=\p{L}))+)[’'](?!\p{L})/gu,
  // Greek or Hebrew without marks
  new RegExp(
    String.raw`(?<![“"‘][^”"’]*)(?<words>${ORIGINAL_WORD}(?:[\s,·;.־]+${ORIGINAL_WORD}){2,})`,
    'gu',
  ),
];

/** Finds the lines of an answer that speak to the writer of the sermon, and not to its hearers. */
import { BY_MODEL, NOT_WHOLE } from '@contract/assistantService';
import { splitSentences } from '@core/text/sentences';

const LONGEST_LINE = 400;
const MOST_SENTENCES = 2;
const MOST_IN_BRACKETS = 3;

/**
 * The label must open the line and end in a colon or dash, so "Note the date" is no label.
 */
const LABEL =
  /^(?:a note on (?:the )?sources|note to (?:the )?writer|(?:(?:writer|author|editor)['’]?s|source|a) note|note|caveat)\b\s*[:—–-]\s*/i;

/** A preacher too speaks of a passage, a text, a record, and of the source of something. */
const SOURCES = '(?:sources?|excerpts?|passages?|quotations?|material)';
/**
 * These words alone do not make a remark; a word from SAYS_WHAT_LACKS must stand in the line too.
 * The look-ahead keeps "The sources of the Jordan" out.
 */
const NAMES_SOURCES = new RegExp(
  [
    'za riv',
    '(?:the|these) (?:sources|excerpts)(?! of)',
    `(?:provided|supplied|retrieved|available|source|library(?:['’]s)?) ${SOURCES}`,
    `${SOURCES} (?:provided|supplied|retrieved|in the library)`,
    `the library (?:has|holds|gives|offers|returned) (?:nothing (?:on|about)|(?:no|few|little) ${SOURCES})`,
  ]
    .map((words) => String.raw`\b${words}\b`)
    .join('|'),
  'i',
);
/**
 * The contraction stands outside the group because no word boundary comes before the "n" of
 * "don't".
 */
const SAYS_WHAT_LACKS =
  /\b(?:not|cannot|no|none|nothing|little|few|only|thin|scant|sparse|limited|silent|incomplete|missing|lacking|insufficient)\b|n['’]t\b/i;

/** What stands in brackets or italics by itself is seldom said to the hearers. */
const NAMES_WRITING =
  /\b(?:sources?|library|excerpts?|passages?|retriev\w*|za riv|writer|generator|could not find|couldn['’]t find|citations?|cited)\b/i;

/**
 * Each pattern is tied to the start of the text, so the same words further on in a sentence do not
 * count.
 */
const FOUND_NOTHING = new RegExp(
  [
    String.raw`(?:i|we) (?:could not|couldn['’]t|was unable to|were unable to|did not|didn['’]t|cannot|can['’]t) (?:find|locate|verify|confirm)\b[^.!?]{0,60}?\b(?:source|passage|excerpt|text|quot|record|reference|library|material|statement)`,
    String.raw`(?:there (?:is|are|was|were) )?no (?:\S+ )?(?:source|passage|excerpt|text|quotation|record|material)s? (?:(?:is|are|was|were) )?(?:found|available|provided|in the library)\b`,
    String.raw`(?:this|that|his|her|their|the)\b[^.!?]{0,60}? (?:is|are|was|were) not (?:included|preserved|quoted) here\b`,
  ]
    .map((pattern) => `^${pattern}`)
    .join('|'),
  'i',
);

/**
 * Blank lines and all others that are no remarks stay in the body, in their order.
 */
export function takeRemarks(answer: string): { body: string; remarks: string[] } {
  const remarks: string[] = [];
  const body = answer.split('\n').filter((line) => {
    const remark = remarkIn(line.trim());
    if (remark !== null) remarks.push(remark);
    return remark === null;
  });
  return { body: body.join('\n'), remarks };
}

function remarkIn(line: string): string | null {
  // Headings, quotations and long lines belong to the sermon, whatever words they hold.
  if (!line || line === BY_MODEL || /^[#>]/.test(line) || line.length > LONGEST_LINE) return null;
  const { text, isWrapped } = unwrap(line);
  // The whole line is compared, with its wrapping, but the note is given without it.
  if (line === NOT_WHOLE) return text;
  // This comes before the test for citations, so a labelled note may cite a source. A label with
  // nothing behind it gives an empty remark, which still counts, as only null means none.
  if (LABEL.test(text)) return text.replace(LABEL, '').trim();
  // A line that cites a source is taken as part of the sermon: "The sources say little of him
  // [3]." stays.
  if (/\[\d+\]/.test(text)) return null;
  const sentences = splitSentences(text).length;
  // Wrapping is itself a sign of a remark, so a wider list of words and one more sentence are
  // allowed, and no word of lack is needed.
  if (isWrapped && NAMES_WRITING.test(text) && sentences <= MOST_IN_BRACKETS) return text;
  // A bare line must meet stricter terms: two sentences at most and no double quotation marks.
  const isRemark =
    (FOUND_NOTHING.test(text) || (NAMES_SOURCES.test(text) && SAYS_WHAT_LACKS.test(text))) &&
    sentences <= MOST_SENTENCES &&
    !/["“”]/.test(text);
  return isRemark ? text : null;
}

/** Remarks often stand in brackets or in italics, or both. */
function unwrap(line: string): { text: string; isWrapped: boolean } {
  // The list mark goes first and is not counted as wrapping.
  const bare = line.replace(/^[-•]\s+/, '');
  let text = bare;
  // Takes off up to three layers. "**(Writer’s note — the year is a guess.)**" loses its asterisks
  // in the first round and its brackets in the second; the third finds nothing and stops.
  for (let times = 0; times < 3; times += 1) {
    const [, , inner = ''] = /^(\*\*?)([^*]+)\1$/.exec(text) ?? /^(__?)([^_]+)\1$/.exec(text) ?? [];
    const within = inner || inBrackets(text, '[', ']') || inBrackets(text, '(', ')');
    if (!within.trim()) break;
    text = within.trim();
  }
  return { text, isWrapped: text !== bare };
}

/** Empty unless the last bracket closes the first. */
function inBrackets(text: string, open: string, close: string): string {
  if (!text.startsWith(open)) return '';
  let depth = 0;
  for (let i = 0; i < text.length; i += 1) {
    if (text[i] === open) depth += 1;
    if (text[i] === close) depth -= 1;
    // In "(a) and (b)" the depth is back at zero after "(a)", before the end, so the outer
    // characters are no pair and must stay.
    if (depth === 0) return i === text.length - 1 ? text.slice(1, -1) : '';
  }
  return '';
}

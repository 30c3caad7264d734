/** Finds the lines of an answer that speak to the writer of the sermon, and not to its hearers. */
import { NOT_WHOLE } from '@contract/assistantService';
import { splitSentences } from '@core/text/sentences';

const LONGEST_LINE = 400;
const MOST_SENTENCES = 2;

const LABEL =
  /^(?:a note on (?:the )?sources|note to (?:the )?writer|(?:(?:writer|author|editor)['’]?s|source|a) note|note|caveat)\b\s*[:—–-]\s*/i;

/** A preacher too speaks of a passage, a text, a record, and of the source of something. */
const SOURCES = '(?:sources?|excerpts?|passages?|quotations?|material)';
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
const SAYS_WHAT_LACKS =
  /\b(?:not|cannot|no|none|nothing|little|few|only|thin|scant|sparse|limited|silent|incomplete|missing|lacking|insufficient)\b|n['’]t\b/i;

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
  if (!line || /^[#>]/.test(line) || line.length > LONGEST_LINE) return null;
  const text = unwrap(line);
  if (line === NOT_WHOLE) return text;
  if (LABEL.test(text)) return text.replace(LABEL, '').trim();
  const isRemark =
    NAMES_SOURCES.test(text) &&
    SAYS_WHAT_LACKS.test(text) &&
    splitSentences(text).length <= MOST_SENTENCES &&
    !/["“”]|\[\d+\]/.test(text);
  return isRemark ? text : null;
}

/** Remarks often stand in brackets or in italics, or both. */
function unwrap(line: string): string {
  let text = line.replace(/^[-•]\s+/, '');
  for (let times = 0; times < 3; times += 1) {
    const [, , inner = ''] = /^(\*\*?)([^*]+)\1$/.exec(text) ?? /^(__?)([^_]+)\1$/.exec(text) ?? [];
    const within = inner || inBrackets(text, '[', ']') || inBrackets(text, '(', ')');
    if (!within.trim()) break;
    text = within.trim();
  }
  return text;
}

/** Empty unless the last bracket closes the first. */
function inBrackets(text: string, open: string, close: string): string {
  if (!text.startsWith(open)) return '';
  let depth = 0;
  for (let i = 0; i < text.length; i += 1) {
    if (text[i] === open) depth += 1;
    if (text[i] === close) depth -= 1;
    if (depth === 0) return i === text.length - 1 ? text.slice(1, -1) : '';
  }
  return '';
}

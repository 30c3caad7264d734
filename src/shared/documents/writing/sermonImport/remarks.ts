/** Finds the lines of an answer that speak to the writer of the sermon, and not to its hearers. */

const LONGEST_LINE = 400;
const LONGEST_BARE_REMARK = 260;

const LABEL =
  /^(?:a note on (?:the )?sources|note to (?:the )?writer|(?:(?:writer|author|editor)['’]?s|source|a) note|note|caveat)\b\s*[:—–-]\s*/i;

const NAMES_SOURCES =
  /\b(?:sources?|library|excerpts?|passages?|retriev\w*|za riv|writer|generator|could not find|couldn['’]t find|citations?|cited)\b/i;

const ADDRESSES_HEARERS =
  /\b(?:brethren|beloved|brothers and sisters|dear friends|let us|you and i|amen)\b/i;

/** A few words further on in the same sentence. */
const SOON = String.raw`[^.!?]{0,60}?\b`;
const REMARKS = [
  String.raw`(?:(?:the|these|those|my|our)\s+)?(?:(?:provided|available|retrieved|supplied|given|library)\s+)?(?:source material|sources?|excerpts?|passages?|retrieved (?:text|material|passages?)|(?:za riv )?library(?: sources| material)?|records?|texts?|material)\b${SOON}(?:thin|limited|sparse|scant|silent|incomplete|missing|lacking|insufficient|do(?:es)? not (?:contain|include|address|say|record|give|supply|cover|have|speak)|(?:is|are|was|were) not (?:present|included|found|available|preserved|quoted|provided|given|in the))`,
  String.raw`(?:this|that|his|her|their|the)\b${SOON}(?:is|are|was|were) not (?:present|included|found|available|preserved|quoted) (?:here|in (?:the )?(?:provided |available )?(?:sources|excerpts|passages|library))`,
  String.raw`(?:i|we) (?:could not|couldn['’]t|was unable to|were unable to|did not|didn['’]t|cannot|can['’]t) (?:find|locate|verify|confirm)\b${SOON}(?:source|passage|excerpt|text|quot|record|reference|library|material|statement)`,
  String.raw`(?:there (?:is|are|was|were) )?no (?:\S+ )?(?:source|passage|excerpt|text|quotation|record|material)s?\b${SOON}(?:was|were|is|are|found|available|in the library|provided)\b`,
  String.raw`(?:the )?(?:library|sources?|excerpts?|retrieval) (?:returned|gave|provided|yielded|offered) (?:no|nothing|little|few|only)\b`,
].map((pattern) => new RegExp(`^${pattern}`, 'i'));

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
  const { text, isWrapped } = unwrap(line);
  if (LABEL.test(text)) return text.replace(LABEL, '').trim();
  if (/\[\d+\]/.test(line)) return null;
  const sentences = text.match(/[.!?](?=\s|$)/g)?.length ?? 0;
  const isRemark = isWrapped
    ? NAMES_SOURCES.test(text) && sentences <= 3
    : sentences <= 2 &&
      text.length <= LONGEST_BARE_REMARK &&
      !/["“”]/.test(text) &&
      !ADDRESSES_HEARERS.test(text) &&
      REMARKS.some((pattern) => pattern.test(text));
  return isRemark ? text : null;
}

/** Remarks often stand in brackets or in italics, or both. */
function unwrap(line: string): { text: string; isWrapped: boolean } {
  let text = line.replace(/^[-•]\s+/, '');
  let isWrapped = false;
  for (let times = 0; times < 3; times += 1) {
    const [, , inner = ''] = /^(\*\*?)([^*]+)\1$/.exec(text) ?? /^(__?)([^_]+)\1$/.exec(text) ?? [];
    const within = inner || inBrackets(text, '[', ']') || inBrackets(text, '(', ')');
    if (!within.trim()) break;
    text = within.trim();
    isWrapped = true;
  }
  return { text, isWrapped };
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

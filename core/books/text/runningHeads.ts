/** What a page break leaves in a scanned periodical: running heads, and words cut in two. */
import { MONTH_NAMES } from '../../calendar';

// A head has only one bracket. With both it is a date in the text: "[June 25, 1850.]".
const MONTH = String.raw`\[(?:${MONTH_NAMES.join('|')})(?![^[]{0,40}\])`;
const YEAR = String.raw`\d{4}\.\](?<!\[[^\]]{0,40}\])`;
const HINT = new RegExp(`${YEAR}|${MONTH}`);
const HEADS = [
  // "1846.] The Harbinger. 125"
  new RegExp(String.raw`${YEAR}\s+[^.]{0,50}\.(?:\s+\d{0,4}\s*|$)`, 'g'),
  // "126 The Harbinger. [March,"
  new RegExp(String.raw`[^.]{0,45}\.\s+${MONTH}[,.]?(?:\s+|$)`, 'g'),
  new RegExp(String.raw`^\s*\d{1,4}\s+[^.[]{0,60}${MONTH}[,.]?(?:\s+|$)`),
];

export function stripRunningHeads(text: string): string {
  if (!text || !HINT.test(text)) return text;
  return HEADS.reduce((rest, head) => rest.replace(head, ''), text)
    .replace(/\s{2,}/g, ' ')
    .trim();
}

export function isRunningHead(text?: string | null): boolean {
  const line = (text ?? '').trim();
  return line.length <= 70 && HINT.test(line) && stripRunningHeads(line) === '';
}

/** Its last number that is not a year. */
export function pageFromRunningHead(text?: string | null): number | null {
  const numbers = text?.match(/\b\d{1,4}\b/g)?.map(Number);
  return numbers?.findLast((number) => number < 1500 || number > 2100) ?? null;
}

export function joinHyphenated(texts: readonly string[]): string[] {
  const joined = [...texts];
  for (const [index, text] of joined.entries()) {
    if (!/[a-z]-$/.test(text.slice(-2))) continue;
    const next = joined.findIndex((later, i) => i > index && later.trim() && !isRunningHead(later));
    const [start, word] = /^([a-z]{1,20})\b\s*/.exec(joined[next] ?? '') ?? [];
    if (!start) continue;
    joined[index] = text.slice(0, -1) + word;
    joined[next] = joined[next]?.slice(start.length) ?? '';
  }
  return joined;
}

/** Copies with broken words joined. A running head keeps its place, and its page, without text. */
export function cleanSectionParagraphs<Paragraph extends { text?: string; page?: number | null }>(
  paragraphs: readonly Paragraph[],
): (Paragraph & { text: string })[] {
  const texts = joinHyphenated(paragraphs.map(({ text }) => text ?? ''));
  return paragraphs.map((paragraph, index) => {
    const text = texts[index] ?? '';
    if (!isRunningHead(text)) return { ...paragraph, text: stripRunningHeads(text) };
    return { ...paragraph, text: '', page: paragraph.page ?? pageFromRunningHead(text) };
  });
}

/** The marks [2] that name the sources of a quotation. */
import type { AssistantSource } from '@contract/assistantService';
import { plainWords } from '@core/text/plainWords';
import { STOP } from './answerSentences';
import { REFERENCE } from './hiddenReferences';

/** But not that of a note: ‹found in J. C. Ryle [9]› */
const MARKS = String.raw`(?:\s*\[\d+\](?![^‹›]*›))+`;
export const IN_PARENTHESES = String.raw`\([^()]*\)`;
const SENTENCE_END = String.raw`${STOP}\s+(?=\p{Lu}|${REFERENCE})`;
/** Up to the end of the sentence or the next quotation. */
const SAME_SENTENCE = String.raw`(?:${IN_PARENTHESES}|(?!${IN_PARENTHESES}|["“”]|${SENTENCE_END}|\n(?!>))[\s\S])*?`;
const MARKS_AFTER = new RegExp(`^(${SAME_SENTENCE})(${MARKS})`, 'u');
const MARKS_BESIDE = new RegExp(
  String.raw`^(.?[^\p{L}\p{N}\n]*?(?:${IN_PARENTHESES})?[.,;:]?)(${MARKS})`,
  'u',
);
/** The last in its sentence, unless it belongs to an earlier quotation or to the note after one. */
const MARKS_BEFORE = new RegExp(
  String.raw`(?<!["”][.,;:]?(?:\s*${IN_PARENTHESES})?\s*)(${MARKS})(?![^()]*\)|[\s\S]*\[\d)(${SAME_SENTENCE})$`,
  'u',
);
const CLOSES = /^\s*["“]?[^"“”]*["”]([\s\S]*)/;
/** "[Ann Ames, On Mercy, 1850]" */
const WRITTEN_OUT = /\s*\[([^[\],]+(?:,[^[\],]+){2,})\]/g;
/** But "[Peter, James, and John]" and "[born in Ireland, 1788, died in Bethany]" name none. */
const CITES_BOOK = /^\W*\p{Lu}[^,]*,\W*\p{Lu}.*,\s*(?:\d{4}|pp?\. ?\d+)\s*(?:,|$)/u;

/** Those that belong to a quotation, and the text around it without them. */
export function readMarks(before: string, words: string, after: string) {
  // With the last letter, for it may end the sentence.
  const ending = words.slice(-1) + after;
  const beside = MARKS_BESIDE.exec(ending);
  const earlier = beside ? null : MARKS_BEFORE.exec(before);
  if (earlier) return { marks: earlier[1], before: before.replace(MARKS_BEFORE, '$2'), after };
  const [all = '', between = '', marks = ''] = beside ?? MARKS_AFTER.exec(ending) ?? [];
  return { marks, before, after: (between + ending.slice(all.length)).slice(words ? 1 : 0) };
}

/** Those of a quotation that the next paragraph closes. */
export function marksOfOpen(next: string): string {
  const [, rest = ''] = CLOSES.exec(next) ?? [];
  return MARKS_AFTER.exec(rest)?.[2] ?? '';
}

/** A source written out gets its number; one that the answer does not have goes. */
export function nameSources(text: string, sources: readonly AssistantSource[]): string {
  return text.replace(WRITTEN_OUT, (all, parts: string) => {
    const words = plainWords(parts);
    const named = sources.find(({ title }) => title && words.includes(plainWords(title)));
    if (named) return ` [${named.n}]`;
    return CITES_BOOK.test(parts) ? '' : all;
  });
}

export const numbersIn = (marks: string) =>
  [...marks.matchAll(/\[(\d+)\]/g)].map(([, n]) => Number(n));
export const withoutMarks = (text: string) => text.replace(new RegExp(MARKS, 'g'), '');

const MARKS_AT_START = new RegExp(`^${MARKS}`);
/** Without the source's number there, which would seem to say so. */
export const insertNote = (text: string, at: number, note: string) =>
  `${text.slice(0, at)} ${note}${text.slice(at).replace(MARKS_AT_START, '')}`;

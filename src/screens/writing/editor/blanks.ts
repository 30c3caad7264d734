/** The words that the handout leaves blank go with the text, from block to block. */
import { oneLine } from '@core/text/oneLine';
import type { WritingDoc } from '@/shared/documents/writing/document';
import { findRefs } from '@/shared/documents/writing/references';
import { htmlToText } from '@/store/study/plainText';

export function blanksIn({ blanks = [] }: WritingDoc, blockId: string): string[] {
  return blanks.filter(({ bid }) => bid === blockId).map(({ text }) => text);
}

/** With spaces in their place. */
export function withoutRefs(text: string): string {
  const refs = findRefs(text).map(({ raw }) => raw);
  return refs.reduce((rest, ref) => rest.replaceAll(ref, ' '.repeat(ref.length)), text);
}

/** Those of the words that are in the text which has come to a block are blank there too. */
export function withBlanks(
  doc: WritingDoc,
  words: string[],
  { id: bid, html }: { id: string; html: string },
): WritingDoc {
  const text = oneLine(htmlToText(html));
  const prose = withoutRefs(text);
  const known = blanksIn(doc, bid);
  // The name of a book that comes along in a reference was no blank.
  const isIn = (word: string) => (/\d/.test(word) ? text : prose).includes(word);
  const come = words.filter((word) => isIn(word) && !known.includes(word));
  if (come.length === 0) return doc;
  const blanks = [...new Set(come)].map((text) => ({ bid, text }));
  return { ...doc, blanks: [...(doc.blanks ?? []), ...blanks] };
}

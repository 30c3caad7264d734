/** The sentences of an answer, whether they stand in a text, a list or a table. */
import { HEADING, SENTENCE_START } from './surroundings';

export const isRow = (line: string) => /^\s*\|/.test(line);

/** Changes each sentence or cell; headings stay. What it gets, and what lies between, is the whole text. */
export function mapSentences(
  text: string,
  change: (sentence: string, line: string) => string,
): string {
  return text
    .split(/(?<=\n)/)
    .map((line) => {
      const [heading = ''] = isRow(line) ? [] : (HEADING.exec(line) ?? []);
      const sentences = isRow(line)
        ? line.split(/(?<=\|)/)
        : sentencesOf(line.slice(heading.length));
      return heading + sentences.map((sentence) => change(sentence, line)).join('');
    })
    .join('');
}

/** A quotation of several sentences stays whole, and a number or a reference alone is no sentence. */
function sentencesOf(line: string): string[] {
  const sentences: string[] = [];
  let begun = '';
  for (const piece of line.split(SENTENCE_START)) {
    begun += piece;
    const isQuotationOpen = (begun.match(/["“”]/g)?.length ?? 0) % 2 === 1;
    if (isQuotationOpen || !/\p{L}/u.test(begun)) continue;
    sentences.push(begun);
    begun = '';
  }
  return [...sentences, begun];
}

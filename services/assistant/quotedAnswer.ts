/** The answer without a language model: the passages themselves. */
import type { AssistantSource } from '@contract/assistantService';
import { pieceOf } from './sources';

export interface Quotation {
  source: AssistantSource;
  /** Words of the source, as they stand. */
  words: string;
}

/** In a sermon the first sentence is a note to its writer, and stays out of the text. */
export function quotedAnswer(quotations: Quotation[], mode: string, whyNoModel: string): string {
  const introduction = `${mode === 'sermon' ? 'Note: ' : ''}${whyNoModel}, so these are passages that the search finds, in their own words.`;
  const quoted = quotations.map(({ source, words }) => {
    const { n, kind, title, author, year } = source;
    const book = [author, `*${title}*`].filter(Boolean).join(', ');
    const dated = `${book}${year ? ` (${year})` : ''}`;
    const origin = kind === 'verse' ? title : dated + pieceOf(source);
    // Within a quotation, double marks would end it.
    const inner = words.replace(/[“"]/g, '‘').replace(/”/g, '’');
    return `> “${inner}” [${n}]\n\n${origin}`;
  });
  return [introduction, ...quoted].join('\n\n');
}

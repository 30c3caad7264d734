import type { ParagraphInBook } from './studySheet';

export const EXAMPLE_PASSAGE_FILE = '/data/example-passage.json';

/** The library's paragraph on the example sheet, and the sentence that its documents quote. */
export interface ExamplePassage {
  place: ParagraphInBook;
  sentence: string;
  year?: number;
}

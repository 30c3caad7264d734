/*
 * Feeds the library's books through one index held in memory, then writes the word numbers, the
 * word list with its tables, and one JSON file for each shard. All books must be added before the
 * results are read, since each book can add words and postings.
 */
import {
  NUMBERED_WORDS_FILE,
  type NumberedWords,
  paragraphShardPath,
  WORD_NUMBERS_FILE,
} from '@contract/paragraphIndex';
import { readBookFiles } from '../library/bookFiles';
import type { StepContext } from '../step';
import { createParagraphIndex } from './createParagraphIndex';

export function build({ outputOf, output }: StepContext): void {
  const index = createParagraphIndex();
  // A passage from an advertisement could not be opened.
  for (const { slug, file, ads } of readBookFiles(outputOf('library')))
    index.addBook(slug, file.toString(), ads);
  const { numbers, ...words } = index.numberedWords();
  output.write(WORD_NUMBERS_FILE, numbers);
  output.json(NUMBERED_WORDS_FILE, words satisfies NumberedWords);

  const sizes: string[] = [];
  for (const [name, shard] of index.shards()) {
    // Made into text here, so that the size reported is that of the very text written.
    const json = JSON.stringify(shard);
    output.write(paragraphShardPath(name), json);
    // Counts UTF-8 bytes, not characters: 2,340,000 bytes show as 2.3.
    sizes.push(`${name} ${(Buffer.byteLength(json) / 1e6).toFixed(1)}`);
  }
  console.log(`paragraph index, in MB: ${sizes.join(', ')}`);
}

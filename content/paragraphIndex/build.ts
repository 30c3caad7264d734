import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import {
  NUMBERED_WORDS_FILE,
  type NumberedWords,
  paragraphShardPath,
  WORD_NUMBERS_FILE,
} from '@contract/paragraphIndex';
import { slugOfBookPath } from '@core/books/catalog';
import type { StepContext } from '../step';
import { createParagraphIndex } from './createParagraphIndex';

export function build({ outputOf, output }: StepContext): void {
  const library = outputOf('library');
  const read = (path: string) => JSON.parse(library.text(path));
  const withAds = read('/data/ads/index.json').volumes;
  const index = createParagraphIndex();

  for (const { xmlUrl } of read(CATALOG_FILE) as CatalogBook[]) {
    const slug = slugOfBookPath(xmlUrl) as string;
    // The reader hides advertisements, so that a passage from one could not be opened.
    const ads: number[] = withAds[slug] ? read(`/data/ads/${slug}.json`).hide : [];
    index.addBook(slug, library.text(xmlUrl), new Set(ads));
  }
  const { numbers, ...words } = index.numberedWords();
  output.write(WORD_NUMBERS_FILE, numbers);
  output.json(NUMBERED_WORDS_FILE, words satisfies NumberedWords);

  const sizes: string[] = [];
  for (const [name, shard] of index.shards()) {
    const json = JSON.stringify(shard);
    output.write(paragraphShardPath(name), json);
    sizes.push(`${name} ${(Buffer.byteLength(json) / 1e6).toFixed(1)}`);
  }
  console.log(`paragraph index, in MB: ${sizes.join(', ')}`);
}

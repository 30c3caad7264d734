/*
 * Tests the index on two tiny books whose counts can be worked out by hand and, where the built
 * content is there, follows its postings back into the text of the books.
 */
import { readFileSync } from 'node:fs';
import { type ParagraphIndexShard, paragraphShardPath } from '@contract/paragraphIndex';
import { bookParagraphs } from '@core/books/bookParagraphs';
import { searchTextOf } from '@core/books/searchText';
import { createTracer, tracedFamily } from '@core/search/tracedWords';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt } from '../checks/built';
import { hasContent } from '../checks/hasContent';
import { createParagraphIndex } from './createParagraphIndex';

test('a word is indexed as often as the author has it, in all its forms', () => {
  const index = createParagraphIndex();
  index.addBook(
    'ads',
    '<p>Buy churches</p><p/><p n="1"></p><p>A church&amp;c., Élan, the Church’s</p>',
    new Set([0]),
  );
  index.addBook(
    'plain',
    '<p>Church<em>es</em>1<note n="1">grace</note>, baptized 12</p>',
    new Set(),
  );
  const shards = index.shards();
  // The hidden paragraph and the two empty ones still take numbers 0 and 1 and so on by position,
  // so the fixture's last one is entered as 2, twice for its two forms. The second book has length
  // 2, as neither digits nor the note's word count.
  expect(shards.get('c')).toEqual({
    books: ['ads', 'plain'],
    lengths: [6, 2],
    index: {
      church: [
        [0, 2, 2],
        [1, 0],
      ],
    },
  });
  expect(shards.get('b')?.index).toEqual({ [tracedFamily('baptism')]: [[1, 0]] });
  // “Élan” is filed under e, without its accent, and the note's “grace” opens no shard.
  expect([...shards.keys()].sort()).toEqual(['b', 'c', 'e']);
});

test.runIf(hasContent('/data/paragraph-index/'))('the built index leads to the word', () => {
  for (const word of ['baptism', 'zealous', 'constructor']) {
    const family = tracedFamily(word);
    const { books, index } = readBuilt<ParagraphIndexShard>(paragraphShardPath(word.charAt(0)));
    // A plain object inherits a `constructor`, so a bare lookup of that word could find something
    // that is no posting.
    const postings = Object.hasOwn(index, family) ? (index[family] ?? []) : [];
    const find = createTracer(word);
    for (const [book, ...paragraphs] of postings.slice(0, 3)) {
      const all = bookParagraphs(readFileSync(`${FOLDER}/xml-v3/${books[book]}.xml`, 'utf8'));
      // Each paragraph is searched once, but gives its number once per hit, which must match the
      // repeats in the posting.
      const found = new Set(paragraphs);
      const places = [...found].flatMap((at) => find(searchTextOf(all[at] ?? '')).map(() => at));
      expect(places).toEqual(paragraphs);
    }
  }
});

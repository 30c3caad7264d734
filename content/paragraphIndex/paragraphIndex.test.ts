import { readFileSync } from 'node:fs';
import { type ParagraphIndexShard, paragraphShardPath } from '@contract/paragraphIndex';
import { bookParagraphs, paragraphText } from '@core/books/bookParagraphs';
import { threadsStem } from '@core/search/threadsStem';
import { expect, test } from 'vitest';
import { FOLDER, readBuilt } from '../checks/built';
import { hasContent } from '../checks/hasContent';
import { createParagraphIndex } from './createParagraphIndex';

test('every paragraph counts, though not every one is indexed', () => {
  const index = createParagraphIndex();
  index.addBook(
    'ads',
    '<p>Buy churches</p><p/><p n="1"></p><p>A church&amp;c., élan</p>',
    new Set([0]),
  );
  index.addBook('plain', '<p>Church<em>es</em> with <note>grace</note>12</p>', new Set());
  const shards = index.shards();
  expect(shards.get('c')).toEqual({
    books: ['ads', 'plain'],
    index: {
      church: [
        [0, 2],
        [1, 0],
      ],
    },
  });
  expect(shards.get('_')?.index).toEqual({ élan: [[0, 2]] });
  expect([...shards.keys()].sort()).toEqual(['_', 'c', 'g']);
});

test.runIf(hasContent('/data/paragraph-index/'))('the built index leads to the word', () => {
  for (const word of ['baptism', 'zealous', 'constructor']) {
    const stem = threadsStem(word);
    const { books, index } = readBuilt<ParagraphIndexShard>(paragraphShardPath(word.charAt(0)));
    const postings = Object.hasOwn(index, stem) ? (index[stem] ?? []) : [];
    for (const [book, ...paragraphs] of postings.slice(0, 3)) {
      const xml = readFileSync(`${FOLDER}/xml-v3/${books[book]}.xml`, 'utf8');
      const all = bookParagraphs(xml);
      for (const at of paragraphs)
        expect(paragraphText(all[at] ?? '').toLowerCase()).toContain(stem);
    }
  }
});

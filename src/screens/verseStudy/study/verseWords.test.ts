import { hasContent } from '@content/checks/hasContent';
import { DEBATE_GRAPH_FILE } from '@contract/debates';
import { expect, test } from 'vitest';
import type { Verse } from './verseTab';
import { loadVerseWords } from './verseWords';

const whenBuilt = test.runIf(
  hasContent('/data/greekNT/', '/data/hebrewOT/', '/data/greekEditions/KJTR/'),
);

whenBuilt.each([
  // The Received Text adds "Christ".
  ['Philippians', 4, 13, 'πᾶς ἰσχύω ἐν ὁ ἐνδυναμόω ἐγώ', false],
  // Only the Received Text has the verse.
  ['Acts', 8, 37, 'λέγω δέ ὁ Φίλιππος εἰ πιστεύω', true],
  // Strong has two more words that are written like the first, and none for the last.
  ['Numbers', 6, 25, 'אוֹר יְהֹוָה פָּנִים אֶל חָנַן', false],
])('%s %i:%i has the words of its own text', async (book, chapter, verse, lemmas, isReceived) => {
  const found = await loadVerseWords({ book, chapter, verse });
  expect(found.words.map(({ lemma }) => lemma).join(' ')).toMatch(new RegExp(`^${lemmas}`));
  expect(Boolean(found.isReceived)).toBe(isReceived);
});

test.runIf(hasContent('/data/greekNT/', DEBATE_GRAPH_FILE))(
  'a word is contested where its meaning was fought over',
  async () => {
    const countOf = async (strongs: string, verse: Verse) => {
      const { words } = await loadVerseWords(verse);
      return words.find((word) => word.strongs === strongs)?.debateCount;
    };
    const commission = { book: 'Matthew', chapter: 28, verse: 19 };
    expect(await countOf('G846', commission)).toBeGreaterThan(0);
    expect(await countOf('G846', { book: 'John', chapter: 3, verse: 16 })).toBe(0);
    // No verse was in question here, but the word.
    expect(await countOf('G907', commission)).toBeGreaterThan(0);
  },
);

whenBuilt('a word has the meaning that it has in the verse', async () => {
  const { words } = await loadVerseWords({ book: 'Romans', chapter: 8, verse: 28 });
  expect(words.find(({ lemma }) => lemma === 'πρόθεσις')?.gloss).toBe('purpose');
});

import { hasContent } from '@content/checks/hasContent';
import { expect, test } from 'vitest';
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
  ['Numbers', 6, 25, 'אוֹר יְהֹוָה פָּנִים אֵל חָנַן', false],
])('%s %i:%i has the words of its own text', async (book, chapter, verse, lemmas, isReceived) => {
  const found = await loadVerseWords({ book, chapter, verse });
  expect(found.words.map(({ lemma }) => lemma).join(' ')).toMatch(new RegExp(`^${lemmas}`));
  expect(Boolean(found.isReceived)).toBe(isReceived);
});

whenBuilt('a word has the meaning that it has in the verse', async () => {
  const { words } = await loadVerseWords({ book: 'Romans', chapter: 8, verse: 28 });
  expect(words.find(({ lemma }) => lemma === 'πρόθεσις')?.gloss).toBe('purpose');
});

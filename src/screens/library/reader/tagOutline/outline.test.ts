/*
 * Checks how tagged passages are ordered, split into sentences, credited to their sources and
 * written as Markdown. The passages go through the real tag store, which is emptied before each
 * test, and the catalogue supplies years for books 2 and 3 alone.
 */
import { beforeEach, expect, test } from 'vitest';
import { setLibraryCatalog } from '@/shared/library/catalog';
import { libraryTags } from '@/shared/library/libraryTags';
import { kvStore } from '@/store/kvStore';
import { outlineItems, outlineMarkdown, shiftLevel, splitOutlineSentences } from './outline';
import { isQuotedFrom, loadRows, saveOrder } from './outlineRows';

const tagIn = (bookId: number, quote: string, tag = 'Grace', author = '') =>
  libraryTags.addTag(bookId, {
    tag,
    quote,
    author,
    sectionIdx: 0,
    paraIdx: 0,
    bookTitle: `Book ${bookId}`,
  });
/**
 * The tag is asked for with a hash and in capitals, so these checks also prove that neither
 * matters.
 */
const order = () => loadRows('#GRACE').map(({ bookId }) => bookId);

beforeEach(() => {
  kvStore.clearAll();
  setLibraryCatalog([
    { id: 2, title: 'Book 2', author: 'Late', year: 1900 },
    { id: 3, title: 'Book 3', author: 'Early', year: 1800 },
  ] as never);
});

// In the first row "Rom. 8:28." is split off, has too few letters to stand alone, and is then
// joined to the sentence before it as a mere reference.
test.each([
  ['All things work together for good. Rom. 8:28.', 1],
  ['Rom. 8:28. He said so.', 1],
  ['It was written long ago, cf. the preface. Nobody has read it since!', 2],
  ['He leads the flock, writes J. R. Macduff, D.D.', 1],
  ['“Such was my dream.” These words speak for themselves.', 2],
  ['“Was it a dream?” he asked, and nobody knew.', 1],
  ['Nobody knew it better than I. He was there himself.', 2],
  ['But Charles II. in this interval dying, he was put on board the yacht. It sailed at noon.', 2],
  ['In 1 Corinthians xv. 47, we are told of the first man. He was of the earth.', 2],
  ['1 Corinthians xiii. Charity never faileth, and it is patient.', 1],
  ['Exeter Coll.', 1],
  [' ', 0],
])('"%s" is %i sentences', (text, count) => {
  const sentences = splitOutlineSentences(text);
  // The joined text is compared too, because a right count would not show a lost or repeated word.
  expect([sentences.length, sentences.join(' ')]).toEqual([count, text.trim()]);
});

test('passages stand by year until they are arranged; later ones follow', () => {
  for (const bookId of [1, 2, 3]) tagIn(bookId, 'Words');
  // Book 3 is from 1800 and book 2 from 1900; book 1 has no year in the catalogue and comes last.
  expect(order()).toEqual(['3', '2', '1']);
  saveOrder('Grace', loadRows('grace').reverse());
  tagIn(0, 'Words', 'grace');
  libraryTags.clearBook(2);
  // The saved order was 1, 2, 3. Book 2 has been cleared, and book 0, tagged after the saving,
  // goes to the end.
  expect(order()).toEqual(['1', '3', '0']);
});

test('an outline names each source once, nobody for another’s words, and indents one level at a time', () => {
  tagIn(3, 'The first sentence stands here. The second sentence follows it.', 'Grace', 'Early');
  tagIn(2, 'Another book says otherwise.');
  const indent = (items: ReturnType<typeof outlineItems>, at: number) => shiftLevel(items, at, 1);
  // Item 0 has nothing above it and stays at level 0. Item 1 moves to level 1, and its second
  // shift changes nothing because that is already the deepest level allowed.
  expect(outlineMarkdown([0, 1, 1].reduce(indent, outlineItems(loadRows('grace'))))).toBe(
    `- The first sentence stands here. [^1]
  - The second sentence follows it. [^1]
- Another book says otherwise. [^2]

[^1]: Early, Book 3, (1800)
[^2]: Book 2, (1900)
`,
  );
  expect(outlineMarkdown([])).toBe('\n');
});

test('sentences that a passage only quotes stand in its outline without its author', () => {
  const letter =
    'Early read the letter. “The first lamp was lit in spring. The second was lit in summer.” Then he slept.';
  tagIn(3, letter, 'Grace', 'Early');
  expect(outlineItems(loadRows('grace')).map(({ source }) => source.author)).toEqual([
    'Early',
    '',
    '',
    'Early',
  ]);
  // One passage gets two notes, because a source's key includes its author and the quoted
  // sentences have none.
  expect(outlineMarkdown(outlineItems(loadRows('grace')))).toMatch(
    /\[\^1\]: Early, Book 3, \(1800\)\n\[\^2\]: Book 3, \(1800\)/,
  );
});

test('a quote is refreshed only from a paragraph that has enough of its words', () => {
  const paragraph = 'Faith comes through hearing the word.';
  // Two of these five words, "faith" and "comes", are in the paragraph; of the next quote only
  // "faith" is.
  expect(isQuotedFrom('faith comes slowly upon some', paragraph)).toBe(true);
  expect(isQuotedFrom('faith without works lies dead', paragraph)).toBe(false);
});

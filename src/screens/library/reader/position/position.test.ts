import type { LibraryTag } from '@contract/library';
import { beforeEach, expect, test, vi } from 'vitest';
import { libraryTags, replaceAllLibraryTags } from '@/shared/library/libraryTags';
import { fetchJsonOrNull } from '@/store/content';
import { kvStore } from '@/store/kvStore';
import { addParagraphNote, getAllParagraphNotes } from '@/store/notes/paragraphNotes';
import { sectionsOf } from '../testBooks';
import { findBibleChapterSection } from './bibleChapter';
import { highlightWordsOf } from './highlightWords';
import { mapPnAcrossVersions } from './mapPnAcrossVersions';
import { reanchorBookAnnotations } from './reanchor';

vi.mock('@/store/content', { spy: true });
beforeEach(() => kvStore.clearAll());

test.each([
  [['Gospel of Matthew', 'Chapter V.', 'MATTHEW 5'], 2],
  [['Chapter V', 'Gospel according to Matthew', 'Chapter IV', 'Chapter V.'], 3],
  [['Matthew', 'Epistle of James', 'Chapter V'], -1],
  [['Matthew V: 1-2', 'Matthew V: 3 - 12', 'Matthew VI: 9'], 1],
  [['Matthew V: 1-2', 'Matthew V: 13'], 0],
])('Matthew 5:9 among %j', (titles, index) => {
  expect(
    findBibleChapterSection(
      titles.map((title) => ({ title })),
      'Matthew',
      5,
      9,
    ),
  ).toBe(index);
});

test('a psalm is found under either name of its book', () => {
  const sections = [{ title: 'Psalms 1 to 22' }, { title: 'Psalm 23' }];
  expect(findBibleChapterSection(sections, 'Psalms', 23)).toBe(1);
  expect(findBibleChapterSection(sections, 'Psalm', 8)).toBe(0);
});

test.each([
  [
    'He said, “Faith is the substance of things hoped for,” and went on',
    'is the substance of things hoped',
  ],
  ["“…<i>God</i>'s own Son”", 'own Son'],
  [null, ''],
])('the words to mark of %s', (snippet, words) => {
  expect(highlightWordsOf(snippet)).toBe(words);
});

test('a paragraph number follows the tables from version to version', async () => {
  const files: Record<string, unknown> = {
    'index.json': {
      books: { rome: [{ file: 'ab.json' }, { file: 'bc.json' }, { file: 'lost.json' }] },
    },
    'ab.json': { from: 'a', to: 'b', pn: [[0, 10, 2, 0]] },
    'bc.json': { from: 'b', to: 'c', pn: [[0, 9, 5, 0]] },
  };
  vi.mocked(fetchJsonOrNull).mockImplementation(
    async (path) => files[path?.split('/').pop() ?? ''] ?? null,
  );
  expect(await mapPnAcrossVersions('rome', 'a', 'c', 3)).toBe(10);
  expect(await mapPnAcrossVersions('rome', 'a', 'c', 8)).toBeNull();
  expect(await mapPnAcrossVersions('rome', 'a', 'd', 3)).toBeNull();
});

const sections = sectionsOf(['One', 'a', 'b'], ['Two', 'c', 'd', 'e', 'the quoted sentence']);

test("notes move to their paragraphs; other books' and older ones stay", () => {
  addParagraphNote(12, 0, 1, 'moved', { bv: 'now', pn: 3 });
  addParagraphNote(12, 0, 1, 'older', { bv: 'then', pn: 3 });
  addParagraphNote(12, 1, 1, 'unnumbered', { bv: 'now' });
  addParagraphNote(13, 0, 1, 'elsewhere', { bv: 'now', pn: 3 });

  expect(reanchorBookAnnotations(12, sections, 'now')).toEqual({ changed: 2 });
  expect(getAllParagraphNotes()).toMatchObject({
    '12::0::1': [{ text: 'older' }],
    '12::1::1': [
      { text: 'moved', sectionIdx: 1, paraIdx: 1 },
      { text: 'unnumbered', pn: 3, snip: 'd' },
    ],
    '13::0::1': [{ text: 'elsewhere' }],
  });
  expect(reanchorBookAnnotations(12, sections, 'now')).toEqual({ changed: 0 });
});

test('a hashtag that was moved by its text goes to the neighbour with its quote, once', () => {
  const [tag] = libraryTags.addTag(12, {
    tag: 'a',
    sectionIdx: 1,
    paraIdx: 1,
    pn: 3,
    bv: 'now',
    quote: 'quoted sentence',
  })[12] as [LibraryTag];
  replaceAllLibraryTags({ 12: [{ ...tag, mig: { from: 'then', kind: 'text', check: true } }] });

  reanchorBookAnnotations(12, sections, 'now');
  expect(libraryTags.getForBook(12)).toMatchObject([
    { paraIdx: 3, pn: 5, mig: { quoteChecked: true } },
  ]);
  expect(reanchorBookAnnotations(12, sections, 'now')).toEqual({ changed: 0 });
});

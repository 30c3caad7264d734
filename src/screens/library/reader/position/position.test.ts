/*
 * Checks how a place in a book is found: by Bible chapter or verse, by the words of a quotation,
 * and by paragraph number across versions. The last two tests write notes and hashtags to the
 * stores, run `reanchorBookAnnotations` and read the stores back. They then run it again to see
 * that a settled record is not changed twice. Both share one small book of two sections.
 */
import type { LibraryTag } from '@contract/library';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { libraryTags, replaceAllLibraryTags } from '@/shared/library/libraryTags';
import { kvStore } from '@/store/kvStore';
import { addParagraphNote, getAllParagraphNotes } from '@/store/notes/paragraphNotes';
import { sectionsOf } from '../testBooks';
import {
  findBibleChapterSection,
  findSectionByNumber,
  findSectionByReferences,
  findVerseComment,
} from './bibleChapter';
import { highlightWordsOf } from './highlightWords';
import { mapPnAcrossVersions } from './mapPnAcrossVersions';
import { reanchorBookAnnotations } from './reanchor';

beforeEach(() => kvStore.clearAll());

// A title that names the book is preferred to a bare chapter number, and a bare number counts only
// under the heading of its own book: in the third row James has come between. In the last row no
// range holds verse 9, so the section that begins before it is expected.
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

// The contents page cites 8:1-11 as well but must not be chosen, and 10:1, cited nowhere else,
// therefore gives -1. Verse 39 is covered only by the range in the last title.
test.each([
  [8, null, 1],
  [8, 20, 2],
  [8, 39, 3],
  [9, 1, 2],
  [10, 1, -1],
])('an exposition with chapters of its own opens Romans %i:%s at %i', (chapter, verse, index) => {
  const cite = (ref: string) => ({ text: `<scripture ref="Romans ${ref}">there</scripture>` });
  const prose = { text: 'Words.' };
  const sections = [
    { title: 'Contents', paragraphs: [cite('8:1-11'), cite('10:1')] },
    { title: 'Chapter XVII. The Justified', paragraphs: [cite('8:1-11')] },
    { title: 'Chapter XVIII. Holiness', paragraphs: [cite('8:12-25'), prose, prose, cite('9:4')] },
    { title: 'XIX. More than Conquerors. Rom. viii. 26-39.', paragraphs: [prose] },
  ];
  expect(findSectionByReferences(sections, 'Romans', chapter, verse)).toBe(index);
});

test('bare chapter numbers count only in a book on that book of the Bible', () => {
  const sections = [{ title: 'Preface' }, { title: 'Chapter III' }, { title: 'Chapters VI.-IX' }];
  const notes = { title: 'Notes on the Book of Genesis', sections };
  // 7 lies inside the range VI to IX, and 10 is past its end.
  expect([3, 7, 10].map((it) => findSectionByNumber(notes, 'Genesis', it))).toEqual([1, 2, -1]);
  expect(findSectionByNumber(notes, 'Exodus', 3)).toBe(-1);
});

// Verse 5 is in both 1-8 and 4-5, and the later, narrower heading is expected. Verse 7 goes to the
// last heading that begins before it.
test.each([
  [2, 'Matthew 12:1-8'],
  [5, 'Matthew 12:4-5'],
  [7, 'Matthew 12:6'],
  [undefined, undefined],
])('the comment on Matthew 12:%s stands under %s', (verse, heading) => {
  const headings = ['Matthew 12:1-8', 'Matthew 12:4-5', 'Matthew 12:6', 'Matthew 12:9'];
  const paragraphs = headings.flatMap((text) => [{ type: 'h3' as const, text }, { text: 'So.' }]);
  const section = { title: 'Matthew 12', paragraphs };
  const at = findVerseComment(section, { book: 'Matthew', chapter: 12, verse });
  // Each heading is followed by its comment, so the heading is one before the index found. Without
  // a verse there must be no paragraph before it.
  expect(paragraphs[at - 1]?.text).toBe(heading);
});

test('a psalm is found under either name of its book', () => {
  const sections = [{ title: 'Psalms 1 to 22' }, { title: 'Psalm 23' }];
  expect(findBibleChapterSection(sections, 'Psalms', 23)).toBe(1);
  expect(findBibleChapterSection(sections, 'Psalm', 8)).toBe(0);
});

// In the first row the words with quotation marks split the text into runs of two, six and three
// words, and the first run of at least three is taken. In the second no run is that long, so the
// longest serves.
test.each([
  [
    'He said, “Faith is the substance of things hoped for,” and went on',
    'is the substance of things hoped',
  ],
  ["“…<i>God</i>'s own Son”", 'own Son'],
  [null, ''],
  ['sin for us [2 Cor. v. 21.]', 'sin for us'],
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
  const fileAt = (address: string) => files[address.split('/').pop() ?? ''];
  vi.stubGlobal('fetch', async (address: string) =>
    fileAt(address) ? Response.json(fileAt(address)) : new Response(null, { status: 404 }),
  );
  onTestFinished(() => void vi.unstubAllGlobals());
  // 3 becomes 5 in the first table and 10 in the second. 8 becomes 10, which the second table does
  // not cover, and no table leads to version d.
  expect(await mapPnAcrossVersions('rome', 'a', 'c', 3)).toBe(10);
  expect(await mapPnAcrossVersions('rome', 'a', 'c', 8)).toBeNull();
  expect(await mapPnAcrossVersions('rome', 'a', 'd', 3)).toBeNull();
});

/**
 * Paragraph numbers run on through the sections from 0: `d` is number 3, at section 1, paragraph
 * 1, and the quoted sentence is number 5.
 */
const sections = sectionsOf(['One', 'a', 'b'], ['Two', 'c', 'd', 'e', 'the quoted sentence']);

test("notes move to their paragraphs; other books' and older ones stay", () => {
  addParagraphNote(12, 0, 1, 'moved', { bv: 'now', pn: 3 });
  addParagraphNote(12, 0, 1, 'older', { bv: 'then', pn: 3 });
  addParagraphNote(12, 1, 1, 'unnumbered', { bv: 'now' });
  addParagraphNote(13, 0, 1, 'elsewhere', { bv: 'now', pn: 3 });

  // The two changes are the note that moves and the one that stays but gains its number.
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
  // Number 3 leads to `d`, which lacks the quotation. The search then tries the neighbours and
  // finds it two paragraphs on, at index 3.
  replaceAllLibraryTags({ 12: [{ ...tag, mig: { from: 'then', kind: 'text', check: true } }] });

  reanchorBookAnnotations(12, sections, 'now');
  expect(libraryTags.getForBook(12)).toMatchObject([
    { paraIdx: 3, pn: 5, mig: { quoteChecked: true } },
  ]);
  expect(reanchorBookAnnotations(12, sections, 'now')).toEqual({ changed: 0 });
});

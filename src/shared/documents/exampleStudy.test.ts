/*
 * Runs the real builders of the example sheet and documents over a small invented Bible book, and
 * compares the text a reader would see. Tests that need the library passage run only where its
 * file is present; the others rest on the invented verses alone. Storage is emptied before each
 * test, so that no sheet of an earlier one is found by its title.
 */
import { hasContent } from '@content/checks/hasContent';
import { EXAMPLE_PASSAGE_FILE } from '@contract/exampleStudy';
import { beforeEach, expect, test, vi } from 'vitest';
import { builtInBook } from '@/data/bibleFiles';
import { loadContentManifest, manifestHash } from '@/store/content';
import { getSheet, listSheets } from '@/store/study/sheets';
import { sheetToText } from '@/store/study/sheetText';
import { exampleTourDocument, exampleWritingDocument } from './exampleDocuments';
import { openExampleSheet } from './exampleSheet';

const BOOK_PATH = '/xml-v3/shepherd-church-the-falling-away-and-the-restoration.xml';

// Spying keeps the module's real functions, so only `builtInBook` has to be given a result.
vi.mock('@/data/bibleFiles', { spy: true });

/**
 * The text names its chapter and verse, so a mix-up shows in the result. Verses 35 and 39 stand
 * just outside the range 36-38 and would appear if its bounds slipped.
 */
const chapter = (name: string) => ({
  verses: [16, 35, 36, 37, 38, 39].map((num) => ({ num, text: `{${name}} ${num}.` })),
});

beforeEach(() => {
  localStorage.clear();
  vi.mocked(builtInBook).mockReturnValue({
    2: chapter('two'),
    8: chapter('eight'),
    22: chapter('last'),
  });
});

const withLibrary = test.runIf(hasContent(EXAMPLE_PASSAGE_FILE));

withLibrary('the example sheet quotes the installed texts, and is made once', async () => {
  await loadContentManifest();
  const dates = { born: '1788', died: '1866' };
  const people = [{ id: 'campbell', name: 'Alexander Campbell', dates, note: 'Editor.' }];
  // Kept before the stub replaces it: otherwise the stub would call itself for each path that is
  // not of the people.
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', (path: string) =>
    path.includes('/people/') ? Response.json({ people }) : fetch(path),
  );
  // Both calls start before either has made a sheet, which tests that the second one finds the
  // first one's.
  const [id, again] = await Promise.all([openExampleSheet(), openExampleSheet()]);
  const sheet = getSheet(id ?? '');
  expect(sheetToText(sheet).split('\n')).toEqual([
    'Baptism in Acts (example)',
    '',
    '1. Acts 2:38 (KJV)',
    '   two 38.',
    '2. Acts 8:36-38 (KJV)',
    '   36 eight 36. 37 eight 37. 38 eight 38.',
    '   → illustrates 1. Acts 2:38 (KJV)',
    '3. Acts 22:16 (KJV)',
    '   last 16.',
    expect.stringMatching(/^4\. The Church, .* — .*Campbell/),
    expect.stringMatching(/baptism.*Acts 2:38.*Acts 22:16/),
    '   → expands 1. Acts 2:38 (KJV)',
    '5. Alexander Campbell',
    '   1788–1866. Editor.',
    '6. Commentary',
    expect.any(String),
    expect.stringContaining('→ derives from 4.'),
  ]);
  // The fourth item is the library paragraph, after the three verses. Its `bv` must equal the hash
  // that the manifest has for the book.
  expect(sheet?.items[3]).toMatchObject({ bookId: '59', bv: manifestHash(BOOK_PATH) });
  expect([again, listSheets().length]).toEqual([id, 1]);
});

test('without the Bible text no empty sheet is left behind', async () => {
  // Overrides the chapters set before each test, so that no verse is found and nothing may be
  // created.
  vi.mocked(builtInBook).mockReturnValue(undefined);
  expect([await openExampleSheet(), listSheets()]).toEqual([null, []]);
});

withLibrary(
  'the example documents name the man whom the book quotes, and their sheet',
  async () => {
    // In the skeleton the quotation is third, after heading and claim.
    const [, , quote] = (await exampleTourDocument('Mine')).blocks;
    expect(quote?.html).toMatch(/^“[^.]+\.” — Alexander Campbell, quoted in <i>.+<\/i> \(1929\)$/);
    expect(quote?.trail.note).toBe('From the study sheet “Mine”.');
  },
);

test('the evidence of the example document supports its claim and names its source', async () => {
  // Here the third block is the first evidence. The quotation comes after it, so the test holds
  // without the library too.
  const [, claim, evidence] = (await exampleWritingDocument()).blocks;
  expect(evidence).toMatchObject({
    html: 'Acts 2:38 (KJV): “two 38.”',
    supports: claim?.id,
    trail: {
      sources: ['Acts 2:38 (KJV)'],
      note: 'From the study sheet “Baptism in Acts (example)”.',
    },
  });
});

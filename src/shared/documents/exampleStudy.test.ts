import { beforeEach, expect, test, vi } from 'vitest';
import { builtInBook } from '@/data/builtInBook';
import { getSheet, listSheets } from '@/store/study/sheets';
import { sheetToText } from '@/store/study/sheetText';
import { exampleWritingDocument } from './exampleDocuments';
import { openExampleSheet } from './exampleSheet';

vi.mock('@/data/builtInBook');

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

test('the example sheet quotes the installed text, and is made once', () => {
  const id = openExampleSheet() ?? '';
  expect(sheetToText(getSheet(id)).split('\n').slice(0, -1)).toEqual([
    'Baptism in Acts (example)',
    '',
    '1. Acts 2:38 (KJV)',
    '   two 38.',
    '2. Acts 8:36-38 (KJV)',
    '   36 eight 36. 37 eight 37. 38 eight 38.',
    '   → illustrates 1. Acts 2:38 (KJV)',
    '3. Acts 22:16 (KJV)',
    '   last 16.',
    '4. Commentary',
  ]);
  expect([openExampleSheet(), listSheets().length]).toEqual([id, 1]);
});

test('without that text no empty sheet is left behind', () => {
  vi.mocked(builtInBook).mockReturnValue(undefined);
  expect([openExampleSheet(), listSheets()]).toEqual([null, []]);
});

test('the evidence of the example document supports its claim and names its source', () => {
  const [, claim, evidence] = exampleWritingDocument().blocks;
  expect(evidence).toMatchObject({
    html: 'Acts 2:38 (KJV): “two 38.”',
    supports: claim?.id,
    trail: {
      sources: ['Acts 2:38 (KJV)'],
      note: 'From the study sheet “Baptism in Acts (example)”.',
    },
  });
});

import { claimsForVerse } from '@core/claims/claimsForVerse';
import { expect, test } from 'vitest';
import type { StudiedVerse } from './loadVerse';
import { buildOutline } from './outline';

const minimal: StudiedVerse = {
  verseRef: 'Acts 2:46',
  verseText: '',
  claims: claimsForVerse('Acts 2:46'),
};

test('a verse that only claims cite has a sermon of them', () => {
  const lines = buildOutline('sermon', minimal).split('\n');
  expect(lines.slice(0, 5)).toEqual([
    'SERMON OUTLINE: 2 CLAIMS',
    '='.repeat(24),
    '',
    'Text: Acts 2:46',
    '"(verse text unavailable)"',
  ]);
  expect(lines.filter((line) => line.startsWith('     • '))).toHaveLength(2);
  expect(lines).toContain('   (Add historical witnesses as appropriate.)');
  expect(lines.at(-1)).toBe('Generated from Quillmeridian Darezov & Uvure · Acts 2:46');
});

test('an empty list of words counts as one', () => {
  const wordStudy = { primaryWords: [], libraryBookHints: [] };
  const verse = { ...minimal, topic: { topic: 'Bread', wordStudy } as never };
  expect(buildOutline('sermon', verse)).toContain('III. EXPOSITION\n\nIV.');
  expect(buildOutline('class', verse)).toContain('  Word Study:\n\n  Claims supported');
});

test('an advocate without a year has no empty brackets', () => {
  const primaryAdvocates = [{ author: 'Matthew Henry', year: '', summary: 'No manner is shown' }];
  const verse = { ...minimal, topic: { topic: 'Burial', lineage: { primaryAdvocates } } as never };
  for (const kind of ['sermon', 'class', 'argument'] as const)
    expect(buildOutline(kind, verse)).toMatch(/Matthew Henry(: No manner|\n)/);
});

/*
 * Runs the index builder to its end in one go and checks which links it groups, merges and drops.
 */
import { expect, test } from 'vitest';
import { runGeneratorSync } from '@/utils/slices';
import { libraryBacklinksBuilder } from './libraryBacklinks';

test('each note stands once under each book that it names', () => {
  // Note a spells one book in two ways, and also names a key that a plain object inherits.
  const texts: Record<string, string> = {
    a: '[[library: Old Hymns]] [[LIBRARY:old hymns ]] [[library: constructor]] [[library: ]]',
    b: '',
    c: '[[library: Old Hymns]] [[Old Hymns]]',
  };
  const notes = Object.keys(texts).map((path) => ({ title: path.toUpperCase(), fullPath: path }));
  const [a, , c] = notes.map((note) => ({ noteTitle: note.title, notePath: note.fullPath }));
  expect(runGeneratorSync(libraryBacklinksBuilder(notes, (path) => texts[path] ?? ''))).toEqual({
    'old hymns': [a, c],
    constructor: [a],
  });
});

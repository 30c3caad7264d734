/*
 * Checks the search files in the build folder and the mending of misprints. The tests that read
 * built files run only where the search folder has content; the one for misprints needs no build.
 */
import { readFileSync } from 'node:fs';
import { readVersion, SEARCH_FOLDER, SUBJECTS_FILE, versionFile } from '@core/search/indexFiles';
import { readSubjects } from '@core/search/subjectIndex';
import { versesWith } from '@core/search/wordIndex';
import { runGeneratorSync } from '@core/steps';
import { expect, test } from 'vitest';
import { hasContent } from '../checks/hasContent';
import { mendMisprints } from '../topics/misprints';

const read = (path: string) => new Uint8Array(readFileSync(`build/content${path}`));

test.runIf(hasContent(SEARCH_FOLDER))('the words of a version come with its verses', () => {
  const { index, texts } = runGeneratorSync(readVersion(read(versionFile('kjv'))));
  expect(texts.count).toBe(31_102);
  // The text of the first hit shows that the index and the verses count alike; a shift by one
  // would give another verse.
  const [first = -1] = versesWith(index, 'grace');
  expect(texts.textAt(first)).toMatch(/^But Noah found grace/);
});

test('a misprint of the source is mended, and a longer word is not', () => {
  expect(mendMisprints('Lydda and S h) aron, by the preists of Zerakites')).toBe(
    'Lydda and Sharon, by the priests of Zerakites',
  );
});

test.runIf(hasContent(SEARCH_FOLDER))('every line leads to verses', () => {
  const { titles, placesOf, familiar } = runGeneratorSync(readSubjects(read(SUBJECTS_FILE)));
  const lines = Array.from({ length: titles.count }, (_, line) => Array.from(placesOf(line)));
  // Places are a flat list of pairs, so their number is even, and verses count from 0 to 31,101.
  const isSound = (places: number[]) =>
    places.length > 0 && places.length % 2 === 0 && places.every((verse) => verse < 31_102);
  expect(lines.filter((places) => !isSound(places))).toEqual([]);
  // The last verses of one chapter and the first ones of the next are one passage.
  const flood = lines.findIndex((_, line) => titles.textAt(line) === 'the flood');
  // A missing title gives -1 and passes here, but the next check then fails, as there is no such
  // line.
  expect(flood).toBeLessThan(familiar);
  expect(lines[flood]).toHaveLength(2);
});

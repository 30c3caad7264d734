/*
 * Checks the built subjects file, where there is one: every list of verses it holds must consist
 * of whole pairs of verse numbers within range.
 */
import type { SubjectsFile } from '@contract/searchIndexes';
import { expect, test } from 'vitest';
import { readBuilt } from '../checks/built';
import { hasContent } from '../checks/hasContent';

test.runIf(hasContent('/data/subjects.json'))('every line leads to verses', () => {
  const { familiar, subjects, fame } = readBuilt<SubjectsFile>('/data/subjects.json');
  const lines = Object.values(subjects).flat();
  const places = [...Object.values(familiar), ...lines.map(([, ...of]) => of)];
  // Verses are numbered from 0 to 31,101 and come two by two, so [5, 9] passes, while [], [5] and
  // [5, 31102] fail.
  const isSound = (of: number[]) =>
    of.length > 0 && of.length % 2 === 0 && of.every((verse) => verse >= 0 && verse < 31_102);
  expect(places.filter((of) => !isSound(of))).toEqual([]);
  // Either empty, or one number for each verse.
  expect([0, 31_102]).toContain(fame.length);
  // The last verses of one chapter and the first ones of the next are one passage.
  expect(familiar['Noah’s ark, the flood, Noah builds an ark']).toHaveLength(2);
});

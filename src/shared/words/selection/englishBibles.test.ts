/*
 * Puts each distinct word of two English Bibles through the lookup, with the built word lists, and
 * expects no explanation for it.
 */
import { readFileSync } from 'node:fs';
import { FOLDER, versesOf } from '@content/checks/built';
import { hasContent } from '@content/checks/hasContent';
import { expect, test, vi } from 'vitest';
import { handleRequest, type ListName } from './listRequests';
import { lookupSelection } from './lookupSelection';

// Requests go straight to handleRequest, so the lookup reads the same lists that the test fills.
vi.mock('./wordLists', () => ({
  findInWordList: async (lang: ListName, words: string[]) => handleRequest({ lang, words }),
}));

const isBuilt = hasContent('/data/lexica/', '/data/bibles/KJV/', '/data/bibles/BSB/');

test.runIf(isBuilt)('no word of an English Bible is taken for a foreign one', async () => {
  // These must come first: a list that was not read in counts as empty.
  for (const lang of ['latin', 'french', 'german', 'english'] as const)
    handleRequest({ lang, file: readFileSync(`${FOLDER}/data/lexica/${lang}.json`) });
  const verses = ['KJV', 'BSB'].flatMap((version) => versesOf(version));
  const words = [...new Set(verses.flatMap(({ text }) => text.match(/[A-Za-z]+/g) ?? []))];
  expect(words.length).toBeGreaterThan(10_000);
  const explained = await Promise.all(words.map((word) => lookupSelection(word)));
  expect(words.filter((_, at) => explained[at])).toEqual([]);
  // Without lists the check above would pass too; this shows that they are there.
  expect(await lookupSelection('Verbum')).toMatchObject({ lang: 'latin' });
});

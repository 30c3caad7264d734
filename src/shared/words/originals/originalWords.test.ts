/*
 * Checks how strongly an English word fits a gloss, then runs the word finder on the built content
 * files. The corpus loader is a mock throughout, so the tests decide whether loading fails or
 * reads real tables. Order matters: the test that nothing is loaded comes before the `beforeAll`
 * that first calls the loader. That hook provokes a failed build and then a good one, and the
 * tests after it share the good table.
 */
import { hasContent } from '@content/checks/hasContent';
import type { MorphCorpusId, MorphDomainTable, MorphWordTable } from '@contract/morphology';
import { WORD_SOUNDS_FILES } from '@contract/searchIndexes';
import { indexMorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { beforeAll, describe, expect, test, vi } from 'vitest';
import { fetchContentJSON } from '@/store/content';
import { matcherFor, toLines } from './matchEnglish';
import {
  findInterlinearWords,
  findWordsMeant,
  originalWordDetails,
  originalWordsReady,
} from './originalWords';

/**
 * `vi.mock` is lifted above the imports, so the function its factory returns must be lifted too,
 * or it would not exist yet.
 */
const loadMorphCorpus = vi.hoisted(() => vi.fn());
vi.mock('@/shared/corpus/loadMorphCorpus', () => ({ loadMorphCorpus }));

test.each([
  ['love', 'to love, be fond of', 1],
  ['fond', 'to love, be fond of', 0.8],
  ['prophet', 'false prophets', 0.6],
  ['forgiveness', 'to forgive', 0.6],
  ['justify', 'justification', 0.6],
  ['love', 'loved', 0],
  ['grace', 'gracefully', 0],
])('how well “%s” fits “%s”', (token, gloss, strength) => {
  expect(matcherFor(token)(toLines(gloss))).toBe(strength);
});

test('a text without any word to look for loads nothing', async () => {
  // No token is left after `queryTokens`, so the finder returns before it asks for the word table.
  expect(await findInterlinearWords('what is the a b')).toEqual([]);
  expect(loadMorphCorpus).not.toHaveBeenCalled();
});

const isBuilt = hasContent(
  ...['/data/morph/', '/data/lexicon-greek.json', '/lexicon/', '/data/kjv-word-to-strongs.json'],
  '/data/tsk-cross-references.json',
  ...Object.values(WORD_SOUNDS_FILES),
);

describe.runIf(isBuilt)('with the words of both Testaments', () => {
  beforeAll(async () => {
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    // Only the first call rejects, the one for the Greek corpus. That is enough to fail the
    // `Promise.all` in `buildTable`, which `wordTable` turns into null.
    loadMorphCorpus.mockRejectedValueOnce(new Error('no network'));
    expect(await originalWordsReady()).toBe(false);

    // Each id leads to two files: "greek-nt" reads `greek-nt.json` and `greek-nt-domains.json`.
    loadMorphCorpus.mockImplementation(async (id: MorphCorpusId) => {
      const words = await fetchContentJSON<MorphWordTable>(`/data/morph/${id}.json`);
      const domains = await fetchContentJSON<MorphDomainTable>(`/data/morph/${id}-domains.json`);
      return indexMorphCorpus(words, null, domains);
    });
    // True only if the failed build was not kept for later calls.
    expect(await originalWordsReady()).toBe(true);
  });

  const numbersFor = async (text: string) =>
    (await findInterlinearWords(text)).map(({ strongs }) => strongs);

  test('Greek foreknowledge brings its verb along, and leads to Hebrew knowing', async () => {
    const [first, ...others] = await findInterlinearWords('foreknowledge');
    expect(first).toMatchObject({ strongs: 'G4268', lang: 'greek', occurrences: 2 });
    expect(first?.related.map(({ strongs }) => strongs)).toContain('G4267');
    // Looked up by number, so its rank among the other matches stays open.
    const know = others.find(({ strongs }) => strongs === 'H3045');
    expect(know?.via).toMatchObject({ kind: 'tsk' });
    expect(know?.via?.from).toContain('Romans 8:29');
  });

  // Numbers must come in the order given. "Capernum" lacks one letter of a known name and is
  // searched under that name; "Shekinah" is further than one letter from any and finds nothing.
  test.each([
    ['agape', ['G26']],
    ['metanoia', ['G3341']],
    ['shalom', ['H7965']],
    ['hesed', ['H1136', 'H2617']],
    ['hades', ['G86', 'G2709']],
    ['sheol', ['H7585']],
    ['Melchizedec', ['G3198', 'H4442']],
    ['Capernum', ['G2584']],
    ['Shekinah', []],
    ['Ahab', ['H256']],
  ])('“%s” may be a Greek or Hebrew word in Latin letters', async (text, numbers) => {
    const found = await findWordsMeant(text);
    expect(found.map(({ strongs }) => strongs)).toEqual(numbers);
  });

  test('a Greek word is found by what only its article says', async () => {
    // Article text counts for a third of a word's uses, so its share is 0.4 + 0.6 × 0.33, about
    // 0.6.
    expect(await numbersFor('pleader')).toContain('G3875');
  });

  test('a name is found by itself, and not inside a longer query', async () => {
    expect(await numbersFor('Moses')).toContain('H4872');
    expect(await numbersFor('Moses wilderness')).not.toContain('H4872');
  });

  test('the verses of a Hebrew word have their English numbers', async () => {
    const details = await originalWordDetails(['H2580', 'H6342', 'G99999']);
    // A number without an entry is left out, and the rest keep the order in which they were asked
    // for.
    expect([...details.keys()]).toEqual(['H2580', 'H6342']);
    // Psalm 51:9 in English is 51:11 in Hebrew, as its title counts.
    const blot = await originalWordDetails(['H4229']);
    // Psalm 51:1 is likewise 51:3 in Hebrew. Further verses may stand in the list.
    expect(blot.get('H4229')?.verses).toEqual(
      expect.arrayContaining(['Psalms 51:1', 'Psalms 51:9']),
    );
    expect(details.get('H2580')?.domains.length).toBeGreaterThan(0);
  });
});

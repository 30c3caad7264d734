/*
 * Checks what typed text finds in the real word tables, so the expected numbers depend on the
 * built content. Both tables are loaded once, after the content manifest, and shared by all tests.
 * Ranking, suggestions and meant words are tested one by one, with the loaded tables handed in as
 * the loader.
 */
import { hasContent } from '@content/checks/hasContent';
import type { MorphCorpusId } from '@contract/morphology';
import { rankWordOptions } from '@core/morphology/words/findWords';
import { beforeAll, describe, expect, test } from 'vitest';
import { loadContentManifest } from '@/store/content';
import { suggestMeantWords } from './meantWords';
import { suggestWords } from './suggestWords';
import { loadWordTables, type WordTables } from './wordTables';

/**
 * Without these built files the whole suite is skipped instead of failing.
 */
const isBuilt = hasContent(
  ...['/data/morph/', '/data/greeklex/', '/lexicon/', '/data/wordstudy/english/'],
);

describe.runIf(isBuilt)('with the words of both Testaments', () => {
  // Filled before the first test runs, so it may be read inside the tests but not while they are
  // being declared.
  const tables = {} as Record<MorphCorpusId, WordTables>;

  beforeAll(async () => {
    await loadContentManifest();
    for (const id of ['greek-nt', 'hebrew-ot'] as const) tables[id] = await loadWordTables(id);
  });

  // Async because the lookups await their loader, though the tables are there already.
  const load = async (id: MorphCorpusId) => tables[id];
  // The English lookup finds nothing here, so that a result must come from one of the other ways.
  const suggest = (typed: string, lang: MorphCorpusId) =>
    suggestWords(typed, lang, { load, english: async () => [] });

  test.each([
    ['agape', 'greek-nt', 'G26'],
    ['hesed', 'hebrew-ot', 'H2617'],
    ['chesed', 'hebrew-ot', 'H2617'],
    ['ruach', 'hebrew-ot', 'H7307'],
    ['chokmah', 'hebrew-ot', 'H2451'],
  ] as const)('the transliteration “%s” finds its word first', (typed, corpus, number) => {
    expect(rankWordOptions(tables[corpus].opts, typed)[0]?.num).toBe(number);
  });

  // Accents and vowel points decide where they are typed: “πότε” and “ποτὲ” share their letters
  // but are two words. Bare letters must settle on one as well, as “εις” does on G1519 while “εἷς”
  // is G1520.
  test.each([
    ['εἷς', 'greek-nt', 'G1520'],
    ['πότε', 'greek-nt', 'G4219'],
    ['ποτὲ', 'greek-nt', 'G4218'],
    ['εις', 'greek-nt', 'G1519'],
    ['דֶּבֶר', 'hebrew-ot', 'H1698'],
    ['דבר', 'hebrew-ot', 'H1697'],
  ] as const)('“%s” finds the word that is written so first', (typed, corpus, number) => {
    expect(rankWordOptions(tables[corpus].opts, typed)[0]?.num).toBe(number);
  });

  // The script of the text chooses the corpus, so the Hebrew form is found although the Greek one
  // is passed. “λόγος” brings nothing because words listed under those very letters are left out
  // as known, and “λογονον” is no form at all.
  test.each([
    ['ὤν', ['G1510']],
    ['λόγον', ['G3056']],
    ['εἶπεν', ['G3004']],
    ['הָאָרֶץ', ['H776']],
    ['λόγος', []],
    ['λογονον', []],
  ])('“%s” brings the words that have it as a form', async (typed, numbers) => {
    const groups = await suggestMeantWords(typed, 'greek-nt', { load });
    expect(groups.flatMap(({ items }) => items.map(({ num }) => num))).toEqual(numbers);
  });

  test('a verse gives its words in order, each once, whichever Testament is open', async () => {
    const [group, ...others] = await suggest('John 3:16', 'hebrew-ot');
    // The verse is the whole answer: no group of other suggestions comes with it, and it is found
    // in the Greek though the Hebrew is open.
    expect(others).toEqual([]);
    expect(group).toMatchObject({ title: 'Words of John 3:16', lang: 'greek-nt' });
    const lemmas = group?.items.map(({ lemma }) => lemma) ?? [];
    expect(lemmas.slice(0, 5)).toEqual(['οὕτως', 'γάρ', 'ἀγαπάω', 'ὁ', 'θεός']);
    expect(new Set(lemmas).size).toBe(lemmas.length);
    // In a book of one chapter the single number is the verse, so the title has 1:3.
    expect(await suggest('Jude 3', 'greek-nt')).toMatchObject([{ title: 'Words of Jude 1:3' }]);
  });

  // A verse that doesn't exist still gives a group, with no items but with the reason that the
  // picker displays. “Gen 51” names no verse and is read as 51:1.
  test.each([
    [
      'Gen 51',
      'There is no Genesis 51:1 in the Hebrew text: Genesis has 50 chapters there (the Hebrew numbers some chapters and verses differently from the English Bible).',
    ],
    ['Gen 1:99', 'There is no Genesis 1:99 in the Hebrew text.'],
  ])('“%s” says that there is no such verse', async (typed, empty) => {
    expect(await suggest(typed, 'hebrew-ot')).toMatchObject([{ items: [], empty }]);
  });

  // A number of the other Testament is found there, and a transliteration that is slightly off
  // leads to the nearest word. Other groups may come along, so the title and number need only be
  // among the results.
  test.each([
    ['H2617', 'greek-nt', 'In the Old Testament (Hebrew)', 'H2617'],
    ['agapi', 'greek-nt', 'Did you mean', 'G26'],
    ['khessed', 'greek-nt', 'Did you mean', 'H2617'],
  ] as const)('“%s” is understood', async (typed, lang, title, number) => {
    const groups = await suggest(typed, lang);
    expect(groups.map((group) => group.title)).toContain(title);
    expect(groups.flatMap(({ items }) => items.map(({ num }) => num))).toContain(number);
  });

  // Order matters here: the group of the open corpus must be first, and the expected word first in
  // it.
  test.each([
    ['charity', 'greek-nt', 'G26'],
    ['worship', 'hebrew-ot', 'H7812'],
    ['angel', 'hebrew-ot', 'H4397'],
    ['Messiah', 'hebrew-ot', 'H4899'],
    ['sepulchre', 'greek-nt', 'G3419'],
    ['sin offering', 'hebrew-ot', 'H2403'],
  ] as const)('“%s” brings what the KJV means by it', async (typed, lang, number) => {
    const [group] = await suggestMeantWords(typed, lang, { load });
    expect(group).toMatchObject({ title: `In the KJV “${typed}” stands for`, lang });
    expect(group?.items[0]?.num).toBe(number);
  });

  // The numbers are split by Testament for the reader alone; they are joined and sorted before
  // comparing, so order is not tested. The second lookup makes sure that `suggestWords` adds no
  // groups beyond those of the Old Testament.
  test.each([
    ['holy ghost', ['G4151', 'G40'], []],
    ['righteous man', ['G1342', 'G444'], ['H6662']],
    ['mercy seat', ['G2435'], ['H3727']],
    ['good news', [], ['H2896', 'H8052']],
    ['strong drink', ['G4608'], ['H7941']],
    ['peace offerings', [], ['H8002']],
  ])(
    '“%s” brings the words of the phrase, and none that is beside it',
    async (typed, ...numbers) => {
      const groups = await suggestMeantWords(typed, 'greek-nt', { load });
      const found = groups.flatMap(({ items }) => items.map(({ num }) => num));
      expect(found.sort()).toEqual(numbers.flat().sort());
      const others = (await suggest(typed, 'greek-nt')).flatMap(({ title }) => title);
      expect(others.filter((title) => !title.startsWith('In the Old Testament'))).toEqual([]);
    },
  );

  // The leading “to” is cut off before the lookup, so the title names “love” in both cases.
  test.each(['to love', 'love'])('“%s” is looked up as “love”', async (typed) => {
    const [group] = await suggestMeantWords(typed, 'greek-nt', { load });
    expect(group?.title).toBe('In the KJV “love” stands for');
    expect(group?.items.map(({ num }) => num)).toContain('G25');
  });

  // The Greek has only akin words for “redeemer”, so the exact Hebrew group leads even with the
  // Greek open. Akin groups are held back until both corpora are done, and then follow in corpus
  // order.
  test('words that the KJV has under another form stand apart, after those of the form itself', async () => {
    const groups = await suggestMeantWords('redeemer', 'greek-nt', { load });
    const [itself, ...others] = groups;
    expect(itself).toMatchObject({
      title: 'In the KJV “redeemer” stands for',
      lang: 'hebrew-ot',
      items: [{ num: 'H1350' }],
    });
    expect(others.map(({ title, lang }) => [title, lang])).toEqual([
      ['In the KJV words akin to “redeemer” stand for', 'greek-nt'],
      ['In the KJV words akin to “redeemer” stand for', 'hebrew-ot'],
    ]);
  });

  // Sounds are tried only for text that is not known as English: “goel” gets them and “touch” does
  // not.
  test('a form of a word that has no such name is known by its sound, and no English word is', async () => {
    const [group] = await suggestMeantWords('goel', 'greek-nt', { load });
    expect(group).toMatchObject({ lang: 'hebrew-ot', items: [{ num: 'H1350' }, { num: 'H1352' }] });
    const groups = await suggestMeantWords('touch', 'hebrew-ot', { load });
    expect(groups.filter(({ title }) => title.includes('sounds'))).toEqual([]);
  });

  // The lookup knows just the right spelling and records each question, which shows the order: the
  // text as typed, then the nearest word of a gloss once that brings nothing. The title names
  // both.
  test('a misspelt English word is looked up as the word of a gloss that is nearest', async () => {
    const asked: string[] = [];
    const english = async (word: string) => {
      asked.push(word);
      return word === 'righteousness' ? [{ strongs: 'G1343', score: 1 }] : [];
    };
    const groups = await suggestWords('rightousnes', 'greek-nt', { load, english });
    expect(asked).toEqual(['rightousnes', 'righteousness']);
    expect(groups).toMatchObject([
      { title: 'Words translated “righteousness” (for “rightousnes”)', items: [{ num: 'G1343' }] },
    ]);
  });
});

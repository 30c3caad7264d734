/*
 * Checks the built word lists of a Latin and a German New Testament against the verse counts, a
 * Latin dictionary and some hand-picked verses. The words come by verse through readWords, or as
 * one running list through all, where a word's neighbour is found by position. A test runs if
 * hasContent accepts the paths that it names, and is skipped otherwise.
 */
import type { GermanWord, LatinBook, LatinWord, LewisShort } from '@contract/latinAndGerman';
import { books, greekCode } from '@core/bible/books';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { describe, expect, test } from 'vitest';
import { readBuilt } from '../checks/built';
import { hasContent } from '../checks/hasContent';

const newTestament = books.filter(({ testament }) => testament === 'NT');

/**
 * The map keeps the order of the books and of their files, on which both the comparison of
 * references and the look at neighbouring words depend. A verse without words still gets its key,
 * with an empty list.
 */
function readWords(folder: string) {
  const verses = new Map<string, GermanWord[]>();
  for (const book of newTestament) {
    const { chapters } = readBuilt<LatinBook>(`/data/${folder}/${greekCode(book)}.json`);
    for (const { chapter, verses: read } of chapters)
      for (const { verse, words = [] } of read)
        verses.set(`${book.abbrev} ${chapter}:${verse}`, words);
  }
  return verses;
}

// Each row has a verse with the words that it must begin with, and a second one with words that it
// must contain. Text numbered one verse off would fail here, even if the list of references were
// complete.
describe.each([
  ['latinMerged', 'Mark 9:1', 'Et dicebat', 'John 6:51', 'mea est pro mundi vita.'],
  ['german', 'Mark 9:1', 'Und er', 'John 6:51', 'Leben der Welt.'],
])('%s', (folder, first, start, second, end) => {
  test.runIf(hasContent(`/data/${folder}/`))('has the verses of the English Bibles', () => {
    const verses = readWords(folder);
    const counts = readBuilt<number[][]>(VERSE_COUNTS_PATH);
    // The counts are listed by book and chapter from zero, while ids, chapters and verses count
    // from one. A book whose counts are [3, 2] gives 1:1, 1:2, 1:3, 2:1 and 2:2.
    const expected = newTestament.flatMap(({ id, abbrev }) =>
      (counts[id - 1] ?? []).flatMap((count, chapter) =>
        Array.from({ length: count }, (_, verse) => `${abbrev} ${chapter + 1}:${verse + 1}`),
      ),
    );
    // The order is compared too, so a verse that is missing, added or out of place fails.
    expect([...verses.keys()]).toEqual(expected);
    const textOf = (ref: string) =>
      verses
        .get(ref)
        ?.map(({ b = '', t, p = '' }) => b + t + p)
        .join(' ');
    expect(textOf(first)).toMatch(new RegExp(`^${start}`));
    expect(textOf(second)).toContain(end);

    const words = [...verses.values()].flat();
    // With no words at all this is 0 / 0, and NaN fails the comparison as well.
    expect(words.filter(({ g }) => g).length / words.length).toBeGreaterThan(0.9);
    // Marks belong in b and p, so t must begin and end with a letter. The second alternative is
    // for words of one letter, since the first needs two.
    expect(words.filter(({ t }) => !/^\p{L}.*\p{L}$|^\p{L}$/u.test(t))).toEqual([]);
  });
});

const all = (folder: string) =>
  [...readWords(folder).values()].flat() as (GermanWord & LatinWord)[];

/** By the genitive that Lewis and Short print. */
const GENITIVES: [ending: RegExp, declension: string][] = [
  [/^(?:\S+)?ae$/, '1'],
  [/^(?:\S+)?[^eēĕ]i$/, '2'],
  [/^(?:\S+)?is$/, '3'],
  [/^(?:\S+)?ūs$/, '4'],
];

test.runIf(hasContent('/data/latinMerged/', '/data/lewis-short.json'))(
  'a Latin word has the declension of its genitive, a case that its preposition takes, and a lemma',
  () => {
    const words = all('latinMerged');
    const { entries } = readBuilt<LewisShort>('/data/lewis-short.json');
    // One word stands for each lemma: a later one with the same l replaces the earlier.
    const nouns = new Map(
      words.filter(({ m, d }) => d && m?.startsWith('N-')).map((it) => [it.l, it]),
    );
    const others = [...nouns].filter(([lemma = '', { d }]) => {
      // The genitive is what stands before the first space or comma: "ae, f." gives "ae", and so
      // declension 1. NFC makes a letter and its macron one character, as the patterns expect.
      const genitive = entries[lemma]?.i?.normalize('NFC').split(/[ ,]/)[0] ?? '';
      // A genitive in -ei fits no pattern, and a lemma without an article has an empty one. Both
      // leave this undefined, and the noun is passed over.
      const expected = GENITIVES.find(([ending]) => ending.test(genitive))?.[1];
      return expected && expected !== d;
    });
    // Their articles are on another word, or on an older form of it.
    const homonyms = ['sponsus', 'Elias', 'requies', 'Levites', 'Niger', 'labia'];
    expect(
      others.map(([lemma]) => lemma).filter((lemma = '') => !homonyms.includes(lemma)),
    ).toEqual([]);
    // The nominative in -us would suit the second declension as well, so this one is checked by
    // name.
    expect(nouns.get('spiritus')?.d).toBe('4');
    // A "vobis" without a lemma would put undefined into the set and fail, as would a text without
    // the word.
    expect(new Set(words.flatMap(({ t, l }) => (/^vobis$/i.test(t) ? l : [])))).toEqual(
      new Set(['vos']),
    );
    expect(words.filter(({ l }) => l?.includes('?'))).toEqual([]);

    // Pairs a preposition and the noun right after it with whether the noun's case fits. "ad"
    // wants -ACC-, so "ad natatoria N-ABL-SG-F" gives false.
    const governed = words.flatMap(({ t }, at) => {
      const next = words[at + 1];
      const cases = /^(?:a|ab|ex|sine|pro)$/i.test(t)
        ? /-ABL-/
        : /^(?:ad|per|propter)$/i.test(t)
          ? /-ACC-/
          : null;
      // A genitive may depend on a later noun, and a mark after the preposition parts it from the
      // next word, so neither is judged.
      return cases && next?.m?.startsWith('N-') && !/GEN/.test(next.m) && next.d && !words[at]?.p
        ? [[`${t} ${next.t} ${next.m}`, cases.test(next.m)] as const]
        : [];
    });
    // Without a least number, the check below would also pass if no pairs were found.
    expect(governed.length).toBeGreaterThan(1000);
    // The dictionary has only the singular of this one.
    const unfit = governed.filter(([, fits]) => !fits).map(([text]) => text);
    expect(unfit).toEqual(['ad natatoria N-ABL-SG-F']);
  },
);

test.runIf(hasContent('/data/german/'))('a German noun is no name, and has its own gender', () => {
  // A capital also begins sentences, so the endings below pick out what is surely a noun.
  const nouns = all('german').filter(({ t, parse }) => /^\p{Lu}/u.test(t) && parse);
  const common = nouns.filter(({ t }) => /(?:ung|heit|keit|nis)$/.test(t));
  expect(common.length).toBeGreaterThan(1500);
  expect(common.filter(({ parse }) => parse?.pos === 'proper_noun').map(({ t }) => t)).toEqual([]);
  // Nouns in -nis are left out here, because some are feminine and others neuter.
  const feminine = common.filter(({ t, parse }) => /(?:ung|heit|keit)$/.test(t) && parse?.gender);
  expect(feminine.filter(({ parse }) => parse?.gender !== 'feminine').map(({ t }) => t)).toEqual(
    [],
  );
  expect(nouns.find(({ t }) => t === 'Tag')?.parse?.gender).toBe('masculine');
});

test.runIf(hasContent('/data/german/'))(
  'a German noun has no case that its preposition forbids, and none where nothing tells it',
  () => {
    const words = all('german');
    const governed = words.flatMap(({ t }, at) => {
      // Each preposition listed takes one case only. For other words name is false, and the pair
      // is dropped.
      const name = /^(?:mit|von|aus|bei|zum|zur)$/i.test(t)
        ? 'dative'
        : /^(?:durch|für|ohne)$/i.test(t) && 'accusative';
      const { t: next = '', parse } = words[at + 1] ?? {};
      // A noun without a case is passed over: the test forbids a wrong case, not a missing one.
      return name && parse?.pos === 'noun' && parse.case ? [[name, parse.case, t, next]] : [];
    });
    expect(governed.length).toBeGreaterThan(1000);
    expect(governed.filter(([expected, found]) => expected !== found)).toEqual([]);
    const [jesus] = words.filter(({ t }, at) => t === 'Jesus' && words[at - 1]?.t === 'HERRN');
    expect(jesus?.parse).not.toHaveProperty('case');
  },
);

// The last value is the case that the adjective must have; undefined asks that it has none.
test.runIf(hasContent('/data/german/')).each([
  ['ein gut Gerücht', 'Acts 6:3', 'gut', 'accusative'],
  ['mit lauter Stimme', 'John 11:43', 'lauter', 'dative'],
  ['voll Glaubens', 'Acts 6:5', 'voll', undefined],
])('in "%s" the adjective agrees with the noun that it describes', (_, ref, form, name) => {
  const adjective = readWords('german')
    .get(ref)
    ?.find(({ t }) => t === form);
  expect(adjective?.parse).toMatchObject({ pos: 'adjective' });
  expect(adjective?.parse?.case).toBe(name);
});

test.runIf(hasContent('/data/latinMerged/', '/data/lewis-short.json'))(
  'the second word of John has its form, its meaning and its article',
  () => {
    // The whole word is compared, so an unexpected mark or field fails too.
    expect(readWords('latinMerged').get('John 1:1')?.[1]).toEqual({
      t: 'principio',
      g: 'beginning',
      l: 'principium',
      m: 'N-ABL-SG-N',
      d: '2',
    });
    const { entries } = readBuilt<LewisShort>('/data/lewis-short.json');
    expect(entries.principium?.s?.[0]?.t).toMatch(/^A beginning/);
  },
);

// The rows mix both folders, so both must be there. A gloss of undefined means that the word must
// stand in the verse without English.
test.runIf(hasContent('/data/latinMerged/', '/data/german/')).each([
  // The verses are divided otherwise, or stand the other way round.
  ['latinMerged', 'Rev 20:8', 'Magog', 'Magog'],
  ['latinMerged', 'Rev 20:10', 'seducebat', 'deceiving'],
  ['latinMerged', 'Luke 9:42', 'spiritum', 'spirit'],
  ['latinMerged', 'Matt 5:4', 'mites', 'meek'],
  ['german', 'Phil 1:16', 'Zank', 'selfish ambition'],
  // The next word's English, and that of another word of the dictionary.
  ['german', 'John 9:6', 'Blinden', 'blind'],
  ['german', 'Heb 7:28', 'setzt', undefined],
  ['latinMerged', 'Rev 18:16', 'bysso', undefined],
  ['latinMerged', '1Tim 1:7', 'volentes', undefined],
  ['latinMerged', 'John 1:11', 'receperunt', 'received'],
])('%s, %s: "%s" has its own English or none', (folder, ref, form, gloss) => {
  const word = readWords(folder)
    .get(ref)
    ?.find(({ t }) => t === form);
  // Without this, a word that is not found would pass in the rows that expect no gloss.
  expect(word?.t).toBe(form);
  expect(word?.g).toBe(gloss);
});

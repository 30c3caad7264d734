/*
 * Checks the Greek lexicon from its loading to its cards, against a small made-up set of files.
 * Before each test the lexicon's modules are imported anew with `fetchContentJSON` replaced by
 * `fetchFile`, so no test inherits loaded data, and `requests` records what was asked for. The
 * tests then load through the public functions and compare lookups, search order and what React
 * cards draw.
 */
import type { BaseGreekEntry, LemmaRow, LemmaShard, RichGreekEntries } from '@contract/lexicons';
import { act, render } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

/**
 * The numbers overlap on purpose: "G26" is also the start of G2600. γραφή stands before γράμμα
 * here, so a result in alphabetical order can't be just the order of the file.
 */
const LEMMAS: LemmaRow[] = [
  ['θεός', 'G2316', 'theos', 'noun', 'God', 1300, 0],
  ['ἀγάπη', 'G0026', 'agape', 'noun', 'love', 116, 0],
  ['ὦμος', 'G5606', 'omos', 'noun', 'a shoulder', 2, 1],
  ['γραφή', 'G1124', 'graphe', 'noun', 'a writing', 50, 1],
  ['γράμμα', 'G1121', 'gramma', 'noun', 'a letter', 14, 1],
  ['ἐπιγραφή', 'G2600', 'epigraphe', 'Unknown', 'an inscription', 5, 2],
];
/**
 * Absent from `LEMMAS`, so a lookup of ὁ can succeed only through the base file.
 */
const BASE: BaseGreekEntry = {
  lemma: 'ὁ',
  strongs: 'G3588',
  translit: 'ho',
  pos: 'article',
  gloss: 'the',
  count: 19769,
  definition: 'As an article.',
  books: [
    ['john_6', 3],
    ['john_8', 4],
    ['enoch_1', 1],
  ],
  forms: [{ form: 'τοῦ', parse: 'ART-GSM' }],
};
const RICH: RichGreekEntries = {
  γραφή: {
    lemma: 'γραφή',
    strongs: 'G1124',
    transliteration: 'graphē',
    glossShort: 'a writing',
    definition: 'A writing.',
    pos: 'noun',
    occurrences: 50,
    forms: { γραφαί: 'N-NPF' },
    semanticDomain: 'Communication / Books',
  },
};
/**
 * `row[6]` is the shard column: `shard(1)` holds ὦμος, γραφή and γράμμα.
 */
const shard = (number: number): LemmaShard =>
  Object.fromEntries(
    LEMMAS.filter((row) => row[6] === number).map(([lemma]) => [lemma, { d: `All of ${lemma}` }]),
  );

const requests: string[] = [];
let lexicon: typeof import('./entries') &
  typeof import('./files') &
  typeof import('./lemmaIndex') &
  typeof import('./search');

beforeEach(async () => {
  requests.length = 0;
  // The lexicon keeps its state in module variables. Without the reset, the first test would find
  // the data that an earlier one loaded. `doMock` affects only later imports, so the imports must
  // follow it.
  vi.resetModules();
  vi.doMock('@/store/content', () => ({ fetchContentJSON: fetchFile }));
  lexicon = {
    ...(await import('./entries')),
    ...(await import('./files')),
    ...(await import('./lemmaIndex')),
    ...(await import('./search')),
  };
});
afterEach(() => vi.doUnmock('@/store/content'));

async function fetchFile(path: string): Promise<unknown> {
  requests.push(path);
  const name = path.replace('/data/greeklex/', '');
  const files: Record<string, unknown> = {
    'lemmas.json': LEMMAS,
    'base.json': [BASE],
    'rich.json': RICH,
  };
  // A name outside the table is taken for a shard: "s1.json" gives 1.
  return files[name] ?? shard(Number(name.match(/\d+/)));
}

const lemmasOf = (entries: readonly { lemma: string }[]) => entries.map(({ lemma }) => lemma);

test('nothing is found before the lexicon has loaded, and all after it', async () => {
  expect([lexicon.lookupLemma('θεός'), lexicon.allGreekEntries()]).toEqual([null, []]);
  await lexicon.loadGreekLexicon();
  expect(lexicon.lookupLemma('θεός')?.definition).toBe('God');
  // The chapters of a book are added up: john_6 and john_8 make 3 + 4 = 7.
  expect(lexicon.lookupLemma('ὁ')).toMatchObject({
    definition: 'As an article.',
    distribution: { John: 7, enoch: 1 },
    forms: { τοῦ: 'ART-GSM' },
  });
});

test('a number finds its own word only, whatever its zeros', async () => {
  await lexicon.loadGreekLexicon();
  for (const strongs of ['G26', 'g0026']) {
    expect(lexicon.lookupLemma(null, strongs)?.lemma).toBe('ἀγάπη');
    expect(lexicon.findGreekEntry({ strongs })?.lemma).toBe('ἀγάπη');
    // Only the first place is checked, since G2600 also contains "g26" and follows with a lower
    // score.
    expect(lemmasOf(lexicon.searchGreekLexicon(strongs))[0]).toBe('ἀγάπη');
  }
  for (const strongs of ['G2', 'G26a', 'H26', '']) {
    expect(lexicon.findGreekEntry({ strongs, lemma: '' })).toBeNull();
  }
});

test('the closest match comes first, and equal ones in the order of the alphabet', async () => {
  await lexicon.loadGreekLexicon();
  // The first two transliterations start with "gra" (60 each), so the alphabet decides;
  // "epigraphe" merely contains it (40).
  expect(lemmasOf(lexicon.searchGreekLexicon(' GRA'))).toEqual(['γράμμα', 'γραφή', 'ἐπιγραφή']);
  expect(lexicon.searchGreekLexicon('  ')).toEqual([]);
  expect(lemmasOf(lexicon.greekEntriesByLetter('Ω'))).toEqual(['ὦμος']);
  expect(lexicon.greekDomainCounts()).toEqual({ Books: 1, Communication: 1 });
  expect(lexicon.findGreekForm('γραφαί'.normalize('NFD'))?.lemma).toBe('γραφή');
});

function Definition({ lemma }: { lemma: string }) {
  lexicon.useLemmaShard(lemma);
  return <p>{lexicon.lookupLemma(lemma)?.definition}</p>;
}

test('a card shows the full definition when it arrives, and its data goes with the card', async () => {
  const cards = (...lemmas: string[]) => lemmas.map((it) => <Definition key={it} lemma={it} />);
  // The asynchronous `act` lets the effects, the mocked loads and the redraws they cause finish
  // first.
  const view = await act(async () => render(cards('γραφή', 'γράμμα')));
  expect(view.container.textContent).toBe('All of γραφήAll of γράμμα');
  // Both lemmas are in shard 1, which their cards share in one request.
  expect(requests.filter((path) => path.endsWith('s1.json'))).toHaveLength(1);

  await act(async () => view.rerender(cards('γραφή')));
  expect(lexicon.getShardEntry('γραφή')).not.toBeNull();
  await act(async () => view.rerender([]));
  // With the last viewer gone, the shards are dropped too, not just the lemma's own entry.
  expect(lexicon.getShardEntry('γραφή')).toBeNull();
});

/*
 * Pins down the search inside a debate: which items match, in what order, and which stretch of
 * text a hit points to. Most tests pass small texts to rankDebatePassages and compare positions,
 * scores or the slice between start and end. The scores follow from 3 for an exact hit, 1 for a
 * synonym and 100 for terms that stand near each other.
 */
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { debateExcerpt, rankDebatePassages } from './ranking';
import { stemDebateWord } from './stems';

/**
 * Gives the hits in ranked order, each as its place in the given texts, its score and whether its
 * terms are near.
 */
const find = (query: string, ...texts: string[]) =>
  rankDebatePassages(
    texts.map((text) => ({ text })),
    query,
  ).map(({ itemIndex, score, near }) => [itemIndex, score, near]);

// The last three words stay whole, as a cut would leave only three letters.
test('words are cut to stems of four letters or more', () => {
  const words = 'baptized baptize forgiveness forgive buried assembly running gods saved dies';
  expect(words.split(' ').map(stemDebateWord).join(' ')).toBe(
    'baptiz baptiz forgiv forgiv bury assemb runn gods saved dies',
  );
});

test('every word of the query must have a match; words that stand together come first', () => {
  expect(find('the of and', 'The end of all.')).toEqual([]);
  expect(find('16 John', '316', 'Said John')).toEqual([[1, 3, false]]);
  // The two hits with a score of 1 keep the order of the items, since the sort is stable.
  expect(find('baptized', 'baptisms', 'We baptize.', 'immersion', 'none')).toEqual([
    [1, 3, false],
    [0, 1, false],
    [2, 1, false],
  ]);
  // The second word stands eight words on, which is still near: 100 + 3 + 3 = 106. In the next
  // text it is nine, so only 6 remain. Two synonyms side by side give 100 + 1 + 1 = 102.
  const eight = 'eternal a b c d e f g punishment';
  const nine = 'eternal a b c d e f g h punishment';
  expect(find('eternal punishment', 'eternal', nine, 'everlasting torment', eight)).toEqual([
    [3, 106, true],
    [2, 102, true],
    [1, 6, false],
  ]);
});

test('a phrase comes before its words, however often they stand there', () => {
  // The repeated sentences hold the words but never in the order of the phrase.
  const words = 'Faith, by works. Faith, by justification. '.repeat(20);
  const phrase = `${words} We hold Iustification by fayth.`;
  const hits = rankDebatePassages([{ text: words }, { text: phrase }], 'justification by faith');
  expect(hits.map(({ itemIndex }) => itemIndex)).toEqual([1, 0]);
  expect(hits[0]?.text.slice(hits[0].start, hits[0].end)).toBe('Iustification by fayth');
});

test('a reference finds what cites it, in the text or beside it', () => {
  // The note isn't part of the text, so its hit is placed on the keyword, which begins at 8.
  const note = { keyword: 'repent', note: 'Act. 2. 38.', at: 8 };
  const items = [
    { text: 'The Acts of the Apostles have 38 things.' },
    { text: 'Peter said so, Act. ii. 37-39, of baptism.' },
    { text: 'Peter: “repent.”', annotations: [note] },
    { text: 'Acts 2:36 is another.' },
  ];
  const found = (query: string) =>
    rankDebatePassages(items, query).map(({ text, start, end }) => text.slice(start, end));
  // Verse 38 lies within 37-39. The first item has both "Acts" and "38", but they form no
  // reference.
  expect(found('Acts 2:38')).toEqual(['Act. ii. 37-39', 'repent']);
  expect(found('baptism in acts 2 38')).toEqual(['Act. ii. 37-39']);
  expect(found('Acts 2')).toHaveLength(3);
  expect(found('Acts 3:1')).toEqual([]);
  items.push({ text: 'See the third chapter of the Acts, where he writes thus (Acts iii. 1).' });
  expect(found('Acts 3:1')).toEqual(['Acts iii. 1']);
  items.push({ text: 'To this agree the words of Christ, Luk. 12.' });
  // A citation of the whole chapter doesn't answer a query for one of its verses.
  expect(found('Luke 12:50')).toEqual([]);
  expect(found('Luke 12')).toEqual(['Luk. 12']);
});

test('words match in their old spelling', () => {
  expect(find('today', 'We meet to-day.', 'a day', 'today')).toHaveLength(2);
  const text = 'Iohn saw heauen, and the fyre of purgatorie.';
  for (const word of ['John', 'heaven', 'fire', 'Purgatory'])
    expect(find(word, text)).toHaveLength(1);
});

test('a hit begins where the words stand closest', () => {
  // Counted in words, the pairs lie 3, 4 and 2 apart, so the last pair wins. The lower-case
  // "faith" tells it from the first word.
  const text = 'Faith came first. Works are dead, and faith without works too.';
  const [hit] = rankDebatePassages([{ text }], 'works faith');
  expect(text.slice(hit?.start, hit?.end)).toBe('faith');
  expect(hit?.start).toBe(text.indexOf('faith'));
});

test('an excerpt has whole sentences: half of one may say the opposite', () => {
  const denial = `I deny that ${'any true believer '.repeat(20)}may fall from grace.`;
  const text = asPrinted(`${'He said so. '.repeat(30)}${denial} ${'Prove it. '.repeat(30)}`);
  const [hit] = rankDebatePassages([{ text }], 'fall grace');
  const { words, segments } = debateExcerpt(hit as NonNullable<typeof hit>, 'fall grace');
  expect(words).toBe(denial);
  expect(segments.filter((it) => it.hit).map((it) => it.text)).toEqual(['fall', 'grace']);
});

test.each(['lords day', "Lord's day", 'Lord’s day'])(
  '%s is a phrase with its apostrophe or without',
  (typed) => {
    // The first text has both words close together, but not as the phrase.
    const texts = ['The day of the Lord, and his day', 'We keep the Lord’s day'];
    const [first] = rankDebatePassages(
      texts.map((text) => ({ text })),
      typed,
    );
    expect(first?.text.slice(first.start, first.end)).toBe('Lord’s day');
  },
);

/*
 * Checks how a transcribed verse becomes words, with one text for each different state that its
 * hands left, and how lost letters are marked.
 */
import { expect, test } from 'vitest';
import { readWitness } from './readWitness';

const textsOf = (verse: string) =>
  readWitness(verse).map((words) => words.map(({ text }) => text).join(' '));

// Hands that leave the same text are merged: in the last case "a" changes nothing, so three texts
// come out and not four.
test.each([
  ['/ουτωσ γαρ ηγαπη/σεν ο =θσ το¯ /κοσμο¯', ['ουτωσ γαρ ηγαπησεν ο θσ τον κοσμον']],
  ['x{επ} {εισ} αυτον', ['επ αυτον', 'εισ αυτον']],
  ['μονογενη x{} {εδωκεν} ινα', ['μονογενη ινα', 'μονογενη εδωκεν ινα']],
  ['{και ειπεν} a{λεγων} /εγω', ['και ειπεν εγω', 'λεγων εγω']],
  ['x{-} {ην δε}', ['', 'ην δε']],
  ['κακεινα a{κοινοι} /τον', ['κακεινα τον', 'κακεινα κοινοι τον']],
  ['x{εν} {επι} b{απο} τω', ['εν τω', 'επι τω', 'απο τω']],
])('%s is read in the order of its hands', (verse, texts) => {
  expect(textsOf(verse)).toEqual(texts);
});

test('lost words are told from words that lost letters', () => {
  const [[first, second] = []] = readWitness('τ^ο^υ θ%εου');
  expect(first).toEqual({ text: 'του', seen: '..υ', isLost: false });
  expect(second).toEqual({ text: 'θεου', seen: 'θεου', isLost: false });
  // Each has one lost word: supplied, wholly illegible, or a hole.
  for (const verse of ['λεγων ~οτι', 'λεγων +εγω', 'λ^ε^ ειπεν', 'λεγων*']) {
    expect(readWitness(verse)[0]?.filter(({ isLost }) => isLost)).toHaveLength(1);
  }
});

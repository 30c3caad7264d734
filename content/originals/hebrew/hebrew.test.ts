/*
 * Checks the built Hebrew chapters as a whole, not the functions that make them. The words are
 * loaded once, by verse for tests of single places and in one flat list for rules that hold
 * throughout the corpus. Some rules allow no exception and compare the offending words with an
 * empty list, so that a failure prints them; others set a limit on their number or share. Tests of
 * exact glosses run only where every source is present, because the build also works with fewer
 * and then glosses differently.
 */
import { expect, test } from 'vitest';
import { builtHebrew, chaptersOf } from '../../checks/builtOriginals';
import { hasEverySource } from '../../checks/hasContent';

const hebrew = builtHebrew();
const hebrewWords = [...hebrew.values()].flat();

/**
 * The part of the words, from 0 to 1, for which the test holds.
 */
const share = <Word>(words: Word[], has: (word: Word) => boolean) =>
  words.filter(has).length / words.length;

test('every Hebrew word has its text and code, and nearly each a gloss', () => {
  expect(chaptersOf('OT')).toHaveLength(929);
  expect(hebrew.size).toBe(23_213);
  // The text may have Hebrew letters, marks, format characters and the slash between morphemes.
  // The number may be empty, but has no leading zero: "H430" passes and "H0430" does not.
  const isSound = ({ t, m, s }: (typeof hebrewWords)[number]) =>
    /^[\p{Script=Hebrew}\p{M}\p{Cf}/]+$/u.test(t) &&
    /^[HA][A-Z]/.test(m) &&
    /^(H[1-9]\d{0,3})?$/.test(s);
  expect(hebrewWords.filter((word) => !isSound(word))).toEqual([]);
  expect(share(hebrewWords, ({ g }) => !g)).toBeLessThan(0.01);
  // A preposition with its suffix has no number.
  expect(share(hebrewWords, ({ s }) => !s)).toBeLessThan(0.025);
});

// The number after the verse is the word's index, counted from zero, so "God" at 2 is the third
// word.
test.runIf(hasEverySource('originals/hebrew')).each([
  ['Gen 1:1', 0, 'H7225', /^in the beginning$/],
  ['Gen 1:1', 2, 'H430', /^God$/],
  ['Gen 1:1', 3, 'H853', /^\(object marker\)$/],
  ['Gen 1:1', 5, 'H853', /^and \(object marker\)$/],
  ['Gen 1:1', 6, 'H776', /^the earth$/],
  ['Exod 20:3', 3, 'H430', /^gods$/],
  ['Ps 23:1', 2, 'H3068', /^the LORD$/],
  ['Ps 23:1', 3, 'H7462', /my shepherd$/],
  ['Ps 51:4', 3, 'H5771', /^of my iniquity$/],
  ['Dan 2:5', 1, 'H4430', /^the king$/],
  // The translation's links give these the English of a neighbour.
  ['Judg 20:40', 14, 'H8064', /heaven$/],
  ['Exod 5:23', 11, 'H5337', /^delivered$/],
  ['Jer 31:38', 2, 'H935', /^coming$/],
])('in %s, word %i is %s', (at, index, s, gloss) => {
  expect(hebrew.get(at)?.[index]).toMatchObject({ s, g: expect.stringMatching(gloss) });
});

test('"and" stands only where Hebrew has it, but for pairs that are one word in Hebrew', () => {
  const PAIRS =
    /again and again|more and more|back and forth|to and fro|up and down|in and out|far and wide|here and there/;
  // The vav must be a prefix: only points may stand between it and the slash, and no other letter.
  const hasAnd = (text: string) => /^ו[^א-ת/]*\//.test(text);
  const added = hebrewWords.filter(
    ({ t, g, k }) => !k && !hasAnd(t) && /\band\b/i.test(g) && !PAIRS.test(g),
  );
  expect(added.map(({ t, g }) => [t, g])).toEqual([]);
});

test('no gloss says a word twice, or calls her "he"', () => {
  // The spaces or ends around the pair make it two whole words, so "the then" is not doubled. Case
  // does not matter.
  const isDoubled = ({ g }: (typeof hebrewWords)[number]) => /(?:^| )(\S+) \1(?: |$)/i.test(g);
  expect(hebrewWords.filter(isDoubled).map(({ t, g }) => [t, g])).toEqual([]);
  const she = hebrewWords.filter(({ s, m }) => s === 'H1931' && /Pp3fs/.test(m));
  expect(she.filter(({ g }) => /^(and )?he\b/i.test(g)).map(({ t, g }) => [t, g])).toEqual([]);
});

test('a noun has no conjunction or auxiliary of its verb, and "before them" no owner', () => {
  // The first rule takes only names without prefix or suffix, since a prefix may well bring its
  // own "when".
  const isWrong = ({ g, m }: (typeof hebrewWords)[number]) =>
    (/^[HA]Np$/.test(m) && /^(when|while|let|may) /i.test(g)) ||
    (/R\/N/.test(m) &&
      /\b(my|your|his|her|our|their) (before|within|among)\b|\bin within\b/.test(g));
  const wrong = hebrewWords.filter((word) => !word.k && isWrong(word));
  expect(wrong.map(({ t, g }) => [t, g])).toEqual([]);
});

test('a gloss has none of the words of its neighbours', () => {
  // An object at the start is right where the code has a pronoun suffix, "/Sp".
  const wrong = hebrewWords.filter(({ k, g, m }) => {
    // "You in the womb", for "in the womb".
    const hasObject = /^(me|him|us|them) (in|on|to|from|with|by|into|the|an?)\b/.test(g);
    // "Whether the", for "whether".
    return !k && ((hasObject && !m.includes('/Sp')) || /(^| )(the|an?)$/.test(g));
  });
  expect(wrong.map(({ t, g }) => [t, g]).length).toBeLessThan(8);
});

test('no gloss has slipped to the name beside its word', () => {
  const names = hebrewWords.filter(({ k, m }) => !k && /[HA/]Np$/.test(m));
  // The lower limit keeps the next check from passing because the filter found hardly any names.
  expect(names.length).toBeGreaterThan(30_000);
  // The rest are places that the translation calls "city", "the court" or "the supporting terraces".
  const isNamed = ({ g }: (typeof names)[number]) => /\b[A-Z][a-zA-Z]/.test(g);
  // A name needs a capital and one more letter, so the pronoun "I" is not taken for one.
  expect(names.filter((word) => !isNamed(word)).length).toBeLessThan(110);
});

test.runIf(hasEverySource('originals/hebrew')).each([
  [
    'Exod 20:2',
    'I|am the LORD|your God|who|brought you out|of the land|of Egypt|out of the house|of slavery',
  ],
  ['Gen 1:3', 'and said|God|let there be|light|and there was|light'],
  // The first verse of a psalm has no phrases.
  ['Ps 23:1', 'psalm|of David|the LORD|is my shepherd|not|I shall want'],
  [
    'Ps 32:1',
    'of David|Maskil|blessed is he|are forgiven|whose transgressions|are covered|whose sins',
  ],
  [
    'Gen 12:2',
    'and I will make you|into nation|a great|and I will bless you|and I will make great|your name|so that you will be|a blessing',
  ],
])('%s is glossed word by word', (at, glosses) => {
  // The glosses stand in Hebrew order, one for each word, so a word too many or too few also
  // fails.
  expect(hebrew.get(at)?.map(({ g }) => g)).toEqual(glosses.split('|'));
});

test('ketiv and qere are told apart', () => {
  // Taking away the four usual fields leaves the marks. Words without a mark are dropped, so these
  // lists show the order of the marked words, but not their places in the verse.
  const marks = (at: string) =>
    hebrew
      .get(at)
      ?.map(({ t, s, m, g, ...marks }) => marks)
      .filter((marks) => Object.keys(marks).length > 0);
  expect(marks('Ruth 3:4')).toEqual([{ k: true }, { kt: 'ושכבתי' }]);
  expect(marks('Ruth 3:5')).toEqual([{ nk: true }]);
  expect(marks('Ruth 3:12')).toEqual([{ k: true, nq: true }]);
  expect(marks('Ps 100:3')).toEqual([{ k: true }, { kt: 'ולא' }]);
  expect(marks('Lam 4:3')?.slice(-3)).toEqual([{ k: true }, { k: true }, { kt: 'כי ענים' }]);
  const count = (mark: 'nk' | 'nq') => hebrewWords.filter((word) => word[mark]).length;
  expect([count('nk'), count('nq')]).toEqual([9, 6]);
  // A ketiv is hidden by the readers: none may be without the word that stands for it.
  const orphans = [...hebrew].filter(([, words]) =>
    words.some(({ k, nq }, index) => k && !nq && !words[index + 1]?.k && !words[index + 1]?.kt),
  );
  expect(orphans.map(([at]) => at)).toEqual([]);
});

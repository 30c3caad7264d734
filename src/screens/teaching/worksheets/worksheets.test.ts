/*
 * Checks the worksheets mostly by rules that must hold for every study at every level, such as
 * words that can be read back from the grid, answers that end at dark squares and blanks that
 * restore the verse. Smaller cases with fixed input pin down exact places, clues and texts. The
 * combinations are built once in EVERY_WORKSHEET, and their names serve as messages, so that a
 * failure tells which study and level it came from.
 */
import { createDice } from '@core/dice';
import { expect, test } from 'vitest';
import { CHARACTER_STUDIES } from '../characters/characterStudies';
import type { CharacterStudy } from '../characters/characterStudy';
import { DIFFICULTY_LEVELS } from '../characters/difficultyLevels';
import { buildCrosswordClues, type CrosswordClue } from './crosswordClues';
import { layoutCrossword } from './crosswordLayout';
import { makeFillIn } from './fillIn';
import { buildCharacterHandout } from './handout';
import { buildWordSearch, cellsOf, coarseWords } from './wordSearch';

const { preschool, elementary, preteen, teen, adult } = DIFFICULTY_LEVELS;
const LEVELS = Object.values(DIFFICULTY_LEVELS);

/**
 * Throws on an unknown name, so that a misspelt one fails here and not later as undefined.
 */
function studyOf(name: string): CharacterStudy {
  const study = CHARACTER_STUDIES.find((candidate) => candidate.name === name);
  if (!study) throw new Error(name);
  return study;
}

const EVERY_WORKSHEET = CHARACTER_STUDIES.flatMap((study) =>
  LEVELS.map((level) => ({ study, level, name: `${study.name}, ${level.name}` })),
);

test('every listed word of every word search can be found', () => {
  for (const { study, level, name } of EVERY_WORKSHEET) {
    const { grid, placedWords, wordClues, words } = buildWordSearch(study, level);
    expect(wordClues.length, name).toBeGreaterThan(2);
    // Sorted on both sides, because clues follow the order of the study while words follow the
    // order of hiding, longest first.
    expect(wordClues.map(({ word }) => word).sort(), name).toEqual([...words].sort());
    for (const placed of placedWords) {
      const found = cellsOf(placed).map(([row, col]) => grid[row]?.[col]);
      expect(found.join(''), name).toBe(placed.word);
    }
    // Also shows that no cell was left empty.
    expect(grid.flat().every((letter) => /^[A-Z]$/.test(letter))).toBe(true);
  }
});

test('young children find their words to the right, down and down-right', () => {
  // join turns a step pair into text such as "0,1", since a Set would keep equal arrays apart.
  const directions = (level: typeof elementary) =>
    new Set(
      CHARACTER_STUDIES.flatMap((study) =>
        buildWordSearch(study, level).placedWords.map(({ direction }) => direction.join()),
      ),
    );
  expect([...directions(elementary)].sort()).toEqual(['0,1', '1,0', '1,1']);
  // Gathered over all studies, as one sheet may not happen to use every direction.
  expect(directions(preteen).size).toBe(8);
});

test('no coarse word can be read on a sheet, in any direction', () => {
  for (const { study, level, name } of EVERY_WORKSHEET) {
    // Given dice, unlike the other word search tests, which leave them to the default.
    const sheet = buildWordSearch(study, level, createDice(1));
    expect(coarseWords(sheet), name).toEqual([]);
  }
  // The first column reads S, U, N, A downwards, so the word appears only from the bottom up. No
  // placed words are passed, so nothing excuses it.
  const grid = ['SQ', 'UZ', 'NQ', 'AZ'].map((row) => [...row]);
  expect(coarseWords({ grid }).map(({ word }) => word)).toEqual(['ANUS']);
});

test('a name enters as its letters, where it is short enough', () => {
  const words = (level: typeof elementary) =>
    buildWordSearch(studyOf('Cain & Abel'), level).wordClues.map(({ word }) => word);
  // The sign and the blanks drop out, which leaves eight letters.
  expect(words(preteen)).toContain('CAINABEL');
  expect(words(elementary)).not.toContain('CAINABEL');
});

test('the letters of every crossword agree with its answers, which end at dark squares', () => {
  for (const { study, level, name } of EVERY_WORKSHEET) {
    const clues = buildCrosswordClues(study, level);
    const { grid, across, down } = layoutCrossword(clues, level);
    expect(across.length + down.length, name).toBeGreaterThan(1);
    // The cells are worked out here from row, col and direction, so a mistake in the layout's own
    // helper cannot hide itself.
    for (const { answer, row, col, direction, clue } of [...across, ...down]) {
      const found = [...answer].map((_, at) =>
        direction === 'across' ? grid[row]?.[col + at] : grid[row + at]?.[col],
      );
      expect(found.join(''), name).toBe(answer);
      const [before, behind] =
        direction === 'across'
          ? [grid[row]?.[col - 1], grid[row]?.[col + answer.length]]
          : [grid[row - 1]?.[col], grid[row + answer.length]?.[col]];
      // An end may lie off the grid, where it is undefined, or on an empty square; both become an
      // empty text.
      expect([before || '', behind || ''], `${name}: ${answer} ends there`).toEqual(['', '']);
      expect(clue.endsWith(` (${answer.length} letters)`)).toBe(true);
    }
  }
});

const clueFor = (answer: string): CrosswordClue => ({ answer, clue: '', rawClue: '' });

// NOAH goes down through the first O of FLOOD, at 4,3, and DOVE through the second, at 4,4; RAIN
// and ARK find no place. In the other case MARY shares no letter with JOHN, so the given order
// places two. With HAM before MARY, HAM goes down from the H at 2,2 and its A at 3,2 lets MARY in:
// three.
test.each([
  [elementary, 'NOAH ARK FLOOD DOVE RAIN', 'FLOOD 3 at 4,1', 'NOAH 1 at 3,3; DOVE 2 at 3,4'],
  [preschool, 'JOHN MARY HAM', 'JOHN 1 at 2,0; MARY 3 at 3,1', 'HAM 2 at 2,2'],
])('a term crosses the first placed answer that it can', (level, answers, across, down) => {
  const layout = layoutCrossword(answers.split(' ').map(clueFor), level);
  const shown = (entries: typeof layout.across) =>
    entries
      .map(({ answer, number, row, col }) => `${answer} ${number} at ${row},${col}`)
      .join('; ');
  expect(shown(layout.across)).toBe(across);
  expect(shown(layout.down)).toBe(down);
});

test('without a usable term there is no grid', () => {
  // The ten letters exceed the level's limit, so no term is left. The early return has no
  // difficulty either.
  expect(layoutCrossword([clueFor('METHUSELAH')], preschool)).toEqual({
    grid: [],
    across: [],
    down: [],
    size: 5,
  });
});

test('every person in a crossword has a clue that tells who it is', () => {
  const general = /^(?:Another|A second|One more|Yet another|An additional|A further) /;
  for (const { study, level, name } of EVERY_WORKSHEET) {
    const clues = buildCrosswordClues(study, level).map(({ clue }) => clue);
    // Filtered rather than counted, so that a failure prints the offending clues.
    expect(
      clues.filter((clue) => general.test(clue)),
      name,
    ).toEqual([]);
  }
});

test('clues follow the age, and a character of another week is known by his title', () => {
  // By answer, so a missing answer gives undefined and fails the comparison. rawClue is the clue
  // before the number of letters is added.
  const clues = (name: string, level: typeof elementary) =>
    new Map(
      buildCrosswordClues(studyOf(name), level).map(({ answer, rawClue }) => [answer, rawClue]),
    );
  expect(clues('Adam', elementary).get('ADAM')).toBe("This week's Bible character");
  expect(clues('Adam', elementary).get('FIRST')).toBe("Adam's special title: The _____ Man");
  expect(clues('Adam', preschool).get('EVE')).toBe(studyOf('Eve').title);
  expect(clues('Adam', preteen).get('SETH')).toBe('The son whom Eve bore after Cain and Abel');
  expect(clues('Adam', preteen).get('EDEN')).toBe('Important location in this account');
});

test('no clue tells its answer', () => {
  for (const study of CHARACTER_STUDIES)
    for (const level of LEVELS) {
      // Only the whole word counts, in either case: "Adamant" would not tell ADAM.
      const told = buildCrosswordClues(study, level).filter(({ rawClue, answer }) =>
        new RegExp(`\\b${answer}\\b`, 'i').test(rawClue),
      );
      expect(told).toEqual([]);
    }
});

test('marked letters keep their place in an answer', () => {
  // With the other sources emptied, the Greek term is the last clue, which slice(-1) picks below.
  const study = {
    ...studyOf('Adam'),
    keywords: [],
    relatedCharacters: [],
    hebrewTerms: [],
    greekTerms: [{ greek: 'ἀγάπη', transliteration: 'agapē', meaning: 'love', strongs: 'G26' }],
  };
  const [term] = buildCrosswordClues(study, adult).slice(-1);
  expect(term).toEqual({
    answer: 'AGAPE',
    rawClue: 'Greek: "love"',
    clue: 'Greek: "love" (5 letters)',
  });
});

test('a fill-in leaves its key words blank first, and keeps the punctuation', () => {
  const text = "For by grace are ye saved; Noah's sin, house.";
  // The text has exactly two key words, so a count of 2 gives the same blanks however the places
  // are shuffled. The line for "sin" has five strokes, the least there is.
  const { blankedText, blanks } = makeFillIn(text, adult, { blankCount: 2 });
  expect(blankedText).toBe("For by _____ are ye saved; Noah's _____, house.");
  expect(blanks).toEqual([
    { index: 2, answer: 'grace' },
    { index: 7, answer: 'sin' },
  ]);
  // Nine are asked for but five qualify: "For", "by", "are" and "ye" are neither key words nor
  // long enough. "Noah's" gets six strokes, one for each character.
  expect(makeFillIn(text, adult, { blankCount: 9 }).blankedText).toBe(
    'For by _____ are ye _____; ______ _____, _____.',
  );
});

test('a verse whose blanks are filled with their key is the verse again', () => {
  for (const { memoryVerse } of CHARACTER_STUDIES) {
    // As many as there are words, so every word that may be blank is.
    const blankCount = memoryVerse.text.split(' ').length;
    const { blankedText, blanks } = makeFillIn(memoryVerse.text, adult, { blankCount });
    expect(blanks.length).toBeGreaterThan(1);
    const answers = blanks.map(({ answer }) => answer);
    // Each run of strokes takes the next answer, which works only if the answers stand in the
    // order of the text. Too few would leave a "?"; the check below finds any left over.
    expect(blankedText.replace(/_+/g, () => answers.shift() ?? '?')).toBe(memoryVerse.text);
    expect(answers).toEqual([]);
  }
});

test('every handout has its blanks, and terms for those who can use them', () => {
  for (const { study, level, name } of EVERY_WORKSHEET) {
    const handout = buildCharacterHandout(study, level);
    const words = handout.memoryVerse.text.split(' ').length;
    // Written out again here, so a change of the handout's share must be made in both places. It
    // also needs each verse to have enough words that qualify.
    expect(handout.memoryVerseFillIn.blankCount, name).toBe(Math.ceil(words * 0.15));
    const terms = handout.greekTerms.length + handout.hebrewTerms.length;
    // Levels are compared as objects, which works because LEVELS holds the very ones taken from
    // DIFFICULTY_LEVELS. Martha's study is expected to have no terms at any level.
    const hasTerms = (level === teen || level === adult) && study.name !== 'Martha';
    expect(terms > 0, name).toBe(hasTerms);
  }
});

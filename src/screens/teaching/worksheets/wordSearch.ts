/*
 * Builds a word search: a square of letters, the words hidden in it and a clue for each.
 * buildWordSearch gathers words with clues, has placeWordSearchWords hide them, and keeps the
 * clues of those that found a place. Each draw hides the words in an empty square first and fills
 * the gaps afterwards, so that the filling can tell its own letters from hidden ones. coarseWords
 * checks the result at two points: while filling, where single letters are drawn again, and on the
 * finished sheet, where the whole draw is repeated.
 */
import { createDice, type Dice } from '@core/dice';
import type { CharacterStudy } from '../characters/characterStudy';
import type { DifficultyLevel } from '../characters/difficultyLevels';
import { hasPuzzleLength, puzzleLetters } from './puzzleLetters';

export interface WordSearchEntry {
  word: string;
  clue: string;
}

/**
 * Steps of -1, 0 or 1: [0, 1] reads to the right, [-1, 0] upwards.
 */
type Direction = readonly [rowStep: number, colStep: number];

export interface PlacedWord {
  word: string;
  /** Of the first letter, from 0. */
  row: number;
  col: number;
  direction: Direction;
}

interface WordSearchGrid {
  grid: string[][];
  words: string[];
  placedWords: PlacedWord[];
  size: number;
  difficulty: string;
}

export interface WordSearchSheet extends WordSearchGrid {
  wordClues: WordSearchEntry[];
}

/** Young children find the first three only. */
const DIRECTIONS: readonly Direction[] = [
  [0, 1],
  [1, 0],
  [1, 1],
  [0, -1],
  [-1, 0],
  [-1, -1],
  [1, -1],
  [-1, 1],
];

/**
 * Shared limit of the three random loops here: places for one word, fillings of one square and
 * whole sheets. It makes each of them end.
 */
const TRIES = 100;

const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';
/** What chance must not write on a child's sheet. */
const COARSE = new RegExp(
  `^(?:${`anal anus arse ass bitch boner boob bugger bum butt clit cock coon crap cum cunt damn dick
  dildo dyke fag fanny fart fuc fuk gook homo hooker horny jizz kike kkk knob lesbo milf muff
  nazi negro nigg nude orgy paki penis piss poop porn prick pube pubic puss queer rape rapist scum
  semen sex shag shit skank slag slut smut spic spunk suck tit turd twat vagina vulva wank whore wog
  wtf xxx`
    .toUpperCase()
    .split(/\s+/)
    .join('|')})`,
);
/**
 * Only its length counts: cellsOf turns it into the six cells read from each start. A longer word
 * in the list above would not be found unless this grows with it.
 */
const LONGEST_COARSE = ' '.repeat(6);

const WORD_SEARCH_HINTS: Record<string, string> = {
  faith: 'Trusting God',
  grace: "God's undeserved kindness",
  love: "God's greatest gift",
  hope: 'Confident expectation',
  peace: 'Calm from God',
  joy: 'Deep gladness',
  prayer: 'Talking to God',
  sin: 'Doing wrong',
  saved: 'Rescued by God',
  cross: 'Where Jesus died',
  tomb: 'Burial place',
  angel: 'Heavenly messenger',
  dream: 'Vision in sleep',
  king: 'Ruler of a nation',
  prophet: 'Speaker for God',
  priest: 'Religious leader',
  judge: "Israel's leader",
  ark: "Noah's boat",
  flood: 'Water covering earth',
  promise: "God's word to us",
  covenant: 'Special agreement',
  sacrifice: 'Offering to God',
  altar: 'Place of offering',
  temple: "God's house",
  sabbath: 'Day of rest',
  passover: 'Freedom feast',
  baptism: 'Immersion in water',
  church: "God's people",
  heaven: "God's home",
  eternal: 'Lasting forever',
};

export function buildWordSearch(
  study: CharacterStudy,
  level: DifficultyLevel,
  dice?: Dice,
): WordSearchSheet {
  const entries = wordSearchEntries(study, level);
  const grid = placeWordSearchWords([...entries.keys()], level, dice);
  // grid.words holds the same spelling as the keys of entries, because puzzleLetters leaves plain
  // capitals as they are.
  const placed = new Set(grid.words);
  const wordClues = [...entries]
    .filter(([word]) => placed.has(word))
    .map(([word, clue]) => ({ word, clue }));
  return { ...grid, wordClues };
}

/** The clues by their words: the name, the key words, then the people around the character. */
function wordSearchEntries(study: CharacterStudy, { maxWordLength }: DifficultyLevel) {
  const entries = new Map<string, string>();
  const name = puzzleLetters(study.name);
  // The name goes in first, so its clue stays when a key word or a related person has the same
  // letters.
  if (name.length <= maxWordLength) entries.set(name, "This week's Bible character");
  const add = (text: string, clue: string) => {
    const word = puzzleLetters(text);
    // Both the limits and the check for duplicates apply to the bare letters, so "Agape" and
    // "Agapē" count as one word and the first clue is kept.
    if (hasPuzzleLength(word, maxWordLength) && !entries.has(word)) entries.set(word, clue);
  };
  for (const keyword of study.keywords) {
    const hint = WORD_SEARCH_HINTS[keyword.toLowerCase()];
    add(keyword, hint ?? `Key word from ${study.name}'s story`);
  }
  for (const related of study.relatedCharacters) add(related, `Person connected to ${study.name}`);
  return entries;
}

/** Hides the longest words first. One that finds no place is left out. */
export function placeWordSearchWords(
  words: string[],
  level: DifficultyLevel,
  dice = createDice(),
): WordSearchGrid {
  const size = level.wordSearchSize;
  const isForYoungChildren = level.id === 'preschool' || level.id === 'elementary';
  // An undefined end makes slice take all eight directions.
  const directions = DIRECTIONS.slice(0, isForYoungChildren ? 3 : undefined);
  // Cut to four fifths of the side, rounded down: a side of 12 allows 9 words. The cut comes after
  // sorting, so the shortest are the ones dropped.
  const hidden = words
    .map(puzzleLetters)
    .filter(({ length }) => length >= 2 && length <= level.maxWordLength)
    .sort((a, b) => b.length - a.length)
    .slice(0, Math.floor(size * 0.8));
  const draw = () => {
    const letters = Array.from({ length: size }, () => new Array<string>(size).fill(''));
    // flatMap drops a word for which hideWord gave undefined, so placedWords lists just what is in
    // the square.
    const placedWords = hidden.flatMap((word) => hideWord(word, letters, directions, dice) ?? []);
    return { placedWords, grid: filled(letters, dice) };
  };
  let sheet = draw();
  // Where two hidden words meet.
  for (let tries = 1; tries < TRIES && coarseWords(sheet).length > 0; tries++) sheet = draw();
  return {
    ...sheet,
    words: sheet.placedWords.map(({ word }) => word),
    size,
    difficulty: level.name,
  };
}

/** Draws again where chance has written a coarse word. */
function filled(letters: string[][], { oneOf }: Dice): string[][] {
  // A copy: `letters` keeps its empty cells, which mark below what may be drawn again.
  const grid = letters.map((row) => row.map((letter) => letter || oneOf([...ALPHABET])));
  for (let tries = 0; tries < TRIES; tries++) {
    // Without placedWords, even words inside hidden ones are found; the filter then leaves only
    // letters that chance drew. When none are left, there is nothing here to change.
    const drawn = coarseWords({ grid })
      .flatMap(cellsOf)
      .filter(([row, col]) => letters[row]?.[col] === '');
    if (drawn.length === 0) break;
    for (const [row, col] of drawn) grid[row]?.splice(col, 1, oneOf([...ALPHABET]));
  }
  return grid;
}

/** All that can be read, in any direction, but for what a hidden word holds, as "Assyria" does. */
export function coarseWords(sheet: { grid: string[][]; placedWords?: PlacedWord[] }): PlacedWord[] {
  const { grid, placedWords = [] } = sheet;
  const starts = grid.flatMap((line, row) =>
    line.flatMap((_, col) => DIRECTIONS.map((direction) => ({ row, col, direction }))),
  );
  const found = starts.flatMap((start) => {
    const cells = cellsOf({ ...start, word: LONGEST_COARSE });
    // Cells off the grid are undefined, which join turns into nothing, so a start near the edge
    // simply reads fewer letters.
    const [word] = COARSE.exec(cells.map(([row, col]) => grid[row]?.[col]).join('')) ?? [];
    return word ? [{ ...start, word }] : [];
  });
  const hidden = placedWords.map((word) => new Set(cellsOf(word).map(String)));
  return found.filter((word) => {
    const cells = cellsOf(word).map(String);
    // Excused only if a single hidden word covers all its cells. One that spans two hidden words,
    // or takes in a filled letter, is still reported.
    return !hidden.some((others) => cells.every((cell) => others.has(cell)));
  });
}

function hideWord(
  word: string,
  letters: string[][],
  directions: readonly Direction[],
  { oneOf }: Dice,
): PlacedWord | undefined {
  const starts = [...letters.keys()];
  for (let tries = 0; tries < TRIES; tries++) {
    const direction = oneOf(directions);
    // Rows and columns are drawn from the same indexes, as the grid is square.
    const placed = { word, direction, row: oneOf(starts), col: oneOf(starts) };
    const cells = cellsOf(placed);
    // Off the grid the letter is undefined and the place is refused. Words may cross where their
    // letters agree. Nothing is written until every cell has passed, so a failed try leaves no
    // trace.
    const fits = cells.every(([row, col], at) => {
      const letter = letters[row]?.[col];
      return letter === '' || letter === word[at];
    });
    if (!fits) continue;
    for (const [at, [row, col]] of cells.entries()) {
      const line = letters[row];
      if (line) line[col] = word[at] ?? '';
    }
    return placed;
  }
  return undefined;
}

/** Where each letter of the word stands. */
export function cellsOf({ word, row, col, direction }: PlacedWord): [row: number, col: number][] {
  // NOAH from 5,5 with [-1, 1] stands at 5,5, 4,6, 3,7 and 2,8.
  const [rowStep, colStep] = direction;
  return [...word].map((_, at) => [row + at * rowStep, col + at * colStep]);
}

/*
 * Lays answers out on a square grid so that each one after the first crosses an earlier one.
 * layoutCrossword picks the usable terms and has layOut build a fresh grid for each rotation of
 * their order. Within one run the grid and the list of placed entries grow together, since
 * findCrossing looks for shared letters in the list while fits checks the squares of the grid. The
 * fullest run wins, and only then are numbers given, because they depend on where the entries
 * ended up.
 */
import type { DifficultyLevel } from '../characters/difficultyLevels';
import type { CrosswordClue } from './crosswordClues';

export interface CrosswordEntry extends CrosswordClue {
  /** Of the first letter, from 0. */
  row: number;
  col: number;
  direction: 'across' | 'down';
  number: number;
}

export interface CrosswordLayout {
  /** Without rows when no term can be used. A cell is a letter or empty. */
  grid: string[][];
  across: CrosswordEntry[];
  down: CrosswordEntry[];
  size: number;
  difficulty?: string;
}

type Placed = Omit<CrosswordEntry, 'number'>;

const MOST_TERMS = 15;

/**
 * The longest answer goes across the middle; each further one crosses the first that it can. Where another
 * order has room for more answers, that one is taken.
 */
export function layoutCrossword(clues: CrosswordClue[], level: DifficultyLevel): CrosswordLayout {
  const size = level.crosswordSize;
  const [first, ...others] = clues
    .filter(({ answer }) => answer.length >= 2 && answer.length <= level.maxWordLength)
    .sort((a, b) => b.answer.length - a.answer.length)
    .slice(0, MOST_TERMS);
  if (!first) return { grid: [], across: [], down: [], size };

  // One run per term: with B, C and D after the first, the orders are BCD, CDB, DBC and BCD again.
  // The strict comparison keeps the earliest run among equals.
  const { grid, placed } = [first, ...others]
    .map((_, at) => layOut(first, [...others.slice(at), ...others.slice(0, at)], size))
    .reduce((best, next) => (next.placed.length > best.placed.length ? next : best));
  const entries = numbered(placed);
  return {
    grid,
    across: entries.filter(({ direction }) => direction === 'across'),
    down: entries.filter(({ direction }) => direction === 'down'),
    size,
    difficulty: level.name,
  };
}

function layOut(first: CrosswordClue, others: CrosswordClue[], size: number) {
  const grid = Array.from({ length: size }, () => new Array<string>(size).fill(''));
  const placed: Placed[] = [];
  const place = (entry: Placed) => {
    placed.push(entry);
    for (const [at, [row, col]] of cellsOf(entry).entries()) {
      const line = grid[row];
      if (line) line[col] = entry.answer[at] ?? '';
    }
  };
  const row = Math.floor(size / 2);
  const col = Math.floor((size - first.answer.length) / 2);
  place({ ...first, direction: 'across', row, col });
  for (const term of others) {
    const entry = findCrossing(term, placed, grid);
    // A term without a crossing is dropped for this run, even if a later one would have offered it
    // a letter; hence the rotations.
    if (entry) place(entry);
  }
  return { grid, placed };
}

function findCrossing(term: CrosswordClue, placed: Placed[], grid: string[][]): Placed | undefined {
  for (const crossed of placed) {
    for (const [at, [row, col]] of cellsOf(crossed).entries()) {
      for (const [own, letter] of [...term.answer].entries()) {
        if (letter !== crossed.answer[at]) continue;
        // Both answers share the cell at row, col, so the new one starts `own` squares before it:
        // NOAH through an O at 4,3 has own 1 and goes down from 3,3.
        const entry: Placed =
          crossed.direction === 'across'
            ? { ...term, direction: 'down', row: row - own, col }
            : { ...term, direction: 'across', row, col: col - own };
        if (fits(entry, placed, grid)) return entry;
      }
    }
  }
  return undefined;
}

/** Before and behind each answer the squares stay dark. */
function fits(entry: Placed, placed: Placed[], grid: string[][]): boolean {
  // A Set tells arrays apart by identity, so cells are compared as text such as "4,6".
  const dark = new Set(placed.flatMap(endsOf).map(String));
  if (endsOf(entry).some(([row, col]) => grid[row]?.[col])) return false;
  return cellsOf(entry).every((cell, at) => {
    // A square off the grid gives undefined, which passes neither case, so the entry is refused.
    // An empty square must not be the dark end of an earlier answer; a filled one must already
    // hold the same letter.
    const letter = grid[cell[0]]?.[cell[1]];
    return letter === '' ? !dark.has(String(cell)) : letter === entry.answer[at];
  });
}

function endsOf({ answer, row, col, direction }: Placed): [row: number, col: number][] {
  return direction === 'across'
    ? [
        [row, col - 1],
        [row, col + answer.length],
      ]
    : [
        [row - 1, col],
        [row + answer.length, col],
      ];
}

function cellsOf({ answer, row, col, direction }: Placed): [row: number, col: number][] {
  return [...answer].map((_, at) => (direction === 'across' ? [row, col + at] : [row + at, col]));
}

/** In reading order. Entries that begin in one cell share its number. */
function numbered(placed: Placed[]): CrosswordEntry[] {
  const sorted = [...placed].sort((a, b) => a.row - b.row || a.col - b.col);
  // The Set keeps the sorted order: starts at 3,3, 3,4 and 4,1 become 1, 2 and 3.
  const starts = [...new Set(sorted.map(({ row, col }) => `${row},${col}`))];
  return sorted.map((entry) => ({
    ...entry,
    number: starts.indexOf(`${entry.row},${entry.col}`) + 1,
  }));
}

import type { Dice } from '@core/dice';
import { shuffled } from '@core/shuffled';
import type { DifficultyLevel } from '../characters/difficultyLevels';

export interface MemoryVerseFillIn {
  blankedText: string;
  originalText: string;
  /** In the order of the text; `index` is the place of the word. */
  blanks: { index: number; answer: string }[];
  blankCount: number;
  wordCount: number;
  difficulty: string;
}

/** Left blank before any other word. */
const HANDOUT_KEY_WORDS = new Set(
  `god lord jesus christ spirit holy faith grace salvation baptism baptized church sin love truth
  righteousness heaven prayer worship forgive forgiveness savior messiah covenant promise eternal
  life death`.split(/\s+/),
);

const SHORTEST_OTHER_WORD = 4;
const SHORTEST_BLANK = 5;

export function makeFillIn(
  text: string,
  level: DifficultyLevel,
  options: { blankCount?: number; dice?: Dice } = {},
): MemoryVerseFillIn {
  const words = text.split(/\s+/).filter(Boolean);
  const letters = words.map((word) => word.replace(/[^a-z]/gi, ''));
  const count = options.blankCount || Math.ceil(words.length * level.blanksPercent);
  const order = shuffled([...words.keys()], options.dice);
  const isKeyWord = (at: number) => HANDOUT_KEY_WORDS.has(letters[at]?.toLowerCase() ?? '');
  const isLong = (at: number) => (letters[at]?.length ?? 0) >= SHORTEST_OTHER_WORD;
  const chosen = [
    ...order.filter(isKeyWord),
    ...order.filter((at) => !isKeyWord(at) && isLong(at)),
  ].slice(0, count);
  const isBlank = new Set(chosen);
  return {
    blankedText: words.map((word, at) => (isBlank.has(at) ? blanked(word) : word)).join(' '),
    originalText: text,
    blanks: chosen.sort((a, b) => a - b).map((index) => ({ index, answer: letters[index] ?? '' })),
    blankCount: chosen.length,
    wordCount: words.length,
    difficulty: level.name,
  };
}

/** Keeps the punctuation behind the line to write on. */
function blanked(word: string): string {
  const others = word.replace(/[a-z]/gi, '');
  return '_'.repeat(Math.max(SHORTEST_BLANK, word.length - others.length)) + others;
}

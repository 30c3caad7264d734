/*
 * Turns a verse into a text with lines to write on, and the key to them. makeFillIn shuffles the
 * places of the words, takes key words before other long ones, and then uses the chosen places
 * twice: for the blanked text and, sorted, for the answers.
 */
import type { Dice } from '@core/dice';
import { shuffled } from '@core/shuffled';
import type { DifficultyLevel } from '../characters/difficultyLevels';
import { wordParts } from '../wordParts';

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

/** One word: a dash may stand between two without a blank. */
const LONG_WORD = /^(?=.{4})\p{L}+(?:['’-]\p{L}+)*$/u;
const SHORTEST_BLANK = 5;

export function makeFillIn(
  text: string,
  level: DifficultyLevel,
  options: { blankCount?: number; dice?: Dice } = {},
): MemoryVerseFillIn {
  // Joining with single blanks later evens out the white space in blankedText; originalText keeps
  // it.
  const words = text.split(/\s+/).filter(Boolean);
  const parts = words.map(wordParts);
  // A count of 0 is treated as not given. At a share of 0.2, nine words give 1.8, so 2 blanks.
  const count = options.blankCount || Math.ceil(words.length * level.blanksPercent);
  const order = shuffled([...words.keys()], options.dice);
  const isKeyWord = (at: number) => HANDOUT_KEY_WORDS.has(parts[at]?.word.toLowerCase() ?? '');
  const isLong = (at: number) => LONG_WORD.test(parts[at]?.word ?? '');
  // May hold fewer places than asked for when too few words qualify, so blankCount is taken from
  // its length.
  const chosen = [
    ...order.filter(isKeyWord),
    ...order.filter((at) => !isKeyWord(at) && isLong(at)),
  ].slice(0, count);
  const isBlank = new Set(chosen);
  return {
    blankedText: parts
      .map(({ before, word, after }, at) => before + (isBlank.has(at) ? line(word) : word) + after)
      .join(' '),
    originalText: text,
    blanks: chosen
      .sort((a, b) => a - b)
      .map((index) => ({ index, answer: parts[index]?.word ?? '' })),
    blankCount: chosen.length,
    wordCount: words.length,
    difficulty: level.name,
  };
}

/** To write the word on. */
const line = (word: string) => '_'.repeat(Math.max(SHORTEST_BLANK, word.length));

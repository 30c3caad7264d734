import { shuffled } from '@core/shuffled';

export interface MemoryLevel {
  id: number;
  name: string;
  color: string;
  wordsToRemove?: number;
  /** In place of a number: a share of the verse's words, from 0 to 1. */
  wordsToRemovePercent?: number;
}

export const MEMORY_LEVELS: readonly MemoryLevel[] = [
  { id: 1, name: '1 Word Missing', color: '#4CAF50', wordsToRemove: 1 },
  { id: 2, name: '3 Words Missing', color: '#8BC34A', wordsToRemove: 3 },
  { id: 3, name: '5 Words Missing', color: '#FFC107', wordsToRemove: 5 },
  { id: 4, name: 'Half Verse', color: '#FF9800', wordsToRemovePercent: 0.5 },
  { id: 5, name: 'Full Verse', color: '#F44336', wordsToRemovePercent: 1 },
];

/** The words that carry the teaching of a verse: they go missing before others. */
const MEMORY_KEY_WORDS = new Set(
  `faith grace baptism baptized saved salvation justified justification sanctified sanctification
  righteousness righteous sin sins sinners repent repentance confess confession believe believed
  believes gospel resurrection crucified cross blood atonement redemption redeemed forgiveness
  forgiven mercy judgment eternal everlasting kingdom church churches assembly body spirit holy lord
  christ jesus god father son commandment commandments covenant authority doctrine teaching truth
  word scripture scriptures heaven hell death life born water immersed buried raised hope love
  obedience obey worship pray prayer elder elders deacon deacons preacher apostle apostles`.split(
    /\s+/,
  ),
);

const SHORTEST_OTHER_WORD = 4;

export interface GradeBand {
  grade: string;
  /** The lowest score, in per cent, that earns it. */
  min: number;
  color: string;
  label: string;
}

const FAILED: GradeBand = { grade: 'F', min: 0, color: '#DC143C', label: 'Failed' };

/** The best first. */
const GRADE_SCALE: readonly GradeBand[] = [
  { grade: 'A+', min: 97, color: '#FFD700', label: 'Exceptional' },
  { grade: 'A', min: 93, color: '#B8942F', label: 'Excellent' },
  { grade: 'A-', min: 90, color: '#C9A84C', label: 'Great' },
  { grade: 'B+', min: 87, color: '#2E7D32', label: 'Very Good' },
  { grade: 'B', min: 83, color: '#4CAF50', label: 'Good' },
  { grade: 'B-', min: 80, color: '#66BB6A', label: 'Above Average' },
  { grade: 'C+', min: 77, color: '#1B7A6E', label: 'Satisfactory' },
  { grade: 'C', min: 73, color: '#26A69A', label: 'Average' },
  { grade: 'C-', min: 70, color: '#4DB6AC', label: 'Below Average' },
  { grade: 'D', min: 60, color: '#FF9800', label: 'Needs Work' },
  FAILED,
];

/** With their punctuation. A dash without blanks parts two words, and no keyboard has an "æ". */
export function wordsOf(text: string): string[] {
  const typed = text.replaceAll('æ', 'ae').replaceAll('Æ', 'Ae');
  return typed.split(/\s+|(?<=—)/).filter(Boolean);
}

/** What the user has to type for a word: "Gods" for "God's,". */
export function bareForm(word: string): string {
  return word.replace(/\W/g, '');
}

export function blanksAskedFor(level: MemoryLevel, wordCount: number): number {
  return level.wordsToRemove ?? Math.ceil(wordCount * (level.wordsToRemovePercent ?? 0));
}

/** The places of the words that are to be typed: half of them key words, where there are as many. */
export function drawBlanks(text: string, count: number): number[] {
  const bare = wordsOf(text).map(bareForm);
  const isKeyWord = (at: number) => MEMORY_KEY_WORDS.has(bare[at]?.toLowerCase() ?? '');
  const isLong = (word: string) => word.length >= SHORTEST_OTHER_WORD;
  const candidates = shuffled([...bare.keys()]).filter(
    (at) => isKeyWord(at) || isLong(bare[at] ?? ''),
  );
  const keyWords = candidates.filter(isKeyWord).slice(0, Math.ceil(count / 2));
  const others = candidates.filter((at) => !isKeyWord(at)).slice(0, count - keyWords.length);
  const taken = new Set([...keyWords, ...others]);
  const rest = candidates.filter((at) => !taken.has(at));
  return [...taken, ...rest].slice(0, count).sort((a, b) => a - b);
}

/** What was typed, by the place of the word. */
export type Answers = Record<number, string>;

export function isRight(answer: string | undefined, word: string): boolean {
  // "God's" may be typed with its apostrophe.
  return bareForm(answer ?? '').toLowerCase() === bareForm(word).toLowerCase();
}

/** In per cent. */
export function scoreAnswers(answers: Answers, words: string[], blanks: number[]): number {
  if (blanks.length === 0) return 100;
  const right = blanks.filter((at) => isRight(answers[at], words[at] ?? ''));
  return Math.round((right.length / blanks.length) * 100);
}

export function gradeFor(score: number): GradeBand {
  return GRADE_SCALE.find(({ min }) => score >= min) ?? FAILED;
}

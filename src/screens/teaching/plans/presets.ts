/*
 * Holds the ready-made plans as plain data: which books, in which order, and over how many days.
 * The screen draws a button for each, and startPresetPlan finds one by its id and divides its
 * chapters.
 */
import type { PlanScope } from '@/store/readingPlans';

interface PlanPreset {
  id: string;
  title: string;
  description: string;
  scope: PlanScope;
  /**
   * An upper limit, as the readings are of equal size except perhaps the last. The Gospels have 89
   * chapters: over 40 days that is ceil(89 / 40) = 3 a day, which makes 30 readings.
   */
  days: number;
}

/**
 * The order here is the order of reading, by whole books. Each name must match the Bible's book
 * list exactly: an unknown one yields no chapters and no error, and a repeated one would be read
 * twice. The rows are for layout alone, since flat() joins them.
 */
const IN_ORDER_OF_EVENTS = [
  ['Genesis', 'Job', 'Exodus', 'Leviticus', 'Numbers', 'Deuteronomy', 'Joshua', 'Judges', 'Ruth'],
  ['1 Samuel', 'Psalms', '2 Samuel', '1 Chronicles', 'Proverbs', 'Ecclesiastes'],
  ['Song of Solomon', '1 Kings', '2 Chronicles', 'Obadiah', 'Joel', 'Jonah', 'Amos', 'Hosea'],
  ['Isaiah', 'Micah', 'Nahum', 'Zephaniah', 'Habakkuk', 'Jeremiah', 'Lamentations', 'Ezekiel'],
  ['Daniel', '2 Kings', 'Ezra', 'Nehemiah', 'Esther', 'Haggai', 'Zechariah', 'Malachi'],
  ['Luke', 'Mark', 'Matthew', 'John', 'Acts', 'James', 'Galatians'],
  ['1 Thessalonians', '2 Thessalonians', '1 Corinthians', '2 Corinthians', 'Romans', 'Ephesians'],
  ['Colossians', 'Philemon', 'Philippians', '1 Timothy', 'Titus', '1 Peter', 'Hebrews'],
  ['2 Timothy', '2 Peter', 'Jude', '1 John', '2 John', '3 John', 'Revelation'],
].flat();

/**
 * The same matching by exact name applies here.
 */
const LETTERS_OF_PAUL = [
  ['Romans', '1 Corinthians', '2 Corinthians', 'Galatians', 'Ephesians', 'Philippians'],
  ['Colossians', '1 Thessalonians', '2 Thessalonians', '1 Timothy', '2 Timothy', 'Titus'],
  ['Philemon'],
].flat();

export const READING_PLAN_PRESETS: readonly PlanPreset[] = [
  {
    id: 'chronological',
    title: 'The Bible chronologically',
    description:
      'All 66 books, roughly in the order of events; 2 Kings follows the prophets of its time',
    scope: { type: 'books', books: IN_ORDER_OF_EVENTS },
    days: 365,
  },
  {
    id: 'ot',
    title: 'The Old Testament',
    description: 'Genesis through Malachi',
    scope: { type: 'testament', which: 'ot' },
    days: 240,
  },
  {
    id: 'nt',
    title: 'The New Testament',
    description: 'Matthew through Revelation',
    scope: { type: 'testament', which: 'nt' },
    days: 90,
  },
  {
    id: 'psalms-proverbs',
    title: 'Psalms and Proverbs',
    description: 'The songbook and the wisdom of Solomon',
    scope: { type: 'books', books: ['Psalms', 'Proverbs'] },
    days: 60,
  },
  {
    id: 'gospels',
    title: 'The Gospels',
    description: 'Matthew, Mark, Luke and John',
    scope: { type: 'books', books: ['Matthew', 'Mark', 'Luke', 'John'] },
    days: 40,
  },
  {
    id: 'paul',
    title: 'The Epistles of Paul',
    description: 'Romans through Philemon',
    scope: { type: 'books', books: LETTERS_OF_PAUL },
    days: 45,
  },
];

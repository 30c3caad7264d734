import type { Step } from '../../step';

/** What the library's books say of Greek and Hebrew words. */
export const writers = {
  reads: [
    'library',
    'bibles',
    'originals/greek',
    'originals/hebrew',
    'lexicons/greek',
    'lexicons/hebrew',
    'wordStudy/english',
  ],
  outputs: [
    '/data/wordstudy/writers-index.json',
    '/data/wordstudy/writers/',
    '/data/wordstudy/commentators.json',
  ],
} satisfies Step;

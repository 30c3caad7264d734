import type { ModuleKey } from '../moduleRegistry';

/** What a screen is for, in a line under its name. */
export const SUMMARIES: Partial<Record<ModuleKey, string>> = {
  'BIBLE TEXTS': 'Read the text and mark it.',
  LIBRARY: 'Commentaries and sermons.',
  'ORIGINAL LANGUAGES': 'The originals, word by word.',
  MEMORIZE: 'Learn passages by heart.',
  'READING PLANS': 'A portion for every day.',
  'STUDY WORKFLOWS': 'A study, step by step.',
  'WORD STUDY': 'One word through Scripture.',
  DEBATES: 'Both sides, speech by speech.',
  TIMELINE: 'Events in their order.',
  PEOPLE: 'Who wrote and preached.',
  START_WRITING: 'From claim to finished piece.',
  CHAPTER_AND_VERSE: 'Test a claim against the text.',
  'SERMON CREATOR': 'Plan, write and preach.',
  MY_STUDY: 'All you wrote and saved.',
  NOTES: 'Thoughts, linked to verses.',
  'STUDY SHEETS': 'Gather and connect material.',
  'VERSE STUDY': 'One verse, looked at closely.',
  RESEARCH: 'Ask the library a question.',
  'WEB VIEWER': 'The web beside your study.',
  CURRICULUM_STUDIO: 'Lessons and worksheets.',
  THREADS: 'A theme from book to book.',
};

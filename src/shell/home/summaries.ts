import type { ModuleKey } from '../moduleRegistry';

/** What a screen is for, in a line under its name. */
export const SUMMARIES: Partial<Record<ModuleKey, string>> = {
  'BIBLE TEXTS': 'Read, mark and annotate the text.',
  LIBRARY: 'Commentaries, sermons and hymnals.',
  'ORIGINAL LANGUAGES': 'The original text, word by word.',
  MEMORIZE: 'Learn passages by heart.',
  'READING PLANS': 'A portion for every day.',
  'STUDY WORKFLOWS': 'Work through a study step by step.',
  'WORD STUDY': 'Follow one word through Scripture.',
  DEBATES: 'Historic debates, speech by speech.',
  TIMELINE: 'Events and writings in their order.',
  PEOPLE: 'Who wrote, preached and argued.',
  START_WRITING: 'From a claim to a finished piece.',
  CHAPTER_AND_VERSE: 'Test an assertion against the text.',
  'SERMON CREATOR': 'Plan, write and deliver a sermon.',
  MY_STUDY: 'All that you have written and saved.',
  NOTES: 'Notes linked to verses and each other.',
  'STUDY SHEETS': 'Gather material and connect it.',
  'VERSE STUDY': 'One verse, looked at closely.',
  RESEARCH: 'Put a question to the library.',
  'WEB VIEWER': 'Read the web beside your study.',
  CURRICULUM_STUDIO: 'Lessons and worksheets for a class.',
  THREADS: 'Trace a theme from book to book.',
};

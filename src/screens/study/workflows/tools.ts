/*
 * Describes the tools that a workflow step can open and translates between a typed passage and a
 * structured target. The grouped list is the source; a flat catalogue derived from it serves
 * lookup by key and search by text. parsePassage and formatPassage work in opposite directions,
 * but a verse range loses its end on the way.
 */
import type { ModuleKey } from '@contract/navigation';
import { capitalize } from '@core/text/capitalize';
import { isPhoneApp } from '@/store/platform';
import type { ToolTarget } from './store/workflow';

/** A screen that a step may open beside the worksheet. */
export interface StudyTool {
  key: ModuleKey;
  label: string;
  hint: string;
  /** It opens at a passage. */
  passage?: true;
}

interface StudyToolGroup {
  title: string;
  tools: StudyTool[];
}

// biome-ignore format: a row for each tool
export const studyToolGroups: StudyToolGroup[] = [
  {
    title: 'Scripture & Study',
    tools: [
      { key: 'BIBLE TEXTS', label: 'Bible', passage: true, hint: 'Read a passage in any translation' },
      { key: 'ORIGINAL LANGUAGES', label: 'Greek NT', passage: true, hint: 'The Greek New Testament, word by word' },
      { key: 'HEBREW OT', label: 'Hebrew OT', passage: true, hint: 'The Hebrew Old Testament, word by word' },
      { key: 'LATIN NT', label: 'Latin Vulgate', passage: true, hint: 'The Latin New Testament' },
      { key: 'GERMAN NT', label: 'German Luther', passage: true, hint: 'Luther’s German Bible' },
      { key: 'WORD STUDY', label: 'Word Study', hint: 'A Greek or Hebrew word through Scripture' },
      { key: 'LEXICON', label: 'Lexicon', hint: 'Greek lexicon entries' },
      { key: 'HEBREW LEXICON', label: 'Hebrew Lexicon', hint: 'Hebrew lexicon entries' },
      { key: 'LIBRARY', label: 'Library', hint: 'Commentaries, sermons and church histories' },
      { key: 'MEMORIZE', label: 'Memorize Scripture', hint: 'Memory verses and review' },
      { key: 'READING PLANS', label: 'Reading Plans', hint: 'Daily Bible reading plans' },
    ],
  },
  {
    title: 'Historical Research',
    tools: [
      { key: 'DEBATES', label: 'Debates', hint: 'Public debates on doctrine, as they were printed' },
      { key: 'TIMELINE', label: 'Timeline', hint: 'Events of the movement' },
      { key: 'PEOPLE', label: 'People', hint: 'Everyone named in the library' },
    ],
  },
  {
    title: 'Analysis & Creation',
    tools: [
      { key: 'VERSE STUDY', label: 'Verse Study', hint: 'What the writers said on a verse' },
      { key: 'CHAPTER_AND_VERSE', label: 'Darezov & Uvure', hint: 'Topics through the chapters' },
      { key: 'RESEARCH', label: 'Research', hint: 'Search the library; ZA Riv' },
      { key: 'NOTES', label: 'Notes', hint: 'Your notes' },
      { key: 'STUDY SHEETS', label: 'Study Sheets', hint: 'Collected verses and quotations' },
      { key: 'MY_STUDY', label: 'My Study', hint: 'Everything you have saved' },
      { key: 'START_WRITING', label: 'Start Writing', hint: 'A writing draft' },
      { key: 'SERMON CREATOR', label: 'Sermon Creator', hint: 'Build a sermon' },
      { key: 'CURRICULUM_STUDIO', label: 'Curriculum Studio', hint: 'Lessons and classes' },
      { key: 'THREADS', label: 'Threads', hint: 'Ideas traced through the writers' },
      { key: 'WEB VIEWER', label: 'Web Viewer', hint: 'A web page beside your study' },
    ],
  },
];

/**
 * Each tool is copied with its group's title so that search can match on it. This runs once at
 * load: a tool added to a group later would not be found.
 */
const studyToolCatalogue = studyToolGroups.flatMap(({ title, tools }) =>
  tools.map((tool) => ({ ...tool, group: title })),
);

export function lookupStudyTool(module: string | undefined): StudyTool | undefined {
  return studyToolCatalogue.find(({ key }) => key === module);
}

/** The tool's name; one that this version does not know is named by its key. */
export function toolName(module: string): string {
  return lookupStudyTool(module)?.label ?? module;
}

/** The tools with the typed text in their name, hint or group. */
export function searchStudyTools(typed: string) {
  // An empty query is part of every string and so returns all tools. A group title counts for each
  // tool in it: 'research' finds Debates, Timeline and People through 'Historical Research', and
  // then Research itself.
  const query = typed.trim().toLowerCase();
  return studyToolCatalogue.filter(({ label, hint, group }) =>
    `${label} ${hint} ${group}`.toLowerCase().includes(query),
  );
}

/** The name of a tool that the phone application does not offer. */
export function phoneUnavailable(module: string, isPhone = isPhoneApp()): string | null {
  return isPhone && module === 'CURRICULUM_STUDIO' ? toolName(module) : null;
}

/**
 * Book, chapter and an optional verse. In 'Rom. 8:28-30' the book is 'Rom', the full stop is
 * passed over, 8 and 28 are captured, and '-30' is matched but dropped. The match must reach the
 * end of the text, so 'John 3:16, 18' and the four digits of 'John 3:1600' fail. A leading number
 * is limited to 1–3, and a space must stand before the chapter. The u flag is needed for \p{L}.
 */
const PASSAGE =
  /^\s*((?:[1-3]\s*)?\p{L}[\p{L}\s.]*?)\.?\s+(\d{1,3})(?:\s*:\s*(\d{1,3}))?(?:\s*[-–—].*)?\s*$/su;

/** Reads "1john 3:16" or "Rom. 8:28-30" as typed; whether there is such a book is not checked. */
export function parsePassage(text: string): ToolTarget | null {
  // A failed match leaves book undefined. Once there is a book, the pattern guarantees a chapter
  // too; only the verse can be absent, and then its property is left out.
  const [, book, chapter, verse] = PASSAGE.exec(text) ?? [];
  if (!book) return null;
  return {
    book: tidyBook(book),
    chapter: Number(chapter),
    ...(verse && { verse: Number(verse) }),
  };
}

export function formatPassage({ book, chapter, verse }: ToolTarget = {}): string {
  // Without a chapter, or with chapter 0, just the book is printed; with no target at all, an
  // empty string.
  if (!book || !chapter) return book ?? '';
  return `${book} ${chapter}${verse ? `:${verse}` : ''}`;
}

/**
 * '1john' is first split into '1 john', then becomes '1 John'. Runs of spaces collapse, and 'of'
 * and 'the' stay small except as the first word: ' song  OF solomon' gives 'Song of Solomon'.
 */
function tidyBook(typed: string): string {
  return typed
    .replace(/^(\d)\s*/, '$1 ')
    .trim()
    .split(/\s+/)
    .map((word, index) =>
      index > 0 && /^(of|the)$/i.test(word) ? word.toLowerCase() : capitalize(word),
    )
    .join(' ');
}

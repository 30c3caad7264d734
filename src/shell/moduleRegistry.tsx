/*
 * Holds the table of the workspace's screens and answers from it which of them can be opened,
 * preloaded or listed in the sidebar. A screen counts as openable once its entry has a
 * `component`; `canOpenModule` is the one test for that, shared by preloading and the sidebar's
 * filter and handed to the kit while the module loads. The menu constants copy labels and icons
 * out of the table through `item`, so the table has to come before them. Those lists are fixed at
 * load, and `openableSections` filters the sidebar's at each call.
 */
import AccountIcon from '@mui/icons-material/AccountCircle';
import ArticleIcon from '@mui/icons-material/Article';
import PassageIcon from '@mui/icons-material/AutoStories';
import BalanceIcon from '@mui/icons-material/Balance';
import SermonIcon from '@mui/icons-material/Campaign';
import WriteIcon from '@mui/icons-material/Create';
import NotesIcon from '@mui/icons-material/EditNote';
import CalendarIcon from '@mui/icons-material/EventNote';
import FolderIcon from '@mui/icons-material/FolderSpecial';
import QuoteIcon from '@mui/icons-material/FormatQuote';
import DebateIcon from '@mui/icons-material/Forum';
import PeopleIcon from '@mui/icons-material/Groups';
import ThreadsIcon from '@mui/icons-material/Hub';
import CreditsIcon from '@mui/icons-material/InfoOutlined';
import WebIcon from '@mui/icons-material/Language';
import LibraryIcon from '@mui/icons-material/LibraryBooks';
import WordSearchIcon from '@mui/icons-material/ManageSearch';
import BookIcon from '@mui/icons-material/MenuBook';
import PdfIcon from '@mui/icons-material/PictureAsPdf';
import MemoryIcon from '@mui/icons-material/Psychology';
import TranscriptIcon from '@mui/icons-material/RecordVoiceOver';
import WorkflowIcon from '@mui/icons-material/Route';
import SchoolIcon from '@mui/icons-material/School';
import SearchIcon from '@mui/icons-material/Search';
import SheetIcon from '@mui/icons-material/TableChart';
import TimelineIcon from '@mui/icons-material/Timeline';
import LanguagesIcon from '@mui/icons-material/Translate';
import ResearchIcon from '@mui/icons-material/TravelExplore';
import type { ComponentType, ReactElement } from 'react';
import { setOpenableScreens } from '@/kit/openable';
import type { ScreenProps } from '@/kit/screenProps';
import { lazyScreen } from './lazyScreen';

export interface ModuleEntry {
  /**
   * The default name in menus. A menu can show another through `item`, so a label is no
   * identifier; the table's key is.
   */
  label: string;
  icon: ReactElement;
  /** Never offered in a menu: opened only by another screen or the header. */
  hidden?: boolean;
  /** Missing as long as the screen is not part of the application. */
  component?: ComponentType<ScreenProps> & { preload?(): void };
}

/**
 * `satisfies` checks each entry against `ModuleEntry` but keeps the literal keys, from which
 * `ModuleKey` is made. With a plain `Record<string, ModuleEntry>` annotation that type would widen
 * to `string`, and a misspelt key in the lists below would compile. Each `import()` sits inside a
 * function, so evaluating the table does not load a screen by itself.
 */
const entries = {
  ACCOUNT: {
    label: 'Account',
    icon: <AccountIcon />,
    hidden: true,
    component: lazyScreen(() => import('@/screens/account/AccountScreen')),
  },
  CREDITS: {
    label: 'Credits',
    icon: <CreditsIcon />,
    hidden: true,
    component: lazyScreen(() => import('@/screens/credits/CreditsScreen')),
  },
  DEBATES: { label: 'Debates', icon: <DebateIcon /> },
  'PASSAGE DETAIL': { label: 'Detail', icon: <DebateIcon />, hidden: true },
  'DIALECTICAL VIEW': { label: 'Dialectical View', icon: <BalanceIcon />, hidden: true },
  'BIBLE TEXTS': {
    label: 'Bible',
    icon: <BookIcon />,
    component: lazyScreen(() => import('@/screens/bible/BibleReaderScreen')),
  },
  'VERSE STUDY': { label: 'Verse Study', icon: <QuoteIcon /> },
  'STUDY MATERIAL': { label: 'Study Material', icon: <LibraryIcon /> },
  'SIDE BY SIDE': { label: 'Side by Side', icon: <LanguagesIcon />, hidden: true },
  'STUDY SHEETS': { label: 'Study Sheets', icon: <SheetIcon /> },
  LEXICON: { label: 'Lexicon', icon: <LanguagesIcon /> },
  'READING PLANS': { label: 'Reading Plans', icon: <CalendarIcon /> },
  'STUDY WORKFLOWS': { label: 'Study Workflows', icon: <WorkflowIcon /> },
  LIBRARY: { label: 'Library', icon: <LibraryIcon /> },
  'LIBRARY TAGS': { label: 'Library Hashtags', icon: <LibraryIcon /> },
  'ORIGINAL LANGUAGES': { label: 'Greek NT', icon: <LanguagesIcon /> },
  'LATIN NT': { label: 'Latin Vulgate', icon: <LanguagesIcon /> },
  'HEBREW OT': { label: 'Hebrew OT', icon: <LanguagesIcon /> },
  'WORD STUDY': { label: 'Word Study', icon: <LanguagesIcon /> },
  'WEB VIEWER': { label: 'Web Viewer', icon: <WebIcon /> },
  'HEBREW LEXICON': { label: 'Hebrew Lexicon', icon: <BookIcon /> },
  'GERMAN NT': { label: 'German Luther', icon: <LanguagesIcon /> },
  TIMELINE: { label: 'Timeline', icon: <TimelineIcon /> },
  PEOPLE: { label: 'People', icon: <PeopleIcon /> },
  SEARCH: { label: 'Search', icon: <SearchIcon /> },
  TEXT_VIEWER: { label: 'Commentary Reader', icon: <ArticleIcon />, hidden: true },
  TRANSCRIPT_VIEWER: { label: 'Transcript Viewer', icon: <TranscriptIcon />, hidden: true },
  DOCUMENT_VIEWER: { label: 'PDF Reader', icon: <PdfIcon />, hidden: true },
  MY_STUDY: { label: 'My Study', icon: <FolderIcon /> },
  NOTES: { label: 'Notes', icon: <NotesIcon /> },
  'SERMON CREATOR': { label: 'Sermon Creator', icon: <SermonIcon /> },
  START_WRITING: { label: 'Start Writing', icon: <WriteIcon /> },
  CHAPTER_AND_VERSE: { label: 'Darezov & Uvure', icon: <PassageIcon /> },
  MEMORIZE: { label: 'Scripture Memory', icon: <MemoryIcon /> },
  RESEARCH: { label: 'Research', icon: <SearchIcon /> },
  CURRICULUM_STUDIO: { label: 'Curriculum Studio', icon: <SchoolIcon /> },
  THREADS: { label: 'Threads', icon: <ThreadsIcon /> },
} satisfies Record<string, ModuleEntry>;

/**
 * Adding or removing an entry changes this union, so a list that still names a removed key stops
 * compiling.
 */
export type ModuleKey = keyof typeof entries;

/** Every screen of the workspace, in the order in which menus offer them. */
export const moduleRegistry: Readonly<Record<ModuleKey, ModuleEntry>> = entries;

/** Whether a key names a screen that can be shown here; no other screen is offered or opened. */
export function canOpenModule(key: string): key is ModuleKey {
  // The order of the two checks matters: for a key outside the table the lookup gives undefined,
  // and reading `component` from that would throw. `hasOwn` also turns down names inherited from
  // Object, such as 'constructor'. So 'NOWHERE' fails the first check, 'NOTES' the second for want
  // of a component, and 'BIBLE TEXTS' passes both.
  return Object.hasOwn(entries, key) && moduleRegistry[key as ModuleKey].component !== undefined;
}

// Runs as a side effect of loading this module. The kit gets the function passed in because
// importing it from here would make the two modules depend on each other.
setOpenableScreens(canOpenModule);

export function preloadScreen(key: string | null): void {
  // Null, an empty key, an unknown key and a screen without a component all end here quietly.
  // `preload` is optional as well, so a component that lacks it is simply not preloaded.
  if (key && canOpenModule(key)) moduleRegistry[key].component?.preload?.();
}

export interface MenuItem {
  key: ModuleKey;
  label: string;
  icon: ReactElement;
}

export interface SidebarSection {
  title: string;
  modules: MenuItem[];
}

/**
 * The changes are spread last and so win over the table: `item('ORIGINAL LANGUAGES', { label:
 * 'Languages' })` shows 'Languages', where the table says 'Greek NT'. The table itself stays as it
 * is.
 */
function item(key: ModuleKey, changes: Partial<MenuItem> = {}): MenuItem {
  const { label, icon } = moduleRegistry[key];
  return { key, label, icon, ...changes };
}

/**
 * The full plan of the sidebar, including screens that have no component yet; `openableSections`
 * takes those out. It does not look at `hidden`, so a hidden screen must not be listed here.
 */
export const SIDEBAR_SECTIONS: readonly SidebarSection[] = [
  {
    title: 'SCRIPTURE & STUDY',
    modules: [
      item('BIBLE TEXTS'),
      item('LIBRARY'),
      item('ORIGINAL LANGUAGES', { label: 'Languages' }),
      item('MEMORIZE', { label: 'Memorize Scripture' }),
      item('READING PLANS'),
      item('STUDY WORKFLOWS'),
      item('WORD STUDY', { icon: <WordSearchIcon /> }),
    ],
  },
  {
    title: 'HISTORICAL RESEARCH',
    modules: [item('DEBATES'), item('TIMELINE'), item('PEOPLE')],
  },
  {
    title: 'ANALYSIS & CREATION',
    modules: [
      item('START_WRITING'),
      item('CHAPTER_AND_VERSE'),
      item('SERMON CREATOR'),
      item('MY_STUDY'),
      item('NOTES'),
      item('STUDY SHEETS'),
      item('VERSE STUDY'),
      item('RESEARCH'),
      item('WEB VIEWER'),
      item('CURRICULUM_STUDIO'),
      item('THREADS'),
    ],
  },
];

/** The sidebar's sections with the screens that can be opened; empty sections are left out. */
export function openableSections(leftOut: readonly ModuleKey[] = []): SidebarSection[] {
  // Builds new section objects and leaves the constant untouched. Sections are dropped after their
  // modules are filtered, since only then is it known which are empty: with 'BIBLE TEXTS' as the
  // one listed screen that has a component, just 'SCRIPTURE & STUDY' remains, and leaving that key
  // out as well gives an empty array.
  return SIDEBAR_SECTIONS.map(({ title, modules }) => ({
    title,
    modules: modules.filter(({ key }) => canOpenModule(key) && !leftOut.includes(key)),
  })).filter(({ modules }) => modules.length > 0);
}

/**
 * Has the type of the `leftOut` parameter of `openableSections`, which takes these keys out in
 * addition to the screens that cannot be opened.
 */
export const PHONE_HIDDEN_MODULES: readonly ModuleKey[] = [
  'DEBATES',
  'MEMORIZE',
  'CURRICULUM_STUDIO',
  'WORD STUDY',
  'WEB VIEWER',
];

/**
 * Not filtered by `canOpenModule` here, unlike the result of `openableSections`. 'RESEARCH' gets
 * its own icon because its entry in the table has the same one as 'SEARCH'.
 */
export const BOTTOM_BAR_TABS: readonly MenuItem[] = [
  item('LIBRARY'),
  item('RESEARCH', { icon: <ResearchIcon /> }),
  item('BIBLE TEXTS'),
  item('NOTES'),
  item('START_WRITING', { label: 'Write' }),
];

/** Never the screen in front when the application starts. */
export const NEVER_REOPEN: readonly ModuleKey[] = ['ACCOUNT', 'CREDITS'];

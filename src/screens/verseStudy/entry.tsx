/*
 * Describes three screens for the study of verses: how they are labelled, where they stand in the
 * sidebar and which tab they open in. Their code is imported only when `load` is called. They
 * differ in how tabs are told apart: the first derives an identity from its data, the second picks
 * a tab itself.
 */
import PassageIcon from '@mui/icons-material/AutoStories';
import QuoteIcon from '@mui/icons-material/FormatQuote';
import ThreadsIcon from '@mui/icons-material/Hub';
import type { ScreenEntry } from '@/kit/screenEntry';

export const verseStudy: ScreenEntry<'VERSE STUDY'> = {
  label: 'Verse Study',
  icon: <QuoteIcon />,
  load: () => import('./study/VerseStudyScreen'),
  sidebar: { section: 'ANALYSIS & CREATION', order: 7, summary: 'One verse, looked at closely.' },
  // John, 3 and 16 give "verse:John 3:16". If one of the three is missing there is no identity.
  tabIdentity: ({ book, chapter, verse }) =>
    book && chapter && verse ? `verse:${book} ${chapter}:${verse}` : undefined,
};

export const chapterAndVerse: ScreenEntry<'CHAPTER_AND_VERSE'> = {
  label: 'Darezov & Uvure',
  icon: <PassageIcon />,
  load: () => import('./practices/ChapterAndVerseScreen'),
  sidebar: {
    section: 'ANALYSIS & CREATION',
    order: 2,
    summary: 'Test a claim against the text.',
    opens: { verseRef: '' },
  },
  // The page of all claims has a tab of its own, and the studied verse another.
  chooseTab({ data }, tabs) {
    // Compares only whether both have a verse, not which one. A call with Acts 2:38 takes over a
    // tab that shows Acts 20:7, but leaves the one with all claims alone.
    const tab = tabs.find((open) => !open.data.verseRef === !data.verseRef);
    return tab ? { action: 'reuse', tab, data } : { action: 'add', data };
  },
};

export const threads: ScreenEntry<'THREADS'> = {
  label: 'Threads',
  icon: <ThreadsIcon />,
  load: () => import('./threads/ThreadsScreen'),
  sidebar: { section: 'ANALYSIS & CREATION', order: 11, summary: 'A theme from book to book.' },
  // The last trace comes back by itself.
  transientFields: 'all',
};

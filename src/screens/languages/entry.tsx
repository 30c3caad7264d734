/*
 * Describes the language screens to the rest of the app: label, icon, how to load the code and how
 * to name the place shown. Each screen's module is imported inside `load`, so it is fetched when
 * that is called and not along with these entries.
 */
import type { WordKey } from '@core/text/wordLanguage';
import BookIcon from '@mui/icons-material/MenuBook';
import LanguagesIcon from '@mui/icons-material/Translate';
import type { ScreenEntry } from '@/kit/screenEntry';
import { chapterName } from '@/scripture/verseRef';

/**
 * The only entry here marked as hidden.
 */
export const sideBySide: ScreenEntry<'SIDE BY SIDE'> = {
  label: 'Side by Side',
  icon: <LanguagesIcon />,
  load: () => import('./sideBySide/SideBySide'),
  placeName: chapterName,
  hidden: true,
};

export const lexicon: ScreenEntry<'LEXICON'> = {
  label: 'Lexicon',
  icon: <LanguagesIcon />,
  load: () => import('./lexicon/LexiconPane'),
  // The word may be missing or incomplete, so each field is treated as optional. The lemma comes
  // before the number, and empty strings count as no name.
  placeName(word) {
    const { lemma, strongs } = (word ?? {}) as Partial<WordKey>;
    return lemma || strongs || undefined;
  },
};

/**
 * The only one of these entries with a place in the sidebar, where it stands under the wider label
 * "Languages".
 */
export const greekNT: ScreenEntry<'ORIGINAL LANGUAGES'> = {
  label: 'Greek NT',
  icon: <LanguagesIcon />,
  load: () => import('./greek/GreekNTReader'),
  placeName: chapterName,
  sidebar: {
    section: 'SCRIPTURE & STUDY',
    order: 3,
    label: 'Languages',
    summary: 'The originals, word by word.',
  },
  transientFields: ['lemma'],
};

export const latinNT: ScreenEntry<'LATIN NT'> = {
  label: 'Latin Vulgate',
  icon: <LanguagesIcon />,
  load: () => import('./latin/LatinVulgateReader'),
  placeName: chapterName,
};

export const hebrewOT: ScreenEntry<'HEBREW OT'> = {
  label: 'Hebrew OT',
  icon: <LanguagesIcon />,
  load: () => import('./hebrew/HebrewOTReader'),
  placeName: chapterName,
};

/**
 * There is no `placeName` here, unlike in the other entries.
 */
export const hebrewLexicon: ScreenEntry<'HEBREW LEXICON'> = {
  label: 'Hebrew Lexicon',
  icon: <BookIcon />,
  load: () => import('./hebrewLexicon/HebrewLexiconScreen'),
};

/**
 * The key in the type must be the one that the reader's `ScreenProps` take.
 */
export const germanNT: ScreenEntry<'GERMAN NT'> = {
  label: 'German Luther',
  icon: <LanguagesIcon />,
  load: () => import('./german/GermanNTReader'),
  placeName: chapterName,
};

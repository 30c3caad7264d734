/*
 * Gathers the screens' entries into one table and answers which of them can be opened, offered or
 * loaded ahead. While the module loads, each entry gets its key, and its load function becomes a
 * lazy component, without being called yet. Keys that may be any text go through findEntry, on
 * which canOpenModule builds, and offeredScreens on that in turn.
 */
import type { ModuleKey } from '@contract/navigation';
import type { ComponentType } from 'react';
import { setOpenableScreens } from '@/kit/openable';
import type { ScreenEntry } from '@/kit/screenEntry';
import type { ScreenProps } from '@/kit/screenProps';
import { account } from '@/screens/account/entry';
import { bible } from '@/screens/bible/entry';
import { credits } from '@/screens/credits/entry';
import { debates, dialecticalView, passageDetail } from '@/screens/debates/entry';
import {
  germanNT,
  greekNT,
  hebrewLexicon,
  hebrewOT,
  latinNT,
  lexicon,
  sideBySide,
} from '@/screens/languages/entry';
import { wordStudy } from '@/screens/languages/wordStudy/entry';
import { documentViewer, library, libraryTags, people, textViewer } from '@/screens/library/entry';
import { bibleMaps, mapsGallery } from '@/screens/maps/entry';
import { notes } from '@/screens/notes/entry';
import { research, search } from '@/screens/search/entry';
import { sermonCreator } from '@/screens/sermon/entry';
import { myStudy, studyMaterial, studySheets, studyWorkflows } from '@/screens/study/entry';
import { curriculumStudio, memorize, readingPlans } from '@/screens/teaching/entry';
import { timeline } from '@/screens/timeline/entry';
import { transcriptViewer } from '@/screens/transcript/entry';
import { chapterAndVerse, threads, verseStudy } from '@/screens/verseStudy/entry';
import { webViewer } from '@/screens/webviewer/entry';
import { startWriting } from '@/screens/writing/entry';
import { lazyScreen } from './lazyScreen';

/** Every screen, in the order of the "New tab" menu. */
const entries: { [K in ModuleKey]: ScreenEntry<K> } = {
  ACCOUNT: account,
  CREDITS: credits,
  DEBATES: debates,
  'PASSAGE DETAIL': passageDetail,
  'DIALECTICAL VIEW': dialecticalView,
  'BIBLE TEXTS': bible,
  'VERSE STUDY': verseStudy,
  'STUDY MATERIAL': studyMaterial,
  'SIDE BY SIDE': sideBySide,
  'STUDY SHEETS': studySheets,
  LEXICON: lexicon,
  'READING PLANS': readingPlans,
  'STUDY WORKFLOWS': studyWorkflows,
  LIBRARY: library,
  'LIBRARY TAGS': libraryTags,
  'ORIGINAL LANGUAGES': greekNT,
  'LATIN NT': latinNT,
  'HEBREW OT': hebrewOT,
  'WORD STUDY': wordStudy,
  'WEB VIEWER': webViewer,
  'HEBREW LEXICON': hebrewLexicon,
  'GERMAN NT': germanNT,
  TIMELINE: timeline,
  'BIBLE MAPS': bibleMaps,
  'MAPS GALLERY': mapsGallery,
  PEOPLE: people,
  SEARCH: search,
  TEXT_VIEWER: textViewer,
  TRANSCRIPT_VIEWER: transcriptViewer,
  DOCUMENT_VIEWER: documentViewer,
  MY_STUDY: myStudy,
  NOTES: notes,
  'SERMON CREATOR': sermonCreator,
  START_WRITING: startWriting,
  CHAPTER_AND_VERSE: chapterAndVerse,
  MEMORIZE: memorize,
  RESEARCH: research,
  CURRICULUM_STUDIO: curriculumStudio,
  THREADS: threads,
};

/**
 * Carries its own key, so that an entry taken out of the table still tells which screen it is.
 */
export interface ModuleEntry extends ScreenEntry<ModuleKey> {
  key: ModuleKey;
  /** Missing while the screen is not built. */
  component?: ComponentType<ScreenProps> & { preload?(): void };
}

/**
 * Object.entries and Object.fromEntries lose the exact key type, which the two casts restore. An
 * entry without load gets an undefined component, and canOpenModule then refuses it.
 */
export const moduleRegistry = Object.fromEntries(
  (Object.entries(entries) as [ModuleKey, ScreenEntry<ModuleKey>][]).map(([key, entry]) => [
    key,
    { ...entry, key, component: entry.load && lazyScreen(entry.load) },
  ]),
) as Readonly<Record<ModuleKey, ModuleEntry>>;

/** Ready for the day when a menu leads to it. */
export const ComingSoonScreen = lazyScreen(() => import('@/screens/comingSoon/ComingSoonScreen'));

/** The entry of a key that was stored or came with an event, and so may be any text. */
export function findEntry(key: string): ModuleEntry | undefined {
  // Only own keys count: a plain lookup of "constructor" would return an inherited function as if
  // it were an entry.
  return Object.hasOwn(moduleRegistry, key) ? moduleRegistry[key as ModuleKey] : undefined;
}

/** Whether a key names a screen that can be shown here; no other screen is offered or opened. */
export function canOpenModule(key: string): key is ModuleKey {
  const entry = findEntry(key);
  // An entry without isAvailable counts as available. The question is put anew at each call, so an
  // answer should not be kept for later.
  return !!entry?.component && (entry.isAvailable?.() ?? true);
}

// Must come after the table is built, which both functions read. A key without an entry serves as
// its own label.
setOpenableScreens(canOpenModule, (key) => findEntry(key)?.label ?? key);

/** The screens that the user may add by hand. */
export function offeredScreens(): ModuleEntry[] {
  // Being hidden only keeps a screen out of this list; canOpenModule doesn't look at it.
  return Object.values(moduleRegistry).filter(({ key, hidden }) => !hidden && canOpenModule(key));
}

export function preloadScreen(key: ModuleKey | null): void {
  // Does nothing for null or for a screen without a component. The key must be one of the
  // registry's: unlike findEntry, this lookup would throw on any other text.
  if (key) moduleRegistry[key].component?.preload?.();
}

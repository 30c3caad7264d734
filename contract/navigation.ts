/**
 * The module keys, and what each screen is opened with. Senders are typed (`NavDataOf`); what
 * arrives may have been stored or come from outside, so a screen checks it (`ReceivedNavData`).
 */
import type { AccountScreens } from './screens/account';
import type { BibleScreens, WordHighlight } from './screens/bible';
import type { DebateScreens } from './screens/debates';
import type { LanguageScreens } from './screens/languages';
import type { LibraryScreens } from './screens/library';
import type { NoteScreens } from './screens/notes';
import type { SearchScreens } from './screens/search';
import type { StudyScreens } from './screens/study';
import type { TeachingScreens } from './screens/teaching';
import type { TimelineScreens } from './screens/timeline';
import type { VerseStudyScreens } from './screens/verseStudy';
import type { WebViewerScreens } from './screens/webviewer';
import type { WritingScreens } from './screens/writing';

export type { VerseNavData, WordHighlight } from './screens/bible';

interface ScreenFields
  extends AccountScreens,
    BibleScreens,
    DebateScreens,
    LanguageScreens,
    LibraryScreens,
    NoteScreens,
    SearchScreens,
    StudyScreens,
    TeachingScreens,
    TimelineScreens,
    VerseStudyScreens,
    WebViewerScreens,
    WritingScreens {}

export type ModuleKey = keyof ScreenFields;

/** The fields that a request for any screen may carry. */
interface RequestFields {
  /** Opens a new tab even when a fitting one is open. */
  _alwaysNew?: boolean;
  /** Epoch milliseconds: the same data with a newer time is a new request. */
  _ts?: number;
  _returnContext?: ReturnContext;
}

/** An interface as a plain record type, which fits wherever `NavData` is taken. */
type Plain<T> = { [Field in keyof T]: T[Field] };

/** What the screen of this key is opened with. */
export type NavDataOf<K extends ModuleKey> = Plain<ScreenFields[K] & RequestFields>;

export type NavField<K extends ModuleKey> = K extends unknown ? keyof NavDataOf<K> : never;

/** The screen's own fields, with values that are still to be checked. */
export type ReceivedNavData<K extends ModuleKey> = { [Field in NavField<K>]?: unknown };

/** The data of any screen, unchecked, as the workspace carries and stores it. */
export type NavData = Record<string, unknown>;

/** A screen with data that fits it. */
export type ScreenTarget = {
  [K in ModuleKey]: { module: K; data?: NavDataOf<K> | null };
}[ModuleKey];

/** Where Back leads. */
export type ReturnContext = {
  [K in ModuleKey]: { moduleKey: K; navigationData?: NavDataOf<K> | null };
}[ModuleKey];

export type Direction = 'right' | 'below' | 'left' | 'above';

export interface BesideOptions {
  direction?: Direction;
  /** The asking screen stays in view: a fitting tab of its own panel is passed over. */
  staysInView?: boolean;
}

/** Asks for a reader at a verse; it is checked before anything opens. */
export interface OpenScriptureRequest {
  book: string;
  chapter: number | string;
  verse?: number | string | null;
  /** The Bible screen when absent. */
  module?: ReaderKey;
  _ts?: number;
  action?: string;
  view?: string;
  highlight?: WordHighlight;
}

/** The screens that can be opened at a verse. */
export type ReaderKey = {
  [K in ModuleKey]: 'book' extends NavField<K> ? K : never;
}[ModuleKey];

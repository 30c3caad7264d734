import type { InterlinearWord } from './interlinear';
import type {
  BesideOptions,
  Direction,
  ModuleKey,
  NavData,
  NavDataOf,
  OpenScriptureRequest,
  ScreenTarget,
} from './navigation';
import type { BacklinkChange, BibleBacklinkIndex, NoteMutation } from './notes';
import type { DialecticalAction } from './screens/debates';
import type { SermonStart } from './screens/writing';
import type { CollectionEvent } from './storedKeys';
import type { NewSheetItem } from './studySheet';
import type { SyncResult } from './sync';

/** The place of one pane, for the others to follow. */
export interface PanePlace {
  book: string;
  chapter: number;
  verse?: number | null;
  /** It was scrolled to, and not chosen. */
  fromScroll?: boolean;
  /** How far the verse stands below the top of the sender's visible text, in pixels. */
  leaderTop?: number;
  /** English words to mark. */
  glosses?: string[];
  source?: 'latin' | 'german';
}

/**
 * Window events by which the rooms of a page speak to each other, with their details. Those that tell
 * of a changed collection stand in its row of `storedKeys.ts`.
 */
export interface PageEvents extends Record<CollectionEvent, undefined> {
  // The shell
  /** Opens a screen in place of the one in front. */
  'qm-navigate-module': ScreenTarget;
  openScripture: OpenScriptureRequest;
  'qm-open-web-viewer': NavDataOf<'WEB VIEWER'> | null;
  'qm-dark-changed': boolean;
  /**
   * Shows a short notice: a reference or link that could not be opened. It stays for `ms`, or until
   * the next one, which may be empty. F6 leads to its button.
   */
  'qm-link-toast': { message: string; ms?: number; action?: { label: string; run(): void } };

  // The workspace
  /** Opens a screen in a panel beyond the ones in use. */
  'qm-open-in-quadrant': ScreenTarget & { minIndex?: number; direction?: Direction };
  /** A screen asks for another one, in its own pane or beside it. */
  'qm-open-from-tab': ScreenTarget & { tabId?: string; beside?: BesideOptions };
  /** Brings a screen's tab to the front, or opens one. */
  'qm-reopen-module': { module: ModuleKey };
  /** A screen reports what it shows, to be opened with that next time. */
  'qm-tab-nav-update': { tabId: string; data: NavData };
  /** A reader gives its tab to the one of the other testament, unless that is in view already. */
  'qm-turn-reader': { tabId: string } & ScreenTarget;
  /** A tab is called by the book, debate or document that it shows; without one, by its screen. */
  'qm-tab-title': { tabId: string; title?: string };
  /** Where the user is in a screen, for the next start to open it there. */
  'qm-tab-place': { tabId: string; place: unknown };
  'qm-open-tabs': undefined;
  /** The tab that was held back after a crash may open. */
  'qm-suspect-released': undefined;
  /** A word under any of the usual field names, or none for the lexicon as it stands. */
  'qm-open-lexicon': NavData | null;
  'qm-open-study-list': undefined;
  /** The Library has just become the screen in front. */
  'qm-library-selected': undefined;

  // Panes that follow each other: the Bible and the readers of other languages
  /** The Bible's place, in English numbers. */
  bibleSyncToGreek: PanePlace;
  bibleSyncToHebrew: PanePlace;
  bibleSyncToLatin: PanePlace;
  bibleSyncToGerman: PanePlace;
  /** A reader's place, in English numbers. */
  greekSyncToBible: PanePlace;
  hebrewToBibleSync: PanePlace;
  latinSyncToBible: PanePlace;
  germanSyncToBible: PanePlace;
  /** The user scrolled a reader: to a verse, or to a share of its height. */
  languagePanelScroll: { book: string; chapter: number; verse: number } | { scrollPercent: number };
  /** The link between the panes was switched in one of them. */
  syncToggled: { enabled: boolean };
  /** The English word under the pointer, for the readers of other languages to mark. */
  bibleHoverHighlight: { word: string };
  bibleHoverClear: undefined;
  /** What the word under the pointer means, for the Bible to mark. */
  languageHoverHighlight: { glosses: string[]; source?: 'hebrew'; strongs?: string };
  languageHoverClear: undefined;

  // The library
  /** The list of books is a new one; `removed` counts those that the content store lacks. */
  'qm-catalog-changed': { removed: number };
  'qm-library-bookmarks-changed': undefined;
  'qm-library-tags-changed': undefined;
  'qm-citation-settings-changed': undefined;
  'qm-open-books-changed': undefined;
  'qm-library-hits-off-changed': undefined;
  /** A passage of a book was chosen in the Bible's search. Its section is counted in the book's file. */
  openLibraryBook: { bookId: string; chapterIndex: number };

  // The debates
  /** A choice on the card of a tag, which the Debates screen takes to the Dialectical View. */
  'dialectical-action': DialecticalAction;

  // Scripture
  'qm-verse-history-changed': undefined;
  /** Opens a Greek word in a Word Study tab of its own. */
  'qm-pin-word': { word: InterlinearWord; currentRef?: string | null };

  // Words of the original languages
  /** A word card has opened; any other closes. */
  'qm-word-card-open': { id: number };
  'qm-close-word-popup': undefined;
  /** The lexicon in which Greek or Hebrew words are read: the id of its source. */
  'qm-greek-lexicon-changed': string;
  'qm-hebrew-lexicon-changed': string;
  /** The Hebrew Lexicon opens at this word. */
  'quillmeridian:openHebrewLemma': { strongs: string };
  /** The Bible shows what the early manuscripts have. */
  'qm-ms-layer-on': undefined;

  // The store
  /** The content manifest and the build's status were loaded anew: what was missing may be there. */
  'qm-content-changed': undefined;
  /** A key of the account was written and now waits for the sync. */
  'qm-kv-queued': { key: string };
  /** This window wrote these keys. */
  'qm-kv-written': { keys: string[] };
  /** Another window of this device wrote these keys. */
  'qm-kv-changed': { keys: string[] };
  /** The sync, or a backup that is read, wrote these keys. */
  'qm-kv-pulled': { keys: string[] };
  /** A pull has reached its end; `full` when it began at the start. */
  'qm-kv-pull-done': { received: string[]; full: boolean };
  /** A run was completed, with or without problems. */
  'qm-sync-done': SyncResult;
  'qm-local-data-cleared': undefined;
  /**
   * The window is about to close, reload or change account: write what is delayed, now. A save that
   * goes on is handed to `waitFor`; it fails by rejecting or giving false. `createAutosave` does this.
   */
  'qm-save-request': { waitFor(saving: Promise<unknown>): void };
  /** True while an autosave holds a change that it failed to save. */
  'qm-autosave-failing': boolean;
  /** True while the host refuses what the page writes. */
  'qm-store-refused': boolean;
  /** The disk begins to refuse what the host has, or has everything again. */
  'qm-disk-changed': undefined;

  // The account
  'qm-session-changed': undefined;
  /** A sign-in that no reload follows. */
  'qm-signed-in': undefined;
  'qm-signout': undefined;
  /** The account's data is about to be put away: the screens close. */
  'qm-account-leaving': undefined;
  /** The device's data has passed to another account, or to none. */
  'qm-account-data-switched': { owner: string | null; from: string | null };

  // Sermons
  /** Starts a sermon on a verse. The sender opens the Sermon Creator. */
  'qm-start-sermon': SermonStart;
  /** Adds words to the sermon that this My Study document holds; null when that failed. */
  'qm-add-to-sermon': {
    id: string;
    text: string;
    /** Of the point that they become. */
    heading?: string;
    waitFor(saving: Promise<{ title: string } | null>): void;
  };

  // The user's records
  /** Start Writing opens the document `id` where it has the other one open. */
  'qm-writing-load': { id: string; insteadOf: string };
  'qm-webviewer-history': undefined;
  'qm-webviewer-prefs': undefined;
  /** Which sites may be opened was learnt anew. */
  'qm-webviewer-policy': undefined;
  /** The user copied from an outside page, and the clipboard holds the citation too. */
  'qm-webviewer-copied': { tabId: string; citation: string };
  /** What the user gathers while studying a verse. */
  'qm-study-collection-changed': undefined;
  /** Asks the user for the study sheet to put the item on. */
  'qm-add-to-sheet': { item: NewSheetItem };
  /** Closes the panel that inserts from a study sheet. */
  'qm-sheet-insert-close': undefined;
  /** A note was changed: in this window, in another one or by the sync. */
  'qm-note-mutated': NoteMutation;
  /** Pictures of notes may have come from the account. */
  'qm-pictures-exchanged': undefined;
  'qm-bible-backlinks-changed': BacklinkChange & { index: BibleBacklinkIndex };
  /** The stored index turned out to be another account's. */
  'qm-bible-backlinks-outdated': undefined;
  /** Offers the citation of a web page; whoever takes it sets `handled` before the event ends. */
  'qm-insert-citation': {
    target: string;
    text: string;
    html?: string;
    url?: string;
    title?: string;
    source?: object;
    handled: boolean;
  };
  'qm-margin-notes-changed': undefined;
  'qm-verse-points-changed': undefined;
  /** A verse to learn was added to a list, or Scripture Memory is asked to open one. */
  'qm-memory-added': { list: string; ref?: string };
  'qm-reading-plans-changed': undefined;
  'qm-highlights-changed': undefined;
}

export type PageEvent = keyof PageEvents;

/** The events that carry no detail. */
export type PlainEvent = {
  [E in PageEvent]: PageEvents[E] extends undefined ? E : never;
}[PageEvent];

type Detail<E extends PageEvent> = PageEvents[E] extends undefined ? [] : [detail: PageEvents[E]];

export function emit<E extends PageEvent>(event: E, ...[detail]: Detail<E>): void {
  latest.set(event, { detail, at: performance.now() });
  window.dispatchEvent(new CustomEvent(event, { detail }));
}

/** The last one of its kind, for a screen that is drawn later. */
export function latestEvent<E extends PageEvent>(event: E) {
  return latest.get(event) as { detail: PageEvents[E]; at: number } | undefined;
}

const latest = new Map<PageEvent, { detail: unknown; at: number }>();

/** Listens until the returned function is called. */
export function on<E extends PageEvent>(
  event: E,
  listener: (detail: PageEvents[E]) => void,
): () => void {
  const handle = (emitted: Event) => listener((emitted as CustomEvent<PageEvents[E]>).detail);
  window.addEventListener(event, handle);
  return () => window.removeEventListener(event, handle);
}

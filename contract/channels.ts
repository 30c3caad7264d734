import type { HandedOver, LocalValues, Owner } from './accountData';
import type { ContentStatus } from './contentStatus';
import type { MessageBoxOptions, OpenDialogOptions, SaveDialogOptions } from './dialogs';
import type { FileEntry } from './files';
import type { LibrarySearchRequests } from './librarySearch';
import type { ModelReply, ModelRequest } from './modelServer';
import type { ListedNote, NoteEdit, NoteEdited, NoteMutation, NoteRead } from './notes';
import type { PresentationPassage } from './passage';
import type { PrintRequest, PrintResponse } from './printing';
import type {
  StoreChanges,
  StoreCleared,
  StoreReply,
  StoreSnapshot,
  StoreWrite,
} from './storeFiles';
import type { UpdateCheckResult } from './updates';
import type { ViewerMessages, ViewerReports, ViewerRequests } from './webViewer';

export type LogLevel = 'info' | 'warn' | 'error';

/** One failure or message of a page, for the host's log. */
export interface RendererErrorReport {
  where: string;
  message: string;
  stack: string;
  /** An error unless it says otherwise. */
  level?: LogLevel;
}

/** What a page can invoke in the host: the request and the response of each channel. */
export interface Requests extends LibrarySearchRequests, ViewerRequests {
  'app-version': { request: undefined; response: string };
  'update-check': { request: undefined; response: UpdateCheckResult };
  /** Waits until the version that was found is there; false when it could not be had. */
  'update-downloaded': { request: undefined; response: boolean };
  /** Why the main window's page process last ended; only its own first read after a crash sees it. */
  'renderer-gone': { request: undefined; response: string | null };

  /** What an earlier version kept in the browser's own storage; null once it has been taken over. */
  'old-items': { request: undefined; response: Record<string, string> | null };
  'old-items-taken': { request: undefined; response: undefined };

  'content-status': { request: undefined; response: ContentStatus };

  'store-read': { request: undefined; response: StoreSnapshot };
  /** null when the page no longer holds the device's account data, and tries to write some. */
  'store-write': { request: StoreWrite; response: StoreReply | null };
  'store-clear': { request: undefined; response: StoreCleared };
  /** Sends a picture ahead, which later writes name. */
  'picture-keep': { request: { name: string; picture: string }; response: undefined };

  /**
   * The account service's address. `codeFor` is the one for whom this window is about to ask for a
   * sign-in code: where no email is sent, it shows the code.
   */
  'account-service': { request: { codeFor?: string }; response: string };
  /** Asks the program's own search and assistant, which stand in for a congregation's service. */
  'own-back-ends': {
    request: { name: string; fields: Record<string, unknown> };
    response: { status: number; body: object };
  };
  /** What is wrong with the certificate of the account service, to be told to the user; or ''. */
  'certificate-fault': { request: undefined; response: string };
  'token-keep': { request: { token: string | null }; response: undefined };
  'token-read': { request: undefined; response: string | null };
  /**
   * True for an address that the account service refuses and whose work lies on this device: the
   * page may then store a session of it without a token.
   */
  'refused-work': { request: { email: string }; response: boolean };
  /** Has every window save. False when one could not, and the user would rather keep its changes. */
  'save-all-windows': { request: undefined; response: boolean };
  /** Passes the device's data to an account; `presumed` counts as its owner where none is on record. */
  'account-hand-over': { request: { to: string; presumed: Owner }; response: HandedOver };
  /**
   * Removes all that the device keeps of an account which its service has deleted, upon which every
   * window loads again; gives the paths of the files that could not be removed.
   */
  'account-delete': { request: { email: string }; response: string[] };
  'account-local-keep': { request: { email: string; values: LocalValues }; response: undefined };
  'account-local-take': { request: { email: string; keysInUse: string[] }; response: LocalValues };

  'file-read': { request: { path: string }; response: { bytes: Uint8Array } | null };
  /** A large file comes in parts, which take its name only with the last one. */
  'file-write': {
    request: { path: string; bytes: Uint8Array; part?: { from: number; isLast: boolean } };
    response: undefined;
  };
  'file-rename': { request: { from: string; to: string }; response: undefined };
  'file-delete': { request: { path: string }; response: undefined };
  'folder-list': { request: { path: string }; response: FileEntry[] };
  /** Asks the user whether a typed folder may be used. Fails where pages may not go in any case. */
  'folder-grant': { request: { path: string }; response: boolean };
  'folder-make': { request: { path: string }; response: undefined };

  /** Every note below the folder, at any depth; or every picture. */
  'notes-list': { request: { folder: string; pictures?: true }; response: ListedNote[] };
  /** The relative paths in the letter case that the folder already uses for their parts. */
  'notes-respell': { request: { folder: string; paths: string[] }; response: string[] };
  /** With `within`, every path must lie in that folder, links followed. */
  'notes-read': { request: { paths: string[]; within?: string }; response: NoteRead[] };
  /** Inside the folder named by `within`, a note's missing folders are made. */
  'notes-edit': { request: { edits: NoteEdit[]; within?: string }; response: NoteEdited[] };
  /** Moves a note to the system's trash; false when the host offers none. */
  'notes-trash': { request: { path: string }; response: boolean };

  'choose-files': { request: OpenDialogOptions; response: string[] };
  'choose-save-path': { request: SaveDialogOptions; response: string | null };
  /** The number of the button that was pressed; closing the box counts as the last one. */
  'show-message': { request: MessageBoxOptions; response: number };

  /** Fails when the server that runs language models on this machine can't be reached in time. */
  'model-server': { request: ModelRequest; response: ModelReply };

  'print-chapter-pdf': { request: PrintRequest; response: PrintResponse };
  'print-chapter-direct': { request: PrintRequest; response: PrintResponse };

  /** Opens a web address, or a mailto or tel link, outside the application. */
  'open-outside': { request: { url: string }; response: boolean };
}

/** What a page sends to the host without waiting for a response. */
export interface Reports extends ViewerReports {
  'passage-changed': PresentationPassage;
  'presentation-ready': undefined;
  'night-mode-changed': boolean;
  /** A window shows the workspace or the sign-in: this version of the program works. */
  'page-drawn': undefined;
  'renderer-error': RendererErrorReport;
  /** `unsaved` are the texts that the page could not save, by key. */
  'save-done': { id: number; unsaved: Record<string, string> | null };
  'notes-mutated': NoteMutation[];
}

export type SaveReason = 'unload' | 'account-change';

/** What the host sends to pages. */
export interface Messages extends ViewerMessages {
  'passage-update': PresentationPassage;
  'app-command': 'browser-backward' | 'browser-forward';
  /** Closes the tab in front. */
  'close-tab': undefined;
  /** The main window has closed, and this study window takes its place. */
  'main-window': undefined;
  /** The content build has written its status or the manifest anew. */
  'content-changed': ContentStatus;
  'store-changed': StoreChanges;
  /** True while writes keep failing to reach the disk. */
  'store-failing': boolean;
  /** The page saves all that it holds, then sends 'save-done' with the same id. */
  'save-request': { id: number; reason: SaveReason };
  'account-data-moved': { owner: Owner; from: Owner };
  /** Another window changed these notes. */
  'notes-mutated': NoteMutation[];
}

export type RequestChannel = keyof Requests;
export type ReportChannel = keyof Reports;
export type MessageChannel = keyof Messages;

type Payload<T> = T extends undefined ? [] : [payload: T];

/** The one way from a page to the machine; absent outside the desktop host. */
export interface HostBridge {
  invoke<C extends RequestChannel>(
    channel: C,
    ...payload: Payload<Requests[C]['request']>
  ): Promise<Requests[C]['response']>;
  /** Blocks the page until the host answers: for writes that must be on disk, never for reads. */
  invokeSync<C extends RequestChannel>(
    channel: C,
    ...payload: Payload<Requests[C]['request']>
  ): Requests[C]['response'];
  send<C extends ReportChannel>(channel: C, ...payload: Payload<Reports[C]>): void;
  /** Calls the listener for every message of the channel, until the returned function is called. */
  on<C extends MessageChannel>(channel: C, listener: (message: Messages[C]) => void): () => void;
  /** The whole store, asked for before the page's own code had loaded. */
  readonly storeAtStart: Promise<StoreSnapshot>;
  /** True during `beforeunload` and `pagehide`, when `invokeSync` fails and `invoke` still works. */
  readonly isUnloading: boolean;
  /** False in presentation windows, and in study windows while there is another main one. */
  readonly isMainWindow: boolean;
  readonly folders: HostFolders;
  readonly settings: HostSettings;
}

export interface HostFolders {
  profile: string;
  notes: string;
}

export interface HostSettings {
  /** Where content files come from: an address without a trailing slash. */
  contentBase: string;
  /** Accounts, in lower case, that tests must never use. */
  accountsClosedToTests: string[];
  /** A pattern for the host names of the account and search back ends. */
  backEndHosts: string;
  /** The account service's address without a trailing slash; empty when the host runs its own. */
  accountService: string;
  /** A public verse service's address without a trailing slash; empty when there is none. */
  verseService: string;
  /** The search service's address without a trailing slash; empty when there is none. */
  searchService: string;
  /** The services behind the Timeline's summaries: addresses without a trailing slash. */
  encyclopediaBaseUrl: string;
  knowledgeBaseUrl: string;
  /** Where users write for help; empty when nobody has been named. */
  supportAddress: string;
  /** `QM_DEV_DOCK`: "1" turns the dock on, "0" off; empty when it is not set. */
  devDock: string;
}

declare global {
  var quillmeridianHost: HostBridge | undefined;
}

import type { HandedOver, LocalValues, Owner } from './accountData';
import type { MessageQuestion, OpenFileQuestion, SaveFileQuestion } from './dialogs';
import type { FileEntry } from './files';
import type { ListedNote, NoteEdit, NoteEdited, NoteMutation, NoteRead } from './notes';
import type { PresentationPassage } from './passage';
import type { PrintAnswer, PrintRequest } from './printing';
import type {
  StoreChanges,
  StoreCleared,
  StoreReply,
  StoreSnapshot,
  StoreWrite,
} from './storeFiles';

/** One failure of a page, for the host's log. */
export interface RendererErrorReport {
  where: string;
  message: string;
  stack: string;
}

/** Questions a page asks the host: the payload and the answer of each channel. */
export interface Requests {
  'app-version': { ask: undefined; answer: string };
  /** Why the main window's page process last ended; only its own first read after a crash sees it. */
  'renderer-gone': { ask: undefined; answer: string | null };

  'store-read': { ask: undefined; answer: StoreSnapshot };
  /** null when the page no longer holds the device's account data, and tries to write some. */
  'store-write': { ask: StoreWrite; answer: StoreReply | null };
  'store-clear': { ask: undefined; answer: StoreCleared };

  /** The account service's address; `forCode` asks that its sign-in codes be shown in this window. */
  'account-service': { ask: { forCode: boolean }; answer: string };
  'token-keep': { ask: { token: string | null }; answer: undefined };
  'token-read': { ask: undefined; answer: string | null };
  /** Passes the device's data to an account; `presumed` counts as its owner where none is on record. */
  'account-hand-over': { ask: { to: string; presumed: Owner }; answer: HandedOver };
  'account-local-keep': { ask: { email: string; values: LocalValues }; answer: undefined };
  'account-local-take': { ask: { email: string; keysInUse: string[] }; answer: LocalValues };

  'file-read': { ask: { path: string }; answer: { bytes: Uint8Array } | null };
  'file-write': { ask: { path: string; bytes: Uint8Array }; answer: undefined };
  'file-rename': { ask: { from: string; to: string }; answer: undefined };
  'file-delete': { ask: { path: string }; answer: undefined };
  'folder-list': { ask: { path: string }; answer: FileEntry[] };
  'folder-make': { ask: { path: string }; answer: undefined };

  /** Every note below the folder, at any depth. */
  'notes-list': { ask: { folder: string }; answer: ListedNote[] };
  /** With `within`, every path must lie in that folder, links followed. */
  'notes-read': { ask: { paths: string[]; within?: string }; answer: NoteRead[] };
  /** Inside the folder named by `within`, a note's missing folders are made. */
  'notes-edit': { ask: { edits: NoteEdit[]; within?: string }; answer: NoteEdited[] };
  /** Moves a note to the system's trash; false when the host offers none. */
  'notes-trash': { ask: { path: string }; answer: boolean };

  'choose-files': { ask: OpenFileQuestion; answer: string[] };
  'choose-save-path': { ask: SaveFileQuestion; answer: string | null };
  /** The number of the button that was pressed; closing the box counts as the last one. */
  'show-message': { ask: MessageQuestion; answer: number };

  'print-chapter-pdf': { ask: PrintRequest; answer: PrintAnswer };
  'print-chapter-direct': { ask: PrintRequest; answer: PrintAnswer };

  /** Opens a web address, or a mailto or tel link, outside the application. */
  'open-outside': { ask: { url: string }; answer: boolean };
}

/** What a page tells the host without waiting for an answer. */
export interface Reports {
  'passage-changed': PresentationPassage;
  'presentation-ready': undefined;
  'renderer-error': RendererErrorReport;
  'account-saved': undefined;
  'notes-mutated': NoteMutation[];
}

/** What the host sends to pages. */
export interface Messages {
  'passage-update': PresentationPassage;
  'app-command': 'browser-backward' | 'browser-forward';
  'store-changed': StoreChanges;
  /** True while writes keep failing to reach the disk. */
  'store-failing': boolean;
  /** The account's data is about to be put away: the page saves, then tells 'account-saved'. */
  'account-leaving': undefined;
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
  ask<C extends RequestChannel>(
    channel: C,
    ...payload: Payload<Requests[C]['ask']>
  ): Promise<Requests[C]['answer']>;
  /** Blocks the page until the host answers: for writes that must be on disk, never for reads. */
  askNow<C extends RequestChannel>(
    channel: C,
    ...payload: Payload<Requests[C]['ask']>
  ): Requests[C]['answer'];
  tell<C extends ReportChannel>(channel: C, ...payload: Payload<Reports[C]>): void;
  /** Calls the listener for every message of the channel, until the returned function is called. */
  hear<C extends MessageChannel>(channel: C, listener: (message: Messages[C]) => void): () => void;
  /** The whole store, asked for before the page's own code had loaded. */
  readonly storeAtStart: Promise<StoreSnapshot>;
  /** False in study and presentation windows. */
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
  /** `QM_DEV_DOCK`: "1" turns the dock on, "0" off; empty when it is not set. */
  devDock: string;
}

declare global {
  var quillmeridianHost: HostBridge | undefined;
}

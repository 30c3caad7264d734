/** What a screen is opened with: fields of its own, and three that all screens share. */
export interface NavData {
  [field: string]: unknown;
  /** Opens a new tab even when a fitting one is open. */
  _alwaysNew?: boolean;
  /** Epoch milliseconds: the same data with a newer time is a new request. */
  _ts?: number;
  _returnContext?: ReturnContext;
}

/** Where Back leads. */
export interface ReturnContext {
  moduleKey: string;
  navigationData?: NavData | null;
}

export type Direction = 'right' | 'below' | 'left' | 'above';

/** The word to mark in a verse. */
export interface WordHighlight {
  strong: string;
  lemma?: string | null;
  lang?: 'greek' | 'hebrew';
}

/** Asks for a reader at a verse; it is checked before anything opens. */
export interface OpenScriptureRequest {
  book: string;
  chapter: number | string;
  verse?: number | string | null;
  /** The Bible screen when absent. */
  module?: string;
  _ts?: number;
  action?: string;
  view?: string;
  highlight?: WordHighlight;
}

/** Opens a reader at a verse, in English numbering. */
export interface VerseNavData extends NavData {
  book: string;
  chapter: number;
  verse?: number | null;
  action?: string;
  view?: string;
  highlight?: WordHighlight;
  /** A version for the Bible screen to change to. */
  translation?: string;
}

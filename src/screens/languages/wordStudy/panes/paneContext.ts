import type { HebrewRef } from '@core/bible/versification';
import type { Language } from '@core/text/wordLanguage';
import { createContext, useContext } from 'react';

/** What a side pane can show, with its name. */
export const PANE_KINDS = {
  english: 'English',
  lexicon: 'Lexicon',
  breakdown: 'Breakdown',
  sbs: 'Side by side',
} as const;

export type PaneKind = keyof typeof PANE_KINDS;

/** In English numbers. */
export interface PaneRef {
  book: string;
  chapter: number;
  /** A whole chapter when it is null. */
  verse: number | null;
  /** The title of a psalm, which only the Hebrew numbers. */
  title?: boolean;
  heb?: HebrewRef;
}

export interface PaneWord {
  strong?: string | null;
  lemma?: string | null;
  lang?: Language | null;
}

export interface WordStudyPane {
  id: string;
  /** The same for panes with the same content. */
  key: string;
  kind: PaneKind;
  /** Null for a word without a verse. */
  ref: PaneRef | null;
  word: PaneWord | null;
  /** When it was opened, in epoch milliseconds. */
  ts: number;
}

/** How the views of Word Study open side panes. */
export interface PaneStackApi {
  open(kind: PaneKind, ref: PaneRef | null, word?: PaneWord | null): void;
  close(id: string): void;
  closeAll(): void;
  keepTop(): void;
  set(panes: unknown): void;
}

/** Null outside Word Study. */
export const PaneStackContext = createContext<PaneStackApi | null>(null);

export const usePaneStackApi = () => useContext(PaneStackContext);

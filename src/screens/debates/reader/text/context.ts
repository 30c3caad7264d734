import type { DebateTab, LoadedDebate } from '@contract/debates';
import { createContext, useContext } from 'react';

/** What the paragraphs of a tab share. The same object for as long as the tab is drawn. */
export interface TabInView {
  debate: LoadedDebate;
  tab: DebateTab;
  tabIndex: number;
  /** The tag to bring out in the text. */
  focusTagId?: string;
  onOpenVerse(book: string, chapter: number, verse: number): void;
}

export const TabContext = createContext<TabInView | null>(null);

export function useTabInView(): TabInView {
  const tab = useContext(TabContext);
  if (!tab) throw new Error('A paragraph is drawn outside its tab');
  return tab;
}

import type { Debate, DebateTab, DebateTagIndex } from '@contract/debates';

/** What the debate reader gives its guide. A place is a tab of `content` and a paragraph of that. */
export interface GuideProps {
  debate: Debate;
  /** The reader's tab list. */
  content: readonly DebateTab[];
  onJump?(tab: number, para: number): void;
  /** Without a verse, the chapter. */
  onBible?(book: string, chapter: number, verse: number | null): void;
  onOpenDebate?(debateId: string, tab: number, para: number): void;
  onOpenBook?(bookId: string, pn: number, quote: string): void;
  /** In place of the tags as stored. */
  index?: DebateTagIndex;
}

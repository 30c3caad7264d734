import type { MyStudyItem } from '@/store/study/myStudy';
import type { QmBotSource } from './messages';

export interface QmBotPanelProps {
  /** Stands in the input when the conversation starts empty. */
  initialQuestion?: string;
  /** The verse that the conversation is about, as "1 John 4:8". */
  verse?: string;
  /** Panels with one key show one conversation, which lasts as long as the page. */
  memoKey?: string;
  /** Asks `q` at once, each `t` a single time. */
  autoAsk?: { q: string; t: number };
  mode?: 'sermon';
  /** Takes a finished answer into a document. */
  onInsert?: (content: string, sources: QmBotSource[]) => void;
  /** A saved answer, to go on from. */
  savedDoc?: MyStudyItem;
}

/** A conversation with the assistant, which answers from the library. */
export function QmBotPanel(_props: QmBotPanelProps) {
  return null;
}

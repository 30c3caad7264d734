import type { QmBotSource } from './messages';

export interface AnswerViewProps {
  /** The answer's Markdown. */
  content: string;
  sources?: QmBotSource[];
}

/** An answer with its numbered marks, each of which opens its source. */
export function AnswerView(_props: AnswerViewProps) {
  return null;
}

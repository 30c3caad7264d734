import type { DebateTag } from '@contract/debates';
import { cleanDebateText, cutText } from '@core/debates/text';
import { Quotation, Summary } from '@/kit/Quotation';

interface Props {
  tag: DebateTag;
  /** What we say of the tagged words. Without it they stand there themselves. */
  summary?: string;
  /** The summary's longest length. */
  max?: number;
}

export function TagWords({ tag, summary, max = Number.POSITIVE_INFINITY }: Props) {
  if (summary) return <Summary text={cutText(summary, max)} />;
  return (
    tag.verbatimText && <Quotation words={cleanDebateText(tag.verbatimText)} by={tag.wordsBy} />
  );
}

import type { DebateTag } from '@contract/debates';
import { cleanDebateText, cutText } from '@core/debates/text';
import { Quotation, Summary } from '@/kit/Quotation';
import { displaySpeaker } from '@/shared/debates/speakerNames';
import cards from './cards.module.css';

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

/** Who said the tagged words, the words, and what we remark on them. */
export function TagQuotation({ tag }: Pick<Props, 'tag'>) {
  return (
    <>
      {tag.speaker && <b> {displaySpeaker(tag)}</b>}
      <div>
        <TagWords tag={tag} />
      </div>
      <TagNote tag={tag} />
    </>
  );
}

/** A remark on the tagged words, which isn't what they say. */
export function TagNote({ tag }: Pick<Props, 'tag'>) {
  return tag.notes && <div className={cards.muted}>Note: {tag.notes}</div>;
}

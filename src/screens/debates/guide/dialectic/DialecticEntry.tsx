/*
 * Draws one entry as a caption, its words, a count and a way into the full text. The flag for the
 * open debate decides both where the link leads and whether the surrounding context can be
 * unfolded. A summary is printed as plain text, while other kinds go through Quotation with their
 * speaker.
 */
import type { EvolutionPlace, EvolutionWords } from '@contract/debates';
import { plural } from '@core/text/plural';
import { Quotation } from '@/kit/Quotation';
import guide from '../guide.module.css';
import { LinkButton } from '../guideParts';
import type { GuideProps } from '../guideProps';
import { ContextToggle } from './ContextPreview';
import styles from './dialectic.module.css';
import { kindLabel } from './labels';

interface Props extends Pick<GuideProps, 'content' | 'onJump' | 'onOpenDebate'> {
  /**
   * The debate id may be left out, since it is read only when the entry stands in another debate.
   */
  entry: Omit<EvolutionPlace, 'd' | 'sp'> & { d?: string } & EvolutionWords;
  /** Whether it stands in the open debate. */
  here: boolean;
}

/** What a debater says on a verse or topic, in this debate or another. */
export function DialecticEntry({ entry, here, content, onJump, onOpenDebate }: Props) {
  const { d = '', k: kind, l: label, tab, para, c: count, pg: page } = entry;
  // The filter drops the parts that are false or missing, such as the label of a citation or an
  // absent page. Paragraphs count from 0, so para 0 reads ¶1.
  const caption = [
    kindLabel(kind),
    kind !== 'cite' && label,
    `¶${para + 1}`,
    page && `p. ${page}`,
  ].filter(Boolean);
  // Built once because it is placed either inside the context toggle or in a plain block.
  const open = (
    <LinkButton
      data-testid="dia-entry-open"
      onClick={() => (here ? onJump?.(tab, para) : onOpenDebate?.(d, tab, para))}
    >
      Open in full text
    </LinkButton>
  );
  return (
    <div className={styles.item} data-testid="dia-entry">
      <p className={guide.caption}>{caption.join(' · ')}</p>
      <p className={guide.words}>
        {entry.k === 'summary' ? (
          entry.t
        ) : (
          <Quotation words={entry.t} by={entry.by} refScheme={entry.refScheme} />
        )}
      </p>
      {count > 0 && (
        <span className={styles.fact}>
          {kind === 'cite'
            ? `cited ${plural(count, 'time')} by this speaker in this debate`
            : `Scripture cited in this paragraph: ${count}`}
        </span>
      )}
      {here ? (
        <ContextToggle content={content} tab={tab} para={para} onJump={onJump}>
          {open}
        </ContextToggle>
      ) : (
        <div>{open}</div>
      )}
    </div>
  );
}

import type { EvolutionEntry } from '@contract/debates';
import { plural } from '@core/text/plural';
import guide from '../guide.module.css';
import { LinkButton } from '../guideParts';
import type { GuideProps } from '../guideProps';
import { ContextToggle } from './ContextPreview';
import styles from './dialectic.module.css';
import { kindLabel, quoted } from './labels';

interface Props extends Pick<GuideProps, 'content' | 'onJump' | 'onOpenDebate'> {
  entry: Omit<EvolutionEntry, 'd' | 'sp'> & { d?: string };
  /** Whether it stands in the open debate. */
  here: boolean;
}

/** What a debater says on a verse or topic, in this debate or another. */
export function DialecticEntry({ entry, here, content, onJump, onOpenDebate }: Props) {
  const { d = '', k: kind, l: label, t: text, tab, para, c: count, pg: page } = entry;
  const caption = [
    kindLabel(kind),
    kind !== 'cite' && label,
    `¶${para + 1}`,
    page && `p. ${page}`,
  ].filter(Boolean);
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
      <p className={guide.words}>{quoted({ kind, text })}</p>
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

/*
 * Shows the approaches as cards and hands the whole approach of a clicked card to onPick. Nothing
 * is applied or remembered here, so the parent decides what a choice does.
 */
import { plural } from '@core/text/plural';
import { Chip } from '@mui/material';
import type { CSSProperties } from 'react';
import { Emoji } from '@/kit/Emoji';
import type { SermonApproach } from '@/shared/documents/sermon/approaches';
import styles from './ApproachPicker.module.css';

/**
 * How many sections a card names before it only counts the rest.
 */
const SHOWN_SECTIONS = 3;

interface Props {
  approaches: SermonApproach[];
  onPick(approach: SermonApproach): void;
}

export function ApproachPicker({ approaches, onPick }: Props) {
  return (
    <>
      <header className={`${styles.header} qm-noinvert`}>
        <small>Sermon Preparation Workflows</small>
        <h2>
          <Emoji>📜</Emoji> Choose Your Approach
        </h2>
        <p>
          Select a sermon style to get a pre-structured outline tailored to that approach. You can
          always customize it.
        </p>
      </header>
      <ul className={styles.cards} data-testid="sc-approaches">
        {approaches.map((approach) => (
          <li key={approach.id}>
            <ApproachCard approach={approach} onPick={onPick} />
          </li>
        ))}
      </ul>
    </>
  );
}

/**
 * A chip shows a title up to its first colon, so "Verses X-Y: [Second Section]" becomes "Verses
 * X-Y".
 */
function ApproachCard({ approach, onPick }: { approach: SermonApproach } & Pick<Props, 'onPick'>) {
  // The icon is renamed because JSX takes a lowercase tag for an HTML element. It may be null, and
  // the disc then stays empty.
  const { name, icon: Icon, color, description, structure } = approach;
  // Five sections give 2 and the chip "+2 more". With three or fewer it is zero or negative, and
  // no chip is drawn.
  const more = structure.length - SHOWN_SECTIONS;
  return (
    <button
      type="button"
      className={styles.card}
      style={{ '--approach': color } as CSSProperties}
      onClick={() => onPick(approach)}
    >
      <span className={styles.disc}>{Icon && <Icon />}</span>
      <span className={styles.name}>
        <b>{name}</b>
        <Chip size="small" label={plural(structure.length, 'section')} />
      </span>
      <span>{description}</span>
      <span className={styles.sections}>
        {structure.slice(0, SHOWN_SECTIONS).map(({ title }, i) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the same section may stand twice.
          <Chip key={i} size="small" variant="outlined" label={title.split(':')[0]} />
        ))}
        {more > 0 && <Chip size="small" variant="outlined" label={`+${more} more`} />}
      </span>
    </button>
  );
}

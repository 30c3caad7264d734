/*
 * Draws one debate of the catalogue as a card that opens it on a click. The title's button has no
 * handler: its click, also from the keyboard, bubbles up to the article, so `onOpen` runs once. A
 * control inside the card that must not open the debate has to stop its own click, as the toggle
 * of the proposition does.
 */
import type { Debate } from '@contract/debates';
import { participantList, stringList } from '@core/debates/catalogText';
import { Chip } from '@mui/material';
import { memo } from 'react';
import { DebatePropositionBlock, DebateSourceNote, DebateTopicChips } from './cardBlocks';
import styles from './DebateList.module.css';

/**
 * With five topics the card shows the first three and no sign of the other two.
 */
const TOPICS_ON_CARD = 3;

interface Props {
  debate: Debate;
  onOpen(debate: Debate): void;
}

/**
 * `memo` skips a render while `debate` and `onOpen` are the same references, so it helps only with
 * an `onOpen` that isn't made anew each time.
 */
export const DebateCard = memo(({ debate, onOpen }: Props) => (
  // biome-ignore lint/a11y: the title is the button; the rest of the card is a larger target for it.
  <article
    className={`qm-row ${styles.card}`}
    data-testid="debate-card"
    onClick={() => onOpen(debate)}
  >
    <h3>
      <button type="button">{debate.title}</button>
    </h3>
    {debate.subtitle && <p className={styles.subtitle}>{debate.subtitle}</p>}
    <p className={styles.participants}>{participantList(debate.participants).join(' vs. ')}</p>
    <p>{debate.date}</p>
    <p>{debate.location || 'Place not stated in source'}</p>
    <DebatePropositionBlock debate={debate} />
    <DebateSourceNote debate={debate} />
    {stringList(debate.topics).length > 0 && (
      <div className={styles.topics} data-testid="debate-card-topics">
        <DebateTopicChips topics={debate.topics} max={TOPICS_ON_CARD} />
      </div>
    )}
    {debate.featured && <Chip size="small" color="primary" label="Featured" />}
  </article>
));

/*
 * Parts of a debate's card that cope with incomplete catalogue data. The proposition's block is
 * drawn in any case and marks a text that isn't stated, while the source note vanishes when it is
 * empty, and so do the topics unless the caller gives a text for that case. Only the proposition
 * has state, for its toggle.
 */
import type { Debate } from '@contract/debates';
import { debatePropositionText, NOT_STATED, stringList } from '@core/debates/catalogText';
import { Button, Chip } from '@mui/material';
import { useState } from 'react';
import styles from './cardBlocks.module.css';

/**
 * In characters: a text of 150 has no toggle and isn't cut, one of 151 has it and starts out cut.
 */
const LONGEST_WHOLE = 150;

/** What was debated, in three lines until the user asks for more. */
export function DebatePropositionBlock({ debate }: { debate: Debate }) {
  const [isExpanded, setExpanded] = useState(false);
  const text = debatePropositionText(debate);
  const isLong = text.length > LONGEST_WHOLE;
  return (
    <div className={styles.proposition} data-testid="debate-card-proposition">
      <small>Proposition</small>
      <p
        data-testid="debate-card-proposition-text"
        data-missing={text === NOT_STATED || undefined}
        data-cut={(isLong && !isExpanded) || undefined}
      >
        {text}
      </p>
      {isLong && (
        <Button
          size="small"
          sx={{ ml: '-5px' }}
          aria-expanded={isExpanded}
          data-testid="debate-card-proposition-toggle"
          onClick={(event) => {
            // The card around it opens the debate.
            event.stopPropagation();
            setExpanded(!isExpanded);
          }}
        >
          {isExpanded ? 'Show less' : 'Show more'}
        </Button>
      )}
    </div>
  );
}

interface TopicProps {
  topics: Debate['topics'];
  max?: number;
  emptyText?: string;
}

/**
 * `max` does two things: it limits the chips and makes them small. Five topics with a `max` of 3
 * give three small chips; without it `slice(0, undefined)` keeps all five, in medium size.
 */
export function DebateTopicChips({ topics, max, emptyText }: TopicProps) {
  const all = stringList(topics);
  if (!all.length && !emptyText) return null;
  if (!all.length) {
    return (
      <p className={styles.muted} data-testid="debate-topics-empty">
        {emptyText}
      </p>
    );
  }
  return all
    .slice(0, max)
    .map((topic) => <Chip key={topic} size={max ? 'small' : 'medium'} label={topic} />);
}

export function DebateSourceNote({ debate }: { debate: Debate }) {
  // A note that isn't a string counts as none, and one of blanks only is trimmed to nothing, so
  // neither leaves a bare "Source note:" behind.
  const note = typeof debate.sourceNote === 'string' ? debate.sourceNote.trim() : '';
  if (!note) return null;
  return (
    <p className={styles.sourceNote} data-testid="debate-source-note">
      <b>Source note:</b> {note}
    </p>
  );
}

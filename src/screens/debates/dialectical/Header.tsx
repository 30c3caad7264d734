/*
 * Draws the head of the screen: corpus and back buttons, the verse in the title, two step buttons,
 * and a field to jump to a verse. The screen owns the verse and its history, and passes them down
 * with the handlers. What is kept here is which verses the jump field offers, and that choice does
 * not affect the verse shown or the steps.
 */
import { marks } from '@contract/marks';
import BackIcon from '@mui/icons-material/ArrowBack';
import PreviousIcon from '@mui/icons-material/ChevronLeft';
import NextIcon from '@mui/icons-material/ChevronRight';
import CorpusIcon from '@mui/icons-material/MenuBook';
import { Button, IconButton, ToggleButton, ToggleButtonGroup } from '@mui/material';
import { type ReactElement, useState } from 'react';
import { onDemand } from '@/kit/onDemand';
import { ScreenHead } from '@/kit/ScreenHead';
import styles from './DialecticalView.module.css';
import type { DialecticalVerse } from './verse';

interface Props {
  verse?: DialecticalVerse;
  /**
   * Left out when there is no such view to step to, which disables its button; the same holds for
   * next.
   */
  previous?(): void;
  next?(): void;
  jump(ref: string): void;
  onBack(): void;
  onOpenCorpus(): void;
}

/**
 * Split off by a dynamic import, so the field and its windowed list are not part of the header's
 * own code.
 */
const JumpField = onDemand(() => import('./JumpField'));

export function Header({ verse, previous, next, jump, onBack, onOpenCorpus }: Props) {
  // Pressing the chosen toggle again reports null, which the change handler ignores; so one of the
  // two stays chosen and the jump field has a list to offer.
  const [offered, setOffered] = useState<'reviewed' | 'all'>('all');
  return (
    <ScreenHead
      back={
        <>
          <Button
            size="small"
            aria-label="Corpus"
            startIcon={<CorpusIcon />}
            onClick={onOpenCorpus}
          >
            <span className={styles.word}>Corpus</span>
          </Button>
          <Button size="small" aria-label="Back" startIcon={<BackIcon />} onClick={onBack}>
            <span className={styles.word}>Back</span>
          </Button>
        </>
      }
      title={
        <span {...{ [marks.noAutolink]: '' }}>
          Dialectical view{' '}
          {verse && <span data-testid="dialectical-header-ref">· {verse.ref}</span>}
        </span>
      }
    >
      <Step title="Previous view" icon={<PreviousIcon />} onClick={previous} />
      <Step title="Next view" icon={<NextIcon />} onClick={next} />
      <ToggleButtonGroup
        size="small"
        exclusive
        value={offered}
        onChange={(_event, chosen) => chosen && setOffered(chosen)}
        aria-label="Verses to jump to"
      >
        <ToggleButton value="reviewed">Reviewed</ToggleButton>
        <ToggleButton value="all">All</ToggleButton>
      </ToggleButtonGroup>
      <div className={styles.jump}>
        <JumpField offered={offered} value={verse?.ref} onJump={jump} />
      </div>
    </ScreenHead>
  );
}

/**
 * The missing handler is itself the sign for disabled, so no separate flag can disagree with it.
 */
function Step(props: { title: string; icon: ReactElement; onClick?(): void }) {
  const { title, icon, onClick } = props;
  return (
    <IconButton size="small" title={title} disabled={!onClick} onClick={onClick}>
      {icon}
    </IconButton>
  );
}

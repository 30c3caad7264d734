/*
 * Shows the card of a pinned word as a whole tab. The navigation data is checked first, and the
 * result is either the props of the view or null, on which WordStudyScreen shows the word study
 * instead.
 */
import '@/scripture/originalFonts.css';

import type { InterlinearWord } from '@contract/interlinear';
import { marks } from '@contract/marks';
import type { ReceivedNavData } from '@contract/navigation';
import CloseIcon from '@mui/icons-material/Close';
import IconButton from '@mui/material/IconButton';
import * as v from 'valibot';
import { GreekWordCard } from '@/shared/words/greek/GreekWordCard';
import styles from './PinnedWordView.module.css';

/**
 * A missing text becomes an empty string, but a value of another type still fails the check.
 */
const text = v.optional(v.string(), '');

/**
 * Only t must be there and not be empty: { t: 'λόγος' } passes, with l, s, m and g filled in as
 * empty strings. Keys that are not listed are dropped.
 */
const pinnedWord = v.object({
  t: v.pipe(v.string(), v.nonEmpty()),
  l: text,
  s: text,
  m: text,
  g: text,
  sense: v.optional(v.string()),
  hasSenses: v.optional(v.literal(true)),
});

interface PinnedWord {
  word: InterlinearWord;
  /** Where it was read. */
  place: string | null;
}

export function readPinnedWord({ word, currentRef }: ReceivedNavData<'WORD STUDY'>) {
  const { success, output } = v.safeParse(pinnedWord, word);
  if (!success) return null;
  // A place that is not a string does not cost the word its card; the heading just goes without
  // it.
  return { word: output, place: typeof currentRef === 'string' ? currentRef : null };
}

/** The card of a word of a verse, kept open as a tab. */
export function PinnedWordView({ word, place, onClose }: PinnedWord & { onClose(): void }) {
  return (
    <div className={styles.view}>
      <header {...{ [marks.moduleHeader]: '' }}>
        <h2>PINNED WORD{place && ` — ${place}`}</h2>
        <IconButton size="small" title="Close this pinned word" onClick={onClose}>
          <CloseIcon fontSize="small" />
        </IconButton>
      </header>
      <div className={styles.card}>
        <GreekWordCard word={word} />
      </div>
    </div>
  );
}

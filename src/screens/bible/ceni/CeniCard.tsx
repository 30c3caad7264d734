/*
 * Shows what the analysis of a verse found, folded to its letters or opened to the phrases. One
 * component takes the verse, reads from the reader whether its card is open and passes plain props
 * to the other, which draws them and reports a click back. The reader holds one verse number, so
 * opening a second card folds the first.
 */
import CloseIcon from '@mui/icons-material/ExpandLess';
import OpenIcon from '@mui/icons-material/ExpandMore';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import type { VerseText } from '@/scripture/bibleService';
import { useReader } from '../reader';
import type { CeniAnalysis } from './analyzeCeni';
import { CENI_CATEGORIES } from './categories';
import styles from './ceni.module.css';
import { isOfGod } from './isOfGod';
import { useCeniAnalysis } from './useCeniAnalysis';

export function VerseCeniCard({ verse }: { verse: VerseText }) {
  const { ceni } = useReader();
  const isOpen = ceni.verse === verse.num;
  return (
    <CeniCard
      analysis={useCeniAnalysis(verse)}
      expanded={isOpen}
      onToggle={() => ceni.setVerse(isOpen ? undefined : verse.num)}
    />
  );
}

interface Props {
  analysis: CeniAnalysis;
  expanded: boolean;
  onToggle(): void;
}

/** The findings of one verse: a line of badges that opens into the phrases found. */
export function CeniCard({ analysis, expanded, onToggle }: Props) {
  const { reference } = analysis;
  // The speaker is looked up just for an open card; a folded one passes false. The memo hands on
  // the same promise from render to render, where a new one each time would start the lookup
  // again. Until it settles to true, the note under the commands stays away.
  const isDivine = useSettled(useMemo(() => expanded && isOfGod(reference), [expanded, reference]));
  const found = CENI_CATEGORIES.filter(({ key }) => analysis[key].length > 0);
  // The hooks stand above this return, as React needs them called in the same order in every
  // render.
  if (found.length === 0) return null;
  const Arrow = expanded ? CloseIcon : OpenIcon;

  return (
    <div className={styles.card}>
      <button
        type="button"
        className={styles.line}
        aria-expanded={expanded}
        aria-label={`CENI, ${reference}`}
        onClick={onToggle}
      >
        {found.map(({ key, letter, name }) => (
          <span key={key} className={styles.badge} data-category={key} title={name}>
            {letter}
          </span>
        ))}
        CENI
        <Arrow fontSize="small" />
      </button>
      {expanded && (
        <div className={styles.findings}>
          <p>Found by single words. Who speaks here, and to whom, only the text tells.</p>
          {found.map(({ key, letter, heading, note }) => (
            <section key={key} data-category={key}>
              <h4>
                <span className={styles.badge} data-category={key}>
                  {letter}
                </span>
                {heading}
              </h4>
              <p>{analysis[key].map(({ phrase }) => `“${phrase}”`).join('   ·   ')}</p>
              {(key !== 'commands' || isDivine) && <small>{note}</small>}
            </section>
          ))}
        </div>
      )}
    </div>
  );
}

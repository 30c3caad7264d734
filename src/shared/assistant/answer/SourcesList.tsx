/*
 * Folds the sources of an answer behind a toggle that shows how many there are, and draws a card
 * for each while it is open. Being open is the component's own state, so a newly mounted list
 * starts closed. A click on a card hands its source to `openSource`, which picks the screen.
 */
import { marks } from '@contract/marks';
import { useState } from 'react';
import type { QmBotSource } from '../messages';
import { openSource } from './openSource';
import styles from './SourcesList.module.css';

export function SourcesList({ sources }: { sources: readonly QmBotSource[] }) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <div className={styles.sources}>
      <button
        type="button"
        className={styles.toggle}
        aria-expanded={isOpen}
        {...{ [marks.tap]: '1' }}
        onClick={() => setIsOpen(!isOpen)}
      >
        {isOpen ? '▾' : '▸'} {sources.length} SOURCES
      </button>
      {isOpen &&
        sources.map((source) => (
          <button
            key={source.n}
            type="button"
            className={styles.card}
            {...{ [marks.tap]: '1' }}
            onClick={() => openSource(source)}
          >
            <b>
              [{source.n}] {source.title || source.ref}
            </b>
            <small>{placeOf(source)}</small>
            <span>{source.text}</span>
          </button>
        ))}
    </div>
  );
}

function placeOf({ author, year, sectionTitle, sectionIdx }: QmBotSource): string {
  // A stored "unknown", in any case and with spaces around it, counts as no author and falls out
  // in the filter below.
  const known = /^\s*unknown\s*$/i.test(author ?? '') ? '' : author;
  // `sectionIdx` counts from zero, so 4 reads "Section 5"; the test is for undefined because 0 is
  // the first section.
  const section = sectionTitle || (sectionIdx === undefined ? '' : `Section ${sectionIdx + 1}`);
  return [known, year, section].filter(Boolean).join(' · ');
}

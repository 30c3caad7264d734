import { marks } from '@contract/marks';
import { useRef } from 'react';
import { flushSync } from 'react-dom';
import { useReader } from '../reader';
import { FoundVersesPanel } from './FoundVersesPanel';
import { LibraryPassages } from './LibraryPassages';
import { PassagesPanel } from './PassagesPanel';
import styles from './SearchResults.module.css';

/**
 * Stands in place of the chapter while a search is open. When the user has gone to one of its verses,
 * it stays behind the way back to it, as it was left.
 */
export default function SearchResults() {
  const { panel, left, back } = useReader().search;
  const chosen = useRef<HTMLElement>(null);
  const shown = panel ?? left;
  if (!shown) return null;

  function goBack(): void {
    flushSync(back);
    chosen.current?.focus({ preventScroll: true });
  }

  return (
    <>
      {left && <WayBack goBack={goBack} />}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it only notes what was chosen. */}
      <div
        hidden={!panel}
        onFocus={({ target }) => {
          chosen.current = target;
        }}
        {...{ [marks.matches]: '' }}
      >
        {shown.kind === 'passages' ? (
          <PassagesPanel panel={shown} />
        ) : (
          <>
            <FoundVersesPanel panel={shown} />
            <LibraryPassages query={shown.query} />
          </>
        )}
      </div>
    </>
  );
}

function WayBack({ goBack }: { goBack(): void }) {
  const { search, layers, verseNotes } = useReader();
  const hasNotes = layers.margins || (layers.notes && verseNotes.citations.length > 0);
  return (
    <nav className={styles.wayBack} data-heads="" data-beside-notes={hasNotes || undefined}>
      <button type="button" title="Back to results" aria-label="← Back to results" onClick={goBack}>
        ←<span> Back to results</span>
      </button>
      <button
        type="button"
        title="Close the results"
        aria-label="Close the results"
        onClick={search.close}
      >
        ×
      </button>
    </nav>
  );
}

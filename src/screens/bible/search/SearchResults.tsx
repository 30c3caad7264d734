import { marks } from '@contract/marks';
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
  const { panel, left } = useReader().search;
  const shown = panel ?? left;
  if (!shown) return null;

  return (
    <>
      {left && <WayBack />}
      <div hidden={!panel} {...{ [marks.matches]: '' }}>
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

function WayBack() {
  const { search, layers, verseNotes } = useReader();
  const hasNotes = layers.margins || (layers.notes && verseNotes.citations.length > 0);
  return (
    <nav
      className={styles.wayBack}
      data-heads=""
      data-way-back=""
      data-beside-notes={hasNotes || undefined}
      {...{ [marks.passageSteps]: '' }}
    >
      <button
        type="button"
        title="Back to results"
        aria-label="← Back to results"
        onClick={search.back}
      >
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

/*
 * Shows the cross-references of the studied verse as chips, in one panel or two. The references
 * come in as a prop, and the study context gives the verse they belong to and the actions behind a
 * click. The second list is only a filtered copy of the first, so a Pauline passage appears in
 * both.
 */
import { findBook } from '@core/bible/books';
import { plural } from '@core/text/plural';
import { type CrossRef, crossRefPlace } from '@/scripture/crossRefs';
import { refHeading } from '@/scripture/verseRef';
import { useStudy } from '../studyContext';
import chips from '../VerseStudy.module.css';
import { Panel } from './Panel';
import styles from './Panels.module.css';

/**
 * Book ids count through the canon from 1, and both ends belong to the range, so Hebrews at 58
 * stays out.
 */
const [ROMANS, PHILEMON] = [45, 57];

function isPauls(book: string): boolean {
  // An unknown book gets id 0, which lies below the range and so is not Paul's.
  const { id = 0 } = findBook(book) ?? {};
  return id >= ROMANS && id <= PHILEMON;
}

/** For a verse of Paul's, his other letters are also shown by themselves. */
export function CrossRefPanels({ refs }: { refs: readonly CrossRef[] }) {
  const { verse, reference } = useStudy();
  const parallels = isPauls(verse.book) ? refs.filter(([book]) => isPauls(book)) : [];
  return (
    <>
      {parallels.length > 0 && (
        <Panel title={`Pauline parallels — ${plural(parallels.length, 'passage')}`}>
          <Refs refs={parallels} />
        </Panel>
      )}
      {refs.length > 0 && (
        <Panel title={`Cross-references for ${refHeading(reference)}`}>
          <Refs refs={refs} />
        </Panel>
      )}
    </>
  );
}

/** A click shows the passage, a second one opens it in the Bible. */
function Refs({ refs }: { refs: readonly CrossRef[] }) {
  const { actions } = useStudy();
  return (
    <div className={styles.chips}>
      {refs.map((ref) => {
        // The heading of the target is both the label and the key, so it has to differ from chip
        // to chip.
        const target = crossRefPlace(ref);
        const label = refHeading(target);
        return (
          <button
            key={label}
            type="button"
            className={chips.chip}
            onClick={(event) => actions.previewVerse(target, event)}
            onDoubleClick={() => actions.openPreviewed(target)}
          >
            {label}
          </button>
        );
      })}
    </div>
  );
}

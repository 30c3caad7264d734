/*
 * Warns that a count may mix several words of one spelling. It looks the lemma up in the
 * Liddell-Scott-Jones index, once the content status reports nothing against the indexes, and
 * stays silent unless at least two entries match.
 */
import { plainLemma } from '@core/books/lexiconText';
import { useContentStatus } from '@/kit/ContentGate';
import {
  LEXICON_INDEXES,
  lexiconBookEntries,
  loadLexiconBookIndex,
} from '@/shared/lexicon/lexiconBooks';
import styles from './sections.module.css';
import { useLoaded } from './useStudyFile';

/** Corpora count by the spelling of a lemma, and κόρος is a measure, a son and surfeit. */
export function HomographNote({ lemma }: { lemma: string }) {
  const hasIndexes = !useContentStatus()(LEXICON_INDEXES);
  const entries = useLoaded(hasIndexes ? lemma : null, async () =>
    lexiconBookEntries(await loadLexiconBookIndex('lsj', lemma), 'lsj', { lemma }),
  );
  // Headwords may carry hyphens that the lemma lacks, so these go first. Both sides then pass
  // through plainLemma to be compared in the same spelling.
  const alike = entries?.filter(
    (entry) => plainLemma(entry.lemma.replaceAll('-', '')) === plainLemma(lemma),
  );
  // Covers loading and failure as well as a single match, which is no homograph.
  if (!alike || alike.length < 2) return null;
  return (
    <p data-testid="ws-homographs" className={styles.muted}>
      Liddell-Scott-Jones has {alike.length} words written {lemma}. Their uses are counted together
      here, and may all be those of another than the New Testament’s.
    </p>
  );
}

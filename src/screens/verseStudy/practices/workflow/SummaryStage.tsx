/*
 * Gives the summary of a verse in plain words, then in full, then the verses that support it, each
 * of which opens when clicked. Without a curated topic it falls back to the bare verse text, if
 * there is one.
 */
import { Quotation } from '@/kit/Quotation';
import { openBibleRefText } from '@/scripture/navigation';
import type { StudiedVerse } from './loadVerse';
import styles from './Stages.module.css';

export function SummaryStage({ verse }: { verse: StudiedVerse }) {
  const { verseRef, verseText, topic } = verse;
  // From here on the topic is known to exist, though its summary may still be missing.
  if (!topic)
    return (
      <div className={styles.body}>
        <p className={styles.none}>No curated summary yet for {verseRef}.</p>
        {verseText && (
          <section className={styles.striped}>
            <h3>Verse text</h3>
            <p>
              <Quotation words={verseText} />
            </p>
          </section>
        )}
      </div>
    );
  // The default object lets a topic without a summary reach the fallback texts. They are chosen
  // with ||, so an empty string counts as missing too: plain first, then thirdGrade, then the
  // fixed sentence.
  const { plain, thirdGrade, fullSummary, supportingVerses = [] } = topic.summary ?? {};
  return (
    <div className={styles.body}>
      <section className={styles.striped}>
        <h3>Plain language</h3>
        <p>{plain || thirdGrade || 'Summary not yet written.'}</p>
      </section>
      <h3>Full Summary</h3>
      <p>{fullSummary || 'Detailed summary not yet written.'}</p>
      {supportingVerses.length > 0 && <h3>Supporting Verses</h3>}
      {supportingVerses.map(({ ref, note }) => (
        <button
          key={ref}
          type="button"
          className={styles.card}
          onClick={() => openBibleRefText(ref)}
        >
          <b>{ref}</b>
          <span>{note}</span>
        </button>
      ))}
    </div>
  );
}

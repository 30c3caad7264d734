/*
 * Small components that fill slots of a verse row: headings above it, notes and inserted passages
 * below it, and the study button among its badges. Each takes what it needs from the verse alone.
 */
import type { VerseText } from '@/scripture/bibleService';
import { InsertedPassages, SectionHeadings, TranslatorNotes } from '@/scripture/MarkedText';
import styles from './VerseRow.module.css';

export function Headings({ verse }: { verse: VerseText }) {
  return <SectionHeadings headings={verse.headingsBefore} />;
}

export function NotesAndInserts({ verse }: { verse: VerseText }) {
  return (
    <>
      <TranslatorNotes notes={verse.notes} />
      <InsertedPassages inserts={verse.insertsAfter} />
    </>
  );
}

/** `VerseEvents` takes its clicks: a chapter has a bolt for every verse. */
export function StudyBolt({ verse }: { verse: VerseText }) {
  // The button has no text of its own, so this is its name for screen readers.
  const label = `Study verse ${verse.num}`;
  return (
    <button type="button" className={styles.bolt} title={label} aria-label={label} data-study="" />
  );
}

/*
 * Shows one gloss entry, without the lemma or the other gloss where that part is empty, and
 * nothing without an entry.
 */
import styles from './Manuscripts.module.css';

/** Of a gloss written "gloss|lemma|other gloss". */
export function GlossCard({ entry }: { entry?: string }) {
  if (!entry) return null;
  const [gloss, lemma, other] = entry.split('|');
  return (
    <span className={styles.gloss}>
      <b>{gloss}</b>
      {lemma && <span lang="grc"> {lemma}</span>}
      {other && <small>or: {other}</small>}
    </span>
  );
}

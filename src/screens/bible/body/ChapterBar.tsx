/*
 * Shows the place in the book, such as "Psalms 23 of 150", between two buttons that turn the page
 * through the reader's actions.
 */
import BackIcon from '@mui/icons-material/ChevronLeft';
import ForwardIcon from '@mui/icons-material/ChevronRight';
import { chapterCount } from '../model/reference';
import { useReader } from '../reader';
import styles from './ChapterBar.module.css';

export function ChapterBar() {
  // Neither button is disabled at the ends of a book. Both hand a step of -1 or 1 to stepChapter,
  // which has to deal with the edges.
  const { reference, actions } = useReader();
  return (
    <footer className={styles.footer}>
      <nav className={styles.bar} aria-label="Chapters">
        <button type="button" onClick={() => actions.stepChapter(-1)}>
          <BackIcon fontSize="small" /> Previous
        </button>
        <span>{`${reference.book} ${reference.chapter} of ${chapterCount(reference.book)}`}</span>
        <button type="button" onClick={() => actions.stepChapter(1)}>
          Next <ForwardIcon fontSize="small" />
        </button>
      </nav>
      <p className={styles.caption}>
        Quillmeridian {import.meta.env.VITE_VERSION} | Versions side by side | CENI analysis | Greek
        word links | Historic debates
      </p>
    </footer>
  );
}

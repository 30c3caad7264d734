import BackIcon from '@mui/icons-material/ChevronLeft';
import ForwardIcon from '@mui/icons-material/ChevronRight';
import { useSettled } from '@/kit/useSettled';
import { chapterCount } from '../model/place';
import { useReader } from '../reader';
import styles from './ChapterBar.module.css';

const appVersion = globalThis.quillmeridianHost?.invoke('app-version').catch(() => '');

export function ChapterBar() {
  const { place, actions } = useReader();
  const version = useSettled(appVersion);
  return (
    <footer className={styles.footer}>
      <nav className={styles.bar} aria-label="Chapters">
        <button type="button" onClick={() => actions.stepChapter(-1)}>
          <BackIcon fontSize="small" /> Previous
        </button>
        <span>{`${place.book} ${place.chapter} of ${chapterCount(place.book)}`}</span>
        <button type="button" onClick={() => actions.stepChapter(1)}>
          Next <ForwardIcon fontSize="small" />
        </button>
      </nav>
      <p className={styles.caption}>
        Quillmeridian {version} | Versions side by side | Highlights | Word marks | Cross-references
      </p>
    </footer>
  );
}

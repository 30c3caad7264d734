import BackIcon from '@mui/icons-material/ChevronLeft';
import ForwardIcon from '@mui/icons-material/ChevronRight';
import { useSettled } from '@/kit/useSettled';
import { failedTo } from '@/utils/errorReports';
import { chapterCount } from '../model/reference';
import { useReader } from '../reader';
import styles from './ChapterBar.module.css';

const appVersion = globalThis.quillmeridianHost
  ?.invoke('app-version')
  .catch(failedTo("ask for the application's version", ''));

export function ChapterBar() {
  const { reference, actions } = useReader();
  const version = useSettled(appVersion);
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
        Quillmeridian {version} | Versions side by side | CENI analysis | Greek word links |
        Historic debates
      </p>
    </footer>
  );
}

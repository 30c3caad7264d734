import { askToConfirm } from '@/kit/askToConfirm';
import { DeleteButton } from '@/kit/DeleteButton';
import { discardWork, lostWithWork } from '@/shared/documents/writtenOver';
import { useSelected } from '@/utils/observable';
import { CLASS_TYPES, WEEKLY_COURSE } from '../studio/classTypes';
import {
  clearPage,
  hasUnsaved,
  idOf,
  ORIGINS,
  type Studio,
  type StudioMode,
  startClassType,
} from '../studio/studioState';
import styles from './SavedCurricula.module.css';

/** The classes that were written and not saved: one of each type at the most. */
export function UnsavedPanel({ studio }: { studio: Studio }) {
  const { standardLesson, socraticLesson, curriculumName } = useSelected(studio, (it) => it);
  const unsaved = [
    { page: 'standardBibleClass', type: CLASS_TYPES.standardBibleClass, ...standardLesson },
    { page: 'socraticBibleClass', type: CLASS_TYPES.socraticBibleClass, ...socraticLesson },
    { page: 'builder', type: WEEKLY_COURSE, title: curriculumName },
  ] as const;
  const shown = unsaved
    .filter(({ page }) => hasUnsaved(studio, page))
    .map((it) => ({ ...it, title: it.title.trim() || 'Untitled' }));
  if (shown.length === 0) return null;

  async function discard(page: StudioMode, title: string): Promise<void> {
    const id = idOf(ORIGINS[page] ?? 'courseOrigin', studio.get()) ?? '';
    const question = `${lostWithWork(id, title)}Discard it?`;
    if (!(await askToConfirm('Curriculum Studio', question))) return;
    discardWork(id);
    clearPage(studio, page);
  }

  return (
    <section className={styles.panel} aria-label="Not saved yet">
      <h2>Not saved yet</h2>
      <p>Save or discard a class to begin another of its kind.</p>
      {shown.map(({ page, type, title }) => (
        <div key={page} className={`qm-row ${styles.unsaved}`}>
          <button type="button" onClick={() => startClassType(studio, type.id)}>
            <i style={{ background: type.color }} />
            <span>
              <b>{title}</b>
              <small>{type.name}</small>
            </span>
          </button>
          <DeleteButton aria-label={`Discard ${title}`} onClick={() => discard(page, title)} />
        </div>
      ))}
    </section>
  );
}

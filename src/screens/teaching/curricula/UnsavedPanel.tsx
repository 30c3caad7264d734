import { Button } from '@mui/material';
import { useSelected } from '@/utils/observable';
import { CLASS_TYPES, WEEKLY_COURSE } from '../studio/classTypes';
import { hasUnsaved, type Studio, startAnew, startClassType } from '../studio/studioState';
import styles from './SavedCurricula.module.css';

/** The classes that no saved one holds: each type has one. */
export function UnsavedPanel({ studio }: { studio: Studio }) {
  const { standardLesson, socraticLesson, curriculumName } = useSelected(studio, (it) => it);
  const unsaved = [
    { page: 'standardBibleClass', type: CLASS_TYPES.standardBibleClass, ...standardLesson },
    { page: 'socraticBibleClass', type: CLASS_TYPES.socraticBibleClass, ...socraticLesson },
    { page: 'builder', type: WEEKLY_COURSE, title: curriculumName },
  ] as const;
  const shown = unsaved.filter(({ page }) => hasUnsaved(studio, page));
  if (shown.length === 0) return null;
  return (
    <section className={styles.panel} aria-label="Not saved yet">
      <h2>Not saved yet</h2>
      {shown.map(({ page, type, title }) => (
        <div key={page} className={styles.unsaved}>
          <button type="button" onClick={() => startClassType(studio, type.id)}>
            <i style={{ background: type.color }} />
            <span>
              <b>{title.trim() || 'Untitled'}</b>
              <small>{type.name}</small>
            </span>
          </button>
          <Button size="small" onClick={() => startAnew(studio, type.id)}>
            Begin a new one
          </Button>
        </div>
      ))}
    </section>
  );
}

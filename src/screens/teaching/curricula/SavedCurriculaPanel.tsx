/*
 * Shows a short list of saved curricula with ways to the full page. Rows come from the front of
 * the list as the caller ordered it; nothing is sorted here. A click on a row loads that class
 * into the studio, and both "view" buttons switch the studio to the savedCurricula mode.
 */
import { Button } from '@mui/material';
import type { Studio } from '../studio/studioState';
import { classTypeOf, localDate } from './curriculumLabels';
import { loadCurriculum } from './openCurriculum';
import styles from './SavedCurricula.module.css';
import type { Curriculum } from './savedCurricula';

/**
 * With 7 classes, 5 rows are drawn and the last button reads "View 2 more..."; with exactly 5 that
 * button is absent.
 */
const SHOWN = 5;

/** The latest saved classes, below the choice of a new one. */
export function SavedCurriculaPanel({
  studio,
  curricula,
}: {
  studio: Studio;
  curricula: Curriculum[];
}) {
  const showAll = () => studio.set({ mode: 'savedCurricula' });
  const count = curricula.length;

  return (
    <section className={styles.panel} data-testid="saved-curricula">
      <header>
        <h2>Saved Bible Class{count > 0 && ` (${count})`}</h2>
        {count > 0 && (
          <Button size="small" onClick={showAll}>
            View All →
          </Button>
        )}
      </header>
      {count === 0 && (
        <p>
          No saved curricula yet.
          <br />
          Create a Bible class and click "Save Draft" to save it here.
        </p>
      )}
      {curricula.slice(0, SHOWN).map((item) => {
        // The type gives the row its colour mark and its small label.
        const type = classTypeOf(item);
        return (
          <button key={item.id} type="button" onClick={() => loadCurriculum(studio, item)}>
            <i style={{ background: type.color }} />
            <span>
              <b>{item.title}</b>
              <small>{type.name}</small>
            </span>
            <time>{localDate(item.updatedAt)}</time>
          </button>
        );
      })}
      {count > SHOWN && (
        <Button size="small" onClick={showAll}>
          View {count - SHOWN} more...
        </Button>
      )}
    </section>
  );
}

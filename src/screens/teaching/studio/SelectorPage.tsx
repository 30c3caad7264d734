/*
 * Draws the start page of the studio: two cards for single lessons, two for longer courses, then
 * the panels with unsaved and saved work. A click on a card passes its class type to
 * `startClassType`, which works on the shared studio. The page keeps no state of its own.
 */
import { marks } from '@contract/marks';
import { SavedCurriculaPanel } from '../curricula/SavedCurriculaPanel';
import type { Curriculum } from '../curricula/savedCurricula';
import { UnsavedPanel } from '../curricula/UnsavedPanel';
import { CLASS_TYPES, WEEKLY_COURSE } from './classTypes';
import styles from './SelectorPage.module.css';
import { type Studio, startClassType } from './studioState';

/**
 * `as const` keeps the literal names, so they can index `CLASS_TYPES` with full typing. Their
 * order here is the order of the buttons.
 */
const LESSONS = ['standardBibleClass', 'socraticBibleClass'] as const;

/** Where the teacher chooses what kind of class to build. */
export function SelectorPage({ studio, curricula }: { studio: Studio; curricula: Curriculum[] }) {
  // These belong to the 52-week card further down. The loop over the lessons declares its own
  // `icon` and `color`, which hide these inside it.
  const { id, icon, color } = CLASS_TYPES.bibleCharacters;
  return (
    <div className={styles.page}>
      <h1>Build A Bible Class</h1>
      <div className={styles.types} {...{ [marks.matches]: '' }}>
        {LESSONS.map((type) => {
          // Texts and color come from the shared table, so a lesson type is relabelled there and
          // not here. The two course cards below take only id, icon and color from it and spell
          // out their texts.
          const { name, subtitle, icon, color } = CLASS_TYPES[type];
          return (
            <button
              key={type}
              type="button"
              style={{ borderColor: color }}
              onClick={() => startClassType(studio, type)}
            >
              <i style={{ background: `linear-gradient(135deg, ${color}, #CC5500)` }}>{icon}</i>
              <b>{name}</b>
              <span>{subtitle}</span>
            </button>
          );
        })}
      </div>
      <hr />
      <div className={styles.types} {...{ [marks.matches]: '' }}>
        <button
          type="button"
          style={{ borderColor: color }}
          onClick={() => startClassType(studio, id)}
        >
          <i style={{ background: color }}>{icon}</i>
          <b>52 Week Class</b>
          <span>All Ages (Preschool to Adult)</span>
          <span>Bible Characters</span>
        </button>
        <button
          type="button"
          style={{ borderColor: WEEKLY_COURSE.color }}
          onClick={() => startClassType(studio, WEEKLY_COURSE.id)}
        >
          <i style={{ background: WEEKLY_COURSE.color }}>{WEEKLY_COURSE.icon}</i>
          <b>Weekly course</b>
          <span>One topic or Bible book,</span>
          <span>lesson by lesson</span>
        </button>
      </div>
      <UnsavedPanel studio={studio} />
      <SavedCurriculaPanel studio={studio} curricula={curricula} />
    </div>
  );
}

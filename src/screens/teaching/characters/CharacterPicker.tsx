/*
 * Shows the course a quarter at a time as cards and hands the chosen study to the parent. Quarter
 * and age group live in one stored value: a click writes it, useStored reads it back, and the
 * cards and pressed states follow from it. The age group changes the verse reference on a card,
 * but the parent receives the study as it stands in the course, together with the whole level
 * object.
 */
import { Button, Chip } from '@mui/material';
import { Emoji } from '@/kit/Emoji';
import { storedValue, useStored } from '@/store/storedValue';
import styles from './CharacterPicker.module.css';
import { CHARACTER_STUDIES } from './characterStudies';
import { type CharacterStudy, nameAlone } from './characterStudy';
import { DIFFICULTY_LEVELS, type DifficultyLevel, isAgeLevel } from './difficultyLevels';
import { studyForAge } from './youngest';

const WEEKS_IN_QUARTER = 13;

/** Named by the first and the last of their characters, which no change of the course makes untrue. */
const COURSE_QUARTERS = [1, 2, 3, 4].map((num) => {
  // For quarter 3 the end is 39, so the slice takes indexes 26 to 38, which are weeks 27 to 39.
  const end = num * WEEKS_IN_QUARTER;
  const studies = CHARACTER_STUDIES.slice(end - WEEKS_IN_QUARTER, end);
  const [first, last] = [studies.at(0), studies.at(-1)].map((study) =>
    nameAlone(study?.name ?? ''),
  );
  return { num, title: `${first} to ${last}`, studies };
});

/** Where the teacher was, and for which class. */
const lastChoice = storedValue('qm_character_course', {
  fallback: { quarter: 1, level: 'elementary' },
});

interface Props {
  /** From which the teacher comes back. */
  lastWeek?: number;
  onSelectCharacter(study: CharacterStudy, level: DifficultyLevel): void;
}

export function CharacterPicker({ lastWeek, onSelectCharacter }: Props) {
  const choice = useStored(lastChoice);
  // A stored number that matches no quarter falls back to the first one.
  const quarter = COURSE_QUARTERS.find(({ num }) => num === choice.quarter) ?? COURSE_QUARTERS[0];
  // The stored level is a plain string. Checking it here keeps the lookup in DIFFICULTY_LEVELS
  // from yielding undefined.
  const levelId = isAgeLevel(choice.level) ? choice.level : 'elementary';

  return (
    <div className={styles.picker}>
      <div className={styles.row}>
        <b>Age Group:</b>
        {Object.values(DIFFICULTY_LEVELS).map(({ id, name, ages }) => (
          <Chip
            key={id}
            label={`${name} (${ages})`}
            color="primary"
            variant={id === levelId ? 'filled' : 'outlined'}
            aria-pressed={id === levelId}
            onClick={() => lastChoice.set({ ...choice, level: id })}
          />
        ))}
      </div>
      <div className={styles.row}>
        {COURSE_QUARTERS.map((each) => (
          <Button
            key={each.num}
            variant={each === quarter ? 'contained' : 'outlined'}
            aria-pressed={each === quarter}
            onClick={() => lastChoice.set({ ...choice, quarter: each.num })}
          >
            Q{each.num}: {each.title}
          </Button>
        ))}
      </div>
      <ul className={styles.cards}>
        {quarter?.studies.map((study) => (
          <li key={study.week}>
            <div>
              <small>Week {study.week}</small>
              <small>{study.category}</small>
            </div>
            <h3>
              <button
                type="button"
                ref={study.week === lastWeek ? focus : undefined}
                onClick={() => onSelectCharacter(study, DIFFICULTY_LEVELS[levelId])}
              >
                {study.name}
              </button>
            </h3>
            <p>{study.title}</p>
            <p className={styles.verse}>
              <Emoji>📖</Emoji> {studyForAge(study, levelId).memoryVerse.ref}
            </p>
          </li>
        ))}
      </ul>
    </div>
  );
}

/**
 * Used as a ref, which React also calls with null when the button goes away. Being declared
 * outside the component, it stays the same function between renders; a new function on each render
 * would be called again each time and pull the focus back from a chip just clicked.
 */
function focus(button: HTMLElement | null): void {
  button?.focus();
}

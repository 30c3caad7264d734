import { Button, Chip } from '@mui/material';
import { Emoji } from '@/kit/Emoji';
import { storedValue, useStored } from '@/store/storedValue';
import styles from './CharacterPicker.module.css';
import { CHARACTER_STUDIES } from './characterStudies';
import type { CharacterStudy } from './characterStudy';
import { DIFFICULTY_LEVELS, type DifficultyLevel, isAgeLevel } from './difficultyLevels';

const COURSE_QUARTERS = [
  { num: 1, title: 'Genesis: The Beginning', weeks: [1, 13] },
  { num: 2, title: 'Judges to Kings', weeks: [14, 26] },
  { num: 3, title: 'Prophets & Exile', weeks: [27, 39] },
  { num: 4, title: 'New Testament', weeks: [40, 52] },
] as const;

/** Where the teacher was, and for which class. */
const lastChoice = storedValue('qm_character_course', {
  fallback: { quarter: 1, level: 'elementary' },
});

interface Props {
  onSelectCharacter(study: CharacterStudy, level: DifficultyLevel): void;
}

export function CharacterPicker({ onSelectCharacter }: Props) {
  const choice = useStored(lastChoice);
  const quarter = COURSE_QUARTERS.find(({ num }) => num === choice.quarter) ?? COURSE_QUARTERS[0];
  const levelId = isAgeLevel(choice.level) ? choice.level : 'elementary';
  const [first, last] = quarter.weeks;
  const studies = CHARACTER_STUDIES.filter(({ week }) => week >= first && week <= last);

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
        {studies.map((study) => (
          <li key={study.week}>
            <div>
              <small>Week {study.week}</small>
              <small>{study.category}</small>
            </div>
            <h3>
              <button
                type="button"
                onClick={() => onSelectCharacter(study, DIFFICULTY_LEVELS[levelId])}
              >
                {study.name}
              </button>
            </h3>
            <p>{study.title}</p>
            <p className={styles.verse}>
              <Emoji>📖</Emoji> {study.memoryVerse.ref}
            </p>
          </li>
        ))}
      </ul>
    </div>
  );
}

/*
 * Shows one character's lesson with a row of tabs, and draws only the chosen one. The chosen tab
 * is the one piece of state here; character and difficulty come from the parent, which also
 * handles going back. The lesson tab gets the study adapted to the age group, while the worksheets
 * get it unadapted, along with the difficulty. From the lesson the teacher can go on to a library
 * search or to the original text of the first key scripture.
 */
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { Button } from '@mui/material';
import { useState } from 'react';
import { Emoji } from '@/kit/Emoji';
import { openScreen } from '@/kit/openScreen';
import { originalReader } from '@/scripture/navigation';
import { verseExists } from '@/scripture/verseCounts';
import { CrosswordPuzzle } from '../worksheets/CrosswordPuzzle';
import { StudentHandoutView } from '../worksheets/StudentHandoutView';
import { WordSearchPuzzle } from '../worksheets/WordSearchPuzzle';
import styles from './CharacterDetail.module.css';
import { type CharacterStudy, nameAlone } from './characterStudy';
import type { DifficultyLevel } from './difficultyLevels';
import { studyForAge } from './youngest';

/**
 * The buttons follow the order of these entries. Each key must also have its own branch in
 * `CharacterDetail`, or its tab would show nothing.
 */
const TABS = {
  overview: 'Lesson Overview',
  crossword: 'Crossword Puzzle',
  wordsearch: 'Word Search',
  handout: 'Student Handout',
};

interface Props {
  character: CharacterStudy;
  difficulty: DifficultyLevel;
  onBack(): void;
}

/** One week: the lesson for the teacher, and three worksheets for the class. */
export function CharacterDetail({ character, difficulty, onBack }: Props) {
  const [tab, setTab] = useState('overview');
  const { week, name, title } = character;
  // Shared by the lesson and the handout, so both open the library in the same way.
  const searchLibrary = (search: string) => openScreen('LIBRARY', { search });

  // A tab that is left is unmounted, so whatever state a worksheet holds in its own component
  // starts anew when the tab is opened again.
  return (
    <div className={styles.detail}>
      <header className={styles.header}>
        <Button onClick={onBack}>← Back</Button>
        <div>
          <h2>
            Week {week}: {name}
          </h2>
          <p>
            {title} • {difficulty.name} ({difficulty.ages})
          </p>
        </div>
      </header>
      <div className={styles.tabs}>
        {Object.entries(TABS).map(([id, label]) => (
          <Button
            key={id}
            variant={id === tab ? 'contained' : 'outlined'}
            aria-pressed={id === tab}
            onClick={() => setTab(id)}
          >
            {label}
          </Button>
        ))}
      </div>
      {tab === 'overview' && (
        <LessonOverview
          character={studyForAge(character, difficulty.id)}
          onSearchLibrary={searchLibrary}
        />
      )}
      {tab === 'crossword' && <CrosswordPuzzle character={character} difficulty={difficulty} />}
      {tab === 'wordsearch' && <WordSearchPuzzle character={character} difficulty={difficulty} />}
      {tab === 'handout' && (
        <StudentHandoutView
          character={character}
          difficulty={difficulty}
          onSearchLibrary={searchLibrary}
        />
      )}
    </div>
  );
}

/** "Cain & Abel" are Cain and Abel there. */
const nameInBooks = (name: string) => nameAlone(name).replace('&', 'and');

interface OverviewProps {
  character: CharacterStudy;
  onSearchLibrary(text: string): void;
}

function LessonOverview({ character, onSearchLibrary }: OverviewProps) {
  const { name, title, outline, memoryVerse, keyScriptures } = character;

  // Only the first key scripture is opened. Its text is passed on in any case; book, chapter and
  // verse are added only if a reference is found in it. A reference without a verse gives `NaN` or
  // 0, which becomes undefined. With no key scriptures, the reference is an empty string.
  function openOriginal(): void {
    const [reference = ''] = keyScriptures;
    const [place] = findScriptureRefs(reference, { verseExists });
    openScreen(originalReader(place?.book ?? ''), {
      reference,
      ...(place && {
        book: place.book,
        chapter: Number(place.chapter),
        verse: Number(place.verse) || undefined,
      }),
    });
  }

  // The text of a key point is also its React key, so the points of one lesson must differ from
  // each other.
  return (
    <>
      <h3>{title}</h3>
      <p>{outline.introduction}</p>
      <section>
        <h4>Key Points:</h4>
        {outline.keyPoints.map((point) => (
          <p key={point}>• {point}</p>
        ))}
      </section>
      <blockquote className={styles.verse}>
        <b>
          <Emoji>📖</Emoji> Memory Verse: {memoryVerse.ref}
        </b>
        <p>"{memoryVerse.text}"</p>
      </blockquote>
      <div className={styles.tabs}>
        <Button variant="outlined" onClick={() => onSearchLibrary(nameInBooks(name))}>
          Search Library
        </Button>
        <Button variant="outlined" onClick={openOriginal}>
          Original Languages
        </Button>
      </div>
    </>
  );
}

/*
 * Shows a word search for one character study at one level, built with dice made from a stored
 * edition number. Regenerating raises that number instead of storing a grid. The answers are the
 * cells of the placed words, marked in the grid while they are shown.
 */
import { createDice } from '@core/dice';
import { type CSSProperties, useMemo, useState } from 'react';
import { withUndo } from '@/kit/withUndo';
import { storedValue, useStored } from '@/store/storedValue';
import type { CharacterStudy } from '../characters/characterStudy';
import type { DifficultyLevel } from '../characters/difficultyLevels';
import styles from './WordSearchPuzzle.module.css';
import { Worksheet } from './Worksheet';
import { buildWordSearch, cellsOf } from './wordSearch';

const LABELS = {
  regenerate: 'Regenerate puzzle',
  show: 'Show answers',
  hide: 'Hide answers',
  print: 'Print puzzle',
};

/** How often each puzzle was made anew. Until then it stays as it was printed, and its answers fit. */
const editions = storedValue('qm_word_search_editions', { fallback: {} });

interface Props {
  character: CharacterStudy;
  difficulty: DifficultyLevel;
}

export function WordSearchPuzzle({ character, difficulty }: Props) {
  const [showsAnswers, setShowsAnswers] = useState(false);
  // Each week and level has a count of its own: week 3 for teens is kept under "3 teen".
  const name = `${character.week} ${difficulty.id}`;
  // Without a stored count the edition is 1. Regenerating stores the current edition as the count,
  // so 1 is stored and the next render arrives at 2.
  const edition = 1 + (useStored(editions)[name] ?? 0);
  const { grid, placedWords, wordClues } = useMemo(
    () => buildWordSearch(character, difficulty, createDice(edition)),
    [character, difficulty, edition],
  );
  const columns = { '--columns': grid.length } as CSSProperties;
  // `String` turns a cell such as [2, 5] into "2,5", the form in which the grid looks it up. A
  // cell shared by crossing words is held once.
  const answers = new Set(placedWords.flatMap(cellsOf).map(String));

  // For cells outside the answers, `|| undefined` leaves `data-answer` off altogether. React would
  // write false out as "false", and a selector for the bare attribute would then match.
  return (
    <Worksheet
      title={`Word Search: ${character.name}`}
      caption={`${difficulty.name} (${difficulty.ages}) • ${wordClues.length} words`}
      labels={LABELS}
      // The old one may be printed already, and these are its answers.
      onRegenerate={() =>
        withUndo('Puzzle made anew', () => editions.update((all) => ({ ...all, [name]: edition })))
      }
      showsAnswers={showsAnswers}
      onToggleAnswers={() => setShowsAnswers(!showsAnswers)}
    >
      <table className={styles.grid} data-testid="word-search" style={columns}>
        <tbody>
          {grid.map((row, rowAt) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a row of the grid is its place.
            <tr key={rowAt}>
              {row.map((letter, colAt) => (
                <td
                  // biome-ignore lint/suspicious/noArrayIndexKey: a cell of the grid is its place.
                  key={colAt}
                  data-answer={(showsAnswers && answers.has(`${rowAt},${colAt}`)) || undefined}
                >
                  {letter}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
      <div className={styles.words}>
        <h4>Find These Words:</h4>
        <ul data-words="">
          {wordClues.map(({ word }) => (
            <li key={word}>{showsAnswers ? <s>{word}</s> : word}</li>
          ))}
        </ul>
      </div>
    </Worksheet>
  );
}

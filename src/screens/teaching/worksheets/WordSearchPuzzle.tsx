import { type CSSProperties, useState } from 'react';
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

interface Props {
  character: CharacterStudy;
  difficulty: DifficultyLevel;
}

export function WordSearchPuzzle({ character, difficulty }: Props) {
  const [showsAnswers, setShowsAnswers] = useState(false);
  const [sheet, setSheet] = useState(() => buildWordSearch(character, difficulty));
  const { grid, placedWords, wordClues } = sheet;
  const columns = { '--columns': grid.length } as CSSProperties;
  const answers = new Set(placedWords.flatMap(cellsOf).map(String));

  return (
    <Worksheet
      title={`Word Search: ${character.name}`}
      caption={`${difficulty.name} (${difficulty.ages}) • ${wordClues.length} words`}
      labels={LABELS}
      onRegenerate={() => setSheet(buildWordSearch(character, difficulty))}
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

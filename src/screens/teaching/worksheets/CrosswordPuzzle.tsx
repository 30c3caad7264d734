/*
 * Shows a crossword for one character study at one level, with its two lists of clues. Clues are
 * built from the study, laid out into a grid with across and down entries, and drawn inside the
 * shared worksheet frame. A single state decides whether answers are rendered, so the grid and
 * both lists change together.
 */
import { type CSSProperties, useMemo, useState } from 'react';
import type { CharacterStudy } from '../characters/characterStudy';
import type { DifficultyLevel } from '../characters/difficultyLevels';
import styles from './CrosswordPuzzle.module.css';
import { buildCrosswordClues } from './crosswordClues';
import { type CrosswordEntry, layoutCrossword } from './crosswordLayout';
import { Worksheet } from './Worksheet';

const LABELS = { regenerate: 'Regenerate', show: 'Show', hide: 'Hide', print: 'Print' };

interface Props {
  character: CharacterStudy;
  difficulty: DifficultyLevel;
}

export function CrosswordPuzzle({ character, difficulty }: Props) {
  const [showsAnswers, setShowsAnswers] = useState(false);
  // Memoized so that showing or hiding the answers does not lay out the crossword again.
  const { grid, across, down } = useMemo(
    () => layoutCrossword(buildCrosswordClues(character, difficulty), difficulty),
    [character, difficulty],
  );
  // Must stay below the hooks, which React needs to run in the same order at each render.
  if (grid.length === 0) return <p>Unable to generate crossword. Try regenerating.</p>;
  const entries = [...across, ...down];
  // The cast is needed because `CSSProperties` does not list custom properties. `grid.length`
  // counts rows, so this relies on a square grid.
  const columns = { '--columns': grid.length } as CSSProperties;
  // Keyed by the starting cell: an across and a down entry that both start at row 0, column 3
  // share the key "0,3", and so must have the same number.
  const numbers = new Map(entries.map(({ row, col, number }) => [`${row},${col}`, number]));

  return (
    <Worksheet
      title={`Crossword: ${character.name}`}
      caption={`${difficulty.name} (${difficulty.ages}) • ${entries.length} words`}
      labels={LABELS}
      // The same study and age always give the same crossword.
      onRegenerate={() => setShowsAnswers(false)}
      showsAnswers={showsAnswers}
      onToggleAnswers={() => setShowsAnswers(!showsAnswers)}
    >
      <table className={styles.grid} data-crossword="" data-testid="crossword" style={columns}>
        <tbody>
          {grid.map((row, rowAt) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a row of the grid is its place.
            <tr key={rowAt}>
              {row.map((letter, colAt) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: a cell of the grid is its place.
                <td key={colAt} data-black={letter ? undefined : ''}>
                  <small>{numbers.get(`${rowAt},${colAt}`)}</small>
                  {showsAnswers && letter}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
      <div className={styles.clues}>
        <ClueList title="ACROSS" entries={across} showsAnswers={showsAnswers} />
        <ClueList title="DOWN" entries={down} showsAnswers={showsAnswers} />
      </div>
    </Worksheet>
  );
}

interface ClueListProps {
  title: 'ACROSS' | 'DOWN';
  entries: CrosswordEntry[];
  showsAnswers: boolean;
}

/**
 * The answer is the React key, so it may stand only once in a list. `buildCrosswordClues` sees to
 * that by dropping repeated answers.
 */
function ClueList({ title, entries, showsAnswers }: ClueListProps) {
  return (
    <section>
      <h4>{title}</h4>
      <ul data-clues="">
        {entries.map(({ number, clue, answer }) => (
          <li key={answer}>
            <b>{number}.</b> {clue} {showsAnswers && <span data-chip="">{answer}</span>}
          </li>
        ))}
      </ul>
    </section>
  );
}

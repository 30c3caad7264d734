/*
 * Offers example questions and, beneath them, the size of the library. A chosen example goes to
 * onSearch, and the figures come counted from the caller. They are left out while there are no
 * passages, but the examples stay.
 */
import { Examples } from '../Examples';
import styles from '../LibrarySearchScreen.module.css';
import { EXAMPLE_QUESTIONS } from './exampleQuestions';
import type { Figures } from './useFigures';

interface Props {
  figures: Figures;
  onSearch(query: string): void;
}

export function Welcome({ figures, onSearch }: Props) {
  const { documents, passages = 0, categories, terms } = figures;
  const overview: [number, string][] = [
    [documents, 'Documents'],
    [passages, 'Passages'],
    [categories.length, 'Categories'],
  ];
  // Only undefined leaves the row out, as when the service does the counting; a count of 0 would
  // still be shown.
  if (terms !== undefined) overview.push([terms, 'Indexed Terms']);
  return (
    <>
      <Examples title="Try asking..." examples={EXAMPLE_QUESTIONS} onChoose={onSearch} />
      {passages > 0 && (
        <section className={styles.overview} aria-label="Library Overview">
          <h3>Library Overview</h3>
          <dl>
            {overview.map(([figure, caption]) => (
              <div key={caption}>
                <dd>{figure.toLocaleString()}</dd>
                <dt>{caption}</dt>
              </div>
            ))}
          </dl>
        </section>
      )}
    </>
  );
}

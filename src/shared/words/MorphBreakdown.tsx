/*
 * Renders the grammatical features of a word as a titled card section, one coloured block for
 * each, with the explanation and the example where they are given.
 */
import { CardSection } from './CardSection';
import styles from './MorphBreakdown.module.css';

interface Feature {
  category: string;
  name: string;
  significance?: string;
  example?: string;
}

interface Props {
  /**
   * No two may share both category and name, since the two joined are the React key.
   */
  features: readonly Feature[];
  /**
   * Undefined sets no colour, and the block takes that of its surroundings.
   */
  colorOf(category: string): string | undefined;
}

/** The features of a word's form, each with what it means; nothing for a word without any. */
export function MorphBreakdown({ features, colorOf }: Props) {
  // Returns before the section, so no heading stands over an empty card.
  if (features.length === 0) return null;
  return (
    <CardSection title="Morphological Breakdown">
      {features.map(({ category, name, significance, example }) => (
        <div key={category + name} className={styles.feature} style={{ color: colorOf(category) }}>
          <h4>
            <span>{category}</span> <b>{name}</b>
          </h4>
          {significance && <p>{significance}</p>}
          {example && <p className={styles.example}>→ {example}</p>}
        </div>
      ))}
    </CardSection>
  );
}

/*
 * Renders a heading and one button for each example, and a click hands over that example's text,
 * which is also its key and so must not occur twice.
 */
import styles from './Examples.module.css';

interface Props {
  title: string;
  examples: readonly string[];
  onChoose(example: string): void;
}

/** What can be asked here, before anything was. */
export function Examples({ title, examples, onChoose }: Props) {
  return (
    <section className={styles.examples}>
      <h2>{title}</h2>
      {examples.map((example) => (
        <button key={example} type="button" className="qm-card" onClick={() => onChoose(example)}>
          {example}
        </button>
      ))}
    </section>
  );
}

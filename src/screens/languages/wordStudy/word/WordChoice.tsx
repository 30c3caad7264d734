import type { MorphCorpusId } from '@contract/morphology';
import type { ReactNode } from 'react';
import styles from './WordView.module.css';

interface Props {
  corpus: MorphCorpusId | null;
  onCorpus(corpus: MorphCorpusId): void;
  /** The word picker. */
  children: ReactNode;
}

/** Asks for a Testament, and then for one of its words. */
export function WordChoice({ corpus, onCorpus, children }: Props) {
  const drawTestament = (id: MorphCorpusId, name: string, term: string, testid: string) => (
    <button
      type="button"
      data-testid={testid}
      aria-pressed={corpus === id}
      onClick={() => onCorpus(id)}
    >
      <b>{name}</b> <small>{term}</small>
    </button>
  );
  const language = corpus === 'hebrew-ot' ? 'Hebrew (vowel points' : 'Greek (accents';
  return (
    <ol className={styles.steps}>
      <li data-testid="step-lang">
        <h3>Which Testament?</h3>
        <div className={styles.testaments}>
          {drawTestament('greek-nt', 'New Testament', 'Greek', 'ws-lang-greek')}
          {drawTestament('hebrew-ot', 'Old Testament', 'Hebrew and Aramaic', 'ws-lang-hebrew')}
        </div>
      </li>
      {corpus && (
        <li data-testid="step-word">
          <h3>Which word?</h3>
          <p>
            Type the {language} optional), a transliteration, a Strong’s number or an English
            meaning.
          </p>
          {children}
        </li>
      )}
    </ol>
  );
}

/*
 * Draws a related word as a button that opens its study, or as plain text if it is only a bare
 * form. The "bare" property tells the two kinds apart, and a bare prefix gets a hyphen after it.
 */
import type { FamilyWord } from '@core/morphology/families/greekFamily';
import styles from './sections.module.css';
import { useStudy } from './studyContext';

interface Props {
  word: FamilyWord;
  testid?: string;
}

/** A related word, which can be studied if the corpus has it. */
export function WordChip({ word, testid }: Props) {
  const { openWord } = useStudy();
  if ('bare' in word)
    return (
      <span className={styles.bareWord}>
        {word.bare}
        {word.prefix && '-'}
      </span>
    );
  return (
    <button
      type="button"
      data-testid={testid}
      title={word.label}
      className={styles.chip}
      onClick={() => openWord(word)}
    >
      <b>{word.lemma}</b>
      {word.gloss && <span> {word.gloss}</span>}
    </button>
  );
}

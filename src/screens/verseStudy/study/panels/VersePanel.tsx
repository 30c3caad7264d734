/*
 * Quotes the text of the verse with the label of its translation; the reference names the
 * quotation for screen readers, and the mark keeps automatic links out.
 */
import { marks } from '@contract/marks';
import { versionLabel } from '@core/bible/versions';
import type { PopupVerseText } from '@/scripture/popup/verseText';
import { useStudy } from '../studyContext';
import styles from './Panels.module.css';

export function VersePanel({ text: { text, translation } }: { text: PopupVerseText }) {
  const { reference } = useStudy();
  return (
    <blockquote aria-label={reference} className={styles.verse} {...{ [marks.noAutolink]: '1' }}>
      {text} <small>{versionLabel(translation)}</small>
    </blockquote>
  );
}

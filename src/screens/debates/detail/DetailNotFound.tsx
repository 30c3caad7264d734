/*
 * Stands in for the detail page when its item is not found, with a way back named by the verse
 * reference or, lacking one, 'main'.
 */
import cards from '../cards.module.css';
import { useDetail } from './detailContext';
import styles from './PassageDetail.module.css';

export function DetailNotFound({ message }: { message: string }) {
  const { nav, onBack } = useDetail();
  return (
    <div className={styles.notFound}>
      <h2>{message}</h2>
      <button type="button" className={cards.link} onClick={onBack}>
        ← Back to {nav.detailVerseRef || 'main'}
      </button>
    </div>
  );
}

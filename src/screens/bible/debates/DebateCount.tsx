/*
 * Shows how many verses of the chapter have debate citations, and nothing if the layer is off or
 * there are none.
 */
import { plural } from '@core/text/plural';
import LawIcon from '@mui/icons-material/Gavel';
import { useReader } from '../reader';
import styles from './DebateRefsCard.module.css';

/** How many verses of the chapter were fought over. */
export function DebateCount() {
  const { layers, debates } = useReader();
  // A verse that several debates cite counts once.
  const count = Object.keys(debates.ofChapter).length;
  if (!layers.debates || count === 0) return null;
  return (
    <p className={styles.count}>
      <LawIcon fontSize="inherit" />
      {plural(count, 'verse')} with debate references
    </p>
  );
}

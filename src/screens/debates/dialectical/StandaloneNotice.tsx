/*
 * Tells the reader that the screen was opened without a verse, and offers shortcuts that open it
 * again with a verse filter, so that a pick arrives as navigation data.
 */
import Button from '@mui/material/Button';
import { openScreen } from '@/kit/openScreen';
import styles from './DialecticalView.module.css';

/**
 * Each is label, key and filter value at once, so they must differ.
 */
const VERSES = ['Acts 2:38', 'Mark 16:16', 'Romans 6:4'];

export function StandaloneNotice() {
  return (
    <div role="status" className={styles.notice}>
      Standalone mode. Open this view from a Bible verse with debate references for full context, or
      pick a verse below.
      <div className={styles.shortcuts}>
        {VERSES.map((value) => (
          <Button
            key={value}
            size="small"
            variant="outlined"
            onClick={() =>
              openScreen('DIALECTICAL VIEW', { dialecticalFilter: { type: 'verse', value } })
            }
          >
            {value}
          </Button>
        ))}
      </div>
    </div>
  );
}

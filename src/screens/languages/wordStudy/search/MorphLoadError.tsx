/*
 * Tells the user that the word tables did not load, with the detail if there is one, and leaves
 * the new attempt to onRetry; it holds no state itself.
 */
import Button from '@mui/material/Button';
import styles from './MorphLoadError.module.css';

interface Props {
  detail?: string | null;
  onRetry(): void;
}

export function MorphLoadError({ detail, onRetry }: Props) {
  return (
    <div role="alert" data-testid="morph-load-error" className={styles.error}>
      <h3>Couldn’t load the word tables</h3>
      <p>Check the internet connection and try again. Your search is kept.</p>
      {detail && <small>{detail}</small>}
      <Button data-testid="morph-retry" variant="contained" size="small" onClick={onRetry}>
        Retry
      </Button>
    </div>
  );
}

import Button from '@mui/material/Button';
import styles from './WordTablesProblem.module.css';
import type { TablesProblem } from './wordTables';

/** In place of what is drawn from the word tables. They come by themselves once they are built. */
export function WordTablesProblem({ missing, error, retry }: TablesProblem) {
  if (missing) return <p role="status">{missing}</p>;
  return (
    <div role="alert" data-testid="morph-load-error" className={styles.error}>
      <h3>Couldn’t load the word tables</h3>
      <p>Check the internet connection and try again. Your search is kept.</p>
      {error && <small>{error}</small>}
      <Button data-testid="morph-retry" variant="contained" size="small" onClick={retry}>
        Retry
      </Button>
    </div>
  );
}

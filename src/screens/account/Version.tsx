import type { UpdateCheckResult } from '@contract/updates';
import Button from '@mui/material/Button';
import Typography from '@mui/material/Typography';
import { useEffect, useState } from 'react';
import { isDesktopHost } from '@/store/platform';
import { checkForUpdate } from '@/store/updates';
import styles from './AccountScreen.module.css';

/** Which version runs, and whether there is a newer one. */
export function Version() {
  const [version, setVersion] = useState('');
  const [isChecking, setIsChecking] = useState(false);
  const [news, setNews] = useState('');
  useEffect(() => {
    globalThis.quillmeridianHost?.invoke('app-version').then(setVersion, console.warn);
  }, []);

  async function check(): Promise<void> {
    setNews('');
    setIsChecking(true);
    setNews(newsOf(await checkForUpdate()));
    setIsChecking(false);
  }

  return (
    <footer className={styles.version}>
      <Typography variant="caption" color="textSecondary">
        Quillmeridian — version {version || '—'}
      </Typography>
      {isDesktopHost() && (
        <>
          <Button size="small" disabled={isChecking} onClick={check}>
            {isChecking ? 'Checking…' : 'Check for updates'}
          </Button>
          <Typography
            role="status"
            variant="caption"
            color={news.includes('available') ? 'success' : 'textSecondary'}
          >
            {news}
          </Typography>
        </>
      )}
    </footer>
  );
}

function newsOf(result: UpdateCheckResult): string {
  if (!result.ok) return result.reason || 'Could not check';
  return result.available
    ? `Update available (${result.remote}) — downloading in the background`
    : 'You are up to date';
}

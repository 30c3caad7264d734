/*
 * Shows the running version in a footer and, in the desktop app, a button that looks for a newer
 * one. The host is asked for the version once, after mounting. The result of a check passes
 * through `newsOf`, whose text is both shown and used to choose the colour.
 */
import type { UpdateCheckResult } from '@contract/updates';
import Button from '@mui/material/Button';
import Typography from '@mui/material/Typography';
import { useEffect, useState } from 'react';
import { useUpdateCheck } from '@/kit/useUpdateCheck';
import { isDesktopHost } from '@/store/platform';
import styles from './AccountScreen.module.css';

/** Which version runs, and whether there is a newer one. */
export function Version() {
  const [version, setVersion] = useState('');
  const { isChecking, news, check } = useUpdateCheck(newsOf);
  useEffect(() => {
    // Without a host nothing is asked, and the version shows as a dash; a failed call leaves the
    // dash too.
    globalThis.quillmeridianHost?.invoke('app-version').then(setVersion, console.warn);
  }, []);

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
            color={/available|ready/.test(news) ? 'success' : 'textSecondary'}
          >
            {news}
          </Typography>
        </>
      )}
    </footer>
  );
}

/**
 * The status line takes the success colour when the text contains “available” or “ready”, so
 * rewording these texts can change their colour.
 */
function newsOf(result: UpdateCheckResult): string {
  if (!result.ok) return result.reason || 'Could not check';
  return result.available
    ? `Update available (${result.remote}) — downloading in the background`
    : 'You are up to date';
}

import type { ReceivedNavData } from '@contract/navigation';
import Button from '@mui/material/Button';
import { openInMainWindow } from '@/shared/web/openLink';
import styles from './WebViewerScreen.module.css';

interface Props {
  /** Else there is no Web Viewer here at all. */
  isInMainWindow: boolean;
  request: ReceivedNavData<'WEB VIEWER'>;
}

/** In a study window, and outside the desktop application. */
export function ViewerElsewhere({ isInMainWindow, request: { url } }: Props) {
  return (
    <div className={styles.elsewhere} data-testid="web-viewer">
      <h1>Web Viewer</h1>
      <p>
        {isInMainWindow
          ? 'The Web Viewer opens in the main window.'
          : 'The Web Viewer is in the desktop app. Links open in your browser here.'}
      </p>
      {isInMainWindow && typeof url === 'string' && (
        <Button variant="outlined" onClick={() => openInMainWindow(url)}>
          Open the page there
        </Button>
      )}
    </div>
  );
}

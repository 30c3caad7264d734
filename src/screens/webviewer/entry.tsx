/*
 * Describes the viewer to the app's screen list: offered in the desktop app, with its code
 * imported only when load is called.
 */
import WebIcon from '@mui/icons-material/Language';
import type { ScreenEntry } from '@/kit/screenEntry';
import { isDesktopApp } from '@/store/platform';

export const webViewer: ScreenEntry<'WEB VIEWER'> = {
  label: 'Web Viewer',
  icon: <WebIcon />,
  load: () => import('./WebViewerScreen'),
  sidebar: {
    section: 'ANALYSIS & CREATION',
    order: 9,
    hiddenOnPhone: true,
    summary: 'The web beside your study.',
  },
  isAvailable: isDesktopApp,
};

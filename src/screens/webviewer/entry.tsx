import WebIcon from '@mui/icons-material/Language';
import type { ScreenEntry } from '@/kit/screenEntry';
import { isPhoneApp } from '@/store/platform';

export const webViewer: ScreenEntry<'WEB VIEWER'> = {
  label: 'Web Viewer',
  icon: <WebIcon />,
  sidebar: {
    section: 'ANALYSIS & CREATION',
    order: 9,
    hiddenOnPhone: true,
    summary: 'The web beside your study.',
  },
  isAvailable: () => !!globalThis.quillmeridianHost && !isPhoneApp(),
};

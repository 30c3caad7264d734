import WriteIcon from '@mui/icons-material/Create';
import type { ScreenEntry } from '@/kit/screenEntry';

export const startWriting: ScreenEntry<'START_WRITING'> = {
  label: 'Start Writing',
  icon: <WriteIcon />,
  sidebar: { section: 'ANALYSIS & CREATION', order: 1, summary: 'From claim to finished piece.' },
  bottomBar: { order: 5, label: 'Write' },
  load: () => import('./StartWritingScreen'),
  // A restart must not open the document of an old request again.
  transientFields: 'all',
};

import SermonIcon from '@mui/icons-material/Campaign';
import type { ScreenEntry } from '@/kit/screenEntry';

export const sermonCreator: ScreenEntry<'SERMON CREATOR'> = {
  label: 'Sermon Creator',
  icon: <SermonIcon />,
  load: () => import('./SermonCreatorScreen'),
  sidebar: { section: 'ANALYSIS & CREATION', order: 3, summary: 'Plan, write and preach.' },
  // A restart must not open the sermon of an old request again.
  transientFields: 'all',
};

import TimelineIcon from '@mui/icons-material/Timeline';
import type { ScreenEntry } from '@/kit/screenEntry';

export const timeline: ScreenEntry<'TIMELINE'> = {
  label: 'Timeline',
  icon: <TimelineIcon />,
  load: () => import('./TimelineScreen'),
  sidebar: { section: 'HISTORICAL RESEARCH', order: 2, summary: 'Events in their order.' },
  // A restart must not open the timeline of an old request again.
  transientFields: 'all',
  legacyKeys: { APOLOGETICS: (data) => data },
};

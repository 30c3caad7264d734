import NotesIcon from '@mui/icons-material/EditNote';
import type { ScreenEntry } from '@/kit/screenEntry';

export const notes: ScreenEntry<'NOTES'> = {
  label: 'Notes',
  icon: <NotesIcon />,
  load: () => import('./NotesScreen'),
  sidebar: { section: 'ANALYSIS & CREATION', order: 5, summary: 'Thoughts, linked to verses.' },
  bottomBar: { order: 4 },
  placeName: (place) => /([^/\\]+)\.md$/.exec((place as { path?: string })?.path ?? '')?.[1],
  // A restart must not open the note of an old request again.
  transientFields: 'all',
};

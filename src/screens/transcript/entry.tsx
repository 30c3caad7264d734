/*
 * Registers a screen whose code is imported only once `load` is called.
 */
import TranscriptIcon from '@mui/icons-material/RecordVoiceOver';
import type { ScreenEntry } from '@/kit/screenEntry';

export const transcriptViewer: ScreenEntry<'TRANSCRIPT_VIEWER'> = {
  label: 'Transcript Viewer',
  icon: <TranscriptIcon />,
  load: () => import('./TranscriptViewer'),
  hidden: true,
};

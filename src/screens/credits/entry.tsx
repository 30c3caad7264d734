/*
 * Describes the credits screen to the rest of the program; its component is imported only when
 * `load` is called.
 */
import CreditsIcon from '@mui/icons-material/InfoOutlined';
import type { ScreenEntry } from '@/kit/screenEntry';

export const credits: ScreenEntry<'CREDITS'> = {
  label: 'Credits',
  icon: <CreditsIcon />,
  load: () => import('./CreditsScreen'),
  hidden: true,
  headerButton: { order: 1, label: 'Credits & Sources' },
  neverReopen: true,
};

/*
 * Describes the account screen to the app; its code loads only when `load` is called.
 */
import AccountIcon from '@mui/icons-material/AccountCircle';
import type { ScreenEntry } from '@/kit/screenEntry';

export const account: ScreenEntry<'ACCOUNT'> = {
  label: 'Account',
  icon: <AccountIcon />,
  load: () => import('./AccountScreen'),
  hidden: true,
  headerButton: { order: 2 },
  neverReopen: true,
};

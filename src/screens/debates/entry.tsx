import BalanceIcon from '@mui/icons-material/Balance';
import DebateIcon from '@mui/icons-material/Forum';
import type { ScreenEntry } from '@/kit/screenEntry';

export const debates: ScreenEntry<'DEBATES'> = {
  label: 'Debates',
  icon: <DebateIcon />,
  load: () => import('./DebatesModule'),
  sidebar: {
    section: 'HISTORICAL RESEARCH',
    order: 1,
    hiddenOnPhone: true,
    summary: 'Both sides, speech by speech.',
  },
};

export const passageDetail: ScreenEntry<'PASSAGE DETAIL'> = {
  label: 'Detail',
  icon: <DebateIcon />,
  hidden: true,
  load: () => import('./detail/PassageDetailScreen'),
};

export const dialecticalView: ScreenEntry<'DIALECTICAL VIEW'> = {
  label: 'Dialectical View',
  icon: <BalanceIcon />,
  load: () => import('./dialectical/DialecticalViewScreen'),
};

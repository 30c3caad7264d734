import BalanceIcon from '@mui/icons-material/Balance';
import DebateIcon from '@mui/icons-material/Forum';
import type { ScreenEntry } from '@/kit/screenEntry';

/** The debates are fetched beside the code that shows them. */
function withDebates<Screen>(screen: Promise<Screen>): Promise<Screen> {
  import('@/shared/debates/debateData')
    .then(({ loadDebateData }) => loadDebateData())
    // The screen tries again, and says why.
    .catch(() => {});
  return screen;
}

export const debates: ScreenEntry<'DEBATES'> = {
  label: 'Debates',
  icon: <DebateIcon />,
  load: () => withDebates(import('./DebatesModule')),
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
  load: () => withDebates(import('./detail/PassageDetailScreen')),
};

export const dialecticalView: ScreenEntry<'DIALECTICAL VIEW'> = {
  label: 'Dialectical View',
  icon: <BalanceIcon />,
  hidden: true,
  load: () => withDebates(import('./dialectical/DialecticalViewScreen')),
};

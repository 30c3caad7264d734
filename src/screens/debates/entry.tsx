import BalanceIcon from '@mui/icons-material/Balance';
import DebateIcon from '@mui/icons-material/Forum';
import type { ScreenEntry } from '@/kit/screenEntry';
import { failedTo } from '@/utils/errorReports';

export const debates: ScreenEntry<'DEBATES'> = {
  label: 'Debates',
  icon: <DebateIcon />,
  load: withDebates(() => import('./DebatesModule'), 'loadDebateCatalog'),
  sidebar: {
    section: 'HISTORICAL RESEARCH',
    order: 1,
    hiddenOnPhone: true,
    summary: 'Both sides, speech by speech.',
  },
  // A restart must not lead to the passage of an old request again.
  transientFields: 'all',
};

export const passageDetail: ScreenEntry<'PASSAGE DETAIL'> = {
  label: 'Detail',
  icon: <DebateIcon />,
  hidden: true,
  load: withDebates(() => import('./detail/PassageDetailScreen')),
  // Back from a debate finds the tab that led there, and leaves the others as they are.
  tabIdentity: ({ detailType, detailId }) => (detailId ? `${detailType} ${detailId}` : undefined),
};

export const dialecticalView: ScreenEntry<'DIALECTICAL VIEW'> = {
  label: 'Dialectical View',
  icon: <BalanceIcon />,
  load: withDebates(() => import('./dialectical/DialecticalViewScreen')),
};

/** The debates are fetched beside the screen's code. A failure is left for the screen to meet. */
function withDebates<Screen>(
  load: () => Promise<Screen>,
  needs: 'loadDebateCatalog' | 'loadDebateData' = 'loadDebateData',
): () => Promise<Screen> {
  return () => {
    import('@/shared/debates/debateData')
      .then((data) => data[needs]())
      .catch(failedTo('load the debates'));
    return load();
  };
}

/*
 * Registers the search and research screens with their labels, icons and places in the menus. The
 * code of a screen is fetched when its load function runs.
 */
import SearchIcon from '@mui/icons-material/Search';
import ResearchIcon from '@mui/icons-material/TravelExplore';
import type { ScreenEntry } from '@/kit/screenEntry';

export const search: ScreenEntry<'SEARCH'> = {
  label: 'Search',
  icon: <SearchIcon />,
  load: () => import('./LibrarySearchScreen'),
  // The place has no fixed type here; without one there is no name.
  placeName: (place) => (place as { query?: string } | undefined)?.query,
  transientFields: ['query'],
};

export const research: ScreenEntry<'RESEARCH'> = {
  label: 'Research',
  icon: <SearchIcon />,
  load: () => import('./research/ResearchScreen'),
  sidebar: { section: 'ANALYSIS & CREATION', order: 8, summary: 'Ask the library a question.' },
  bottomBar: { order: 2, icon: <ResearchIcon /> },
  // A restart must not open the answer of an old request again.
  transientFields: 'all',
};

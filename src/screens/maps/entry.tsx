/*
 * Describes the two map screens to the app; each load imports its screen only when called, which
 * keeps it out of the first download.
 */
import MapIcon from '@mui/icons-material/Map';
import type { ScreenEntry } from '@/kit/screenEntry';

export const bibleMaps: ScreenEntry<'BIBLE MAPS'> = {
  label: 'Bible Maps',
  icon: <MapIcon />,
  load: () => import('./BibleMapsScreen'),
};

export const mapsGallery: ScreenEntry<'MAPS GALLERY'> = {
  label: 'Maps Gallery',
  icon: <MapIcon />,
  hidden: true,
  load: () => import('./MapsGalleryScreen'),
};

/*
 * Turns the icon key of a map category into a component, so that the map data can stay plain text.
 */
import type { SvgIconComponent } from '@mui/icons-material';
import ChurchIcon from '@mui/icons-material/Church';
import WalkIcon from '@mui/icons-material/DirectionsWalk';
import ExploreIcon from '@mui/icons-material/Explore';
import MapIcon from '@mui/icons-material/Map';
import PublicIcon from '@mui/icons-material/Public';
import TerrainIcon from '@mui/icons-material/Terrain';

const ICONS = new Map<string, SvgIconComponent>([
  ['terrain', TerrainIcon],
  ['public', PublicIcon],
  ['church', ChurchIcon],
  ['walk', WalkIcon],
  ['explore', ExploreIcon],
]);

/**
 * An unknown key is no error and gives the general map icon. A new category icon needs an entry in
 * ICONS.
 */
export function mapCategoryIcon(key: string): SvgIconComponent {
  return ICONS.get(key) ?? MapIcon;
}

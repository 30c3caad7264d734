/*
 * Maps the icon names that pens and stored items carry to the components that draw them. The
 * picker lists the entries, while the toolbar and InkShape look one up by its name. A new entry
 * therefore appears in the picker without a change there, but renaming or removing one leaves
 * items already stored under it without a glyph, and InkShape then draws nothing for them. Names
 * must not look like whole numbers, because JavaScript puts such keys before the others and the
 * order of the picker would change.
 */
import AnchorIcon from '@mui/icons-material/Anchor';
import BalanceIcon from '@mui/icons-material/Balance';
import BoltIcon from '@mui/icons-material/Bolt';
import BookmarkIcon from '@mui/icons-material/Bookmark';
import CampaignIcon from '@mui/icons-material/Campaign';
import CheckIcon from '@mui/icons-material/Check';
import ChurchIcon from '@mui/icons-material/Church';
import CloseIcon from '@mui/icons-material/Close';
import CloudIcon from '@mui/icons-material/Cloud';
import DiamondIcon from '@mui/icons-material/Diamond';
import EmojiEventsIcon from '@mui/icons-material/EmojiEvents';
import FamilyRestroomIcon from '@mui/icons-material/FamilyRestroom';
import FavoriteIcon from '@mui/icons-material/Favorite';
import FlagIcon from '@mui/icons-material/Flag';
import FormatQuoteIcon from '@mui/icons-material/FormatQuote';
import GavelIcon from '@mui/icons-material/Gavel';
import GroupsIcon from '@mui/icons-material/Groups';
import HandshakeIcon from '@mui/icons-material/Handshake';
import HearingIcon from '@mui/icons-material/Hearing';
import KeyIcon from '@mui/icons-material/Key';
import LightbulbIcon from '@mui/icons-material/Lightbulb';
import LightModeIcon from '@mui/icons-material/LightMode';
import LinkIcon from '@mui/icons-material/Link';
import LocalFireDepartmentIcon from '@mui/icons-material/LocalFireDepartment';
import MenuBookIcon from '@mui/icons-material/MenuBook';
import NightlightIcon from '@mui/icons-material/Nightlight';
import ParkIcon from '@mui/icons-material/Park';
import PersonIcon from '@mui/icons-material/Person';
import PlaceIcon from '@mui/icons-material/Place';
import PriorityHighIcon from '@mui/icons-material/PriorityHigh';
import PublicIcon from '@mui/icons-material/Public';
import QuestionMarkIcon from '@mui/icons-material/QuestionMark';
import ShieldIcon from '@mui/icons-material/Shield';
import SpaIcon from '@mui/icons-material/Spa';
import StarIcon from '@mui/icons-material/Star';
import VerifiedIcon from '@mui/icons-material/Verified';
import VisibilityIcon from '@mui/icons-material/Visibility';
import VolunteerActivismIcon from '@mui/icons-material/VolunteerActivism';
import WarningIcon from '@mui/icons-material/Warning';
import WaterDropIcon from '@mui/icons-material/WaterDrop';
import type { ComponentType, SVGProps } from 'react';

/**
 * The few props that both the Material icons and the outlines below accept, so callers need not
 * know which kind they have. InkShape uses x and y to place the glyph inside its SVG, while the
 * picker and the toolbar give only a width and a height.
 */
type Glyph = ComponentType<Pick<SVGProps<SVGSVGElement>, 'x' | 'y' | 'width' | 'height' | 'style'>>;

/**
 * Makes a component from path data drawn in a box of 24 by 24 units. At a size of 48 each unit is
 * 2 pixels, so the tail of the fish at x 22 ends 44 pixels from the left. Call it once for each
 * icon, outside rendering: a new component on each render would make React mount the glyph again.
 * It sets no fill, so the colour comes from the style passed in or from the surroundings.
 */
const outline =
  (path: string): Glyph =>
  (props) => (
    <svg viewBox="0 0 24 24" aria-hidden="true" {...props}>
      <path d={path} />
    </svg>
  );

/** In the order of the picker. Items are stored with these names. */
export const INK_ICONS: Readonly<Record<string, Glyph>> = {
  cross: outline('M10 2h4v6h6v4h-6v10h-4V12H4V8h6z'),
  crown: outline('M3 18h18v2H3zM3 7l4.5 4L12 4l4.5 7L21 7l-2 9H5z'),
  fish: outline('M2 12C6 6 13 6 17 12C13 18 6 18 2 12ZM17 12L22 7V17Z'),
  heart: FavoriteIcon,
  star: StarIcon,
  church: ChurchIcon,
  bible: MenuBookIcon,
  light: LightbulbIcon,
  question: QuestionMarkIcon,
  important: PriorityHighIcon,
  yes: CheckIcon,
  no: CloseIcon,
  flag: FlagIcon,
  bookmark: BookmarkIcon,
  fire: LocalFireDepartmentIcon,
  water: WaterDropIcon,
  key: KeyIcon,
  anchor: AnchorIcon,
  shield: ShieldIcon,
  scales: BalanceIcon,
  law: GavelIcon,
  world: PublicIcon,
  people: GroupsIcon,
  person: PersonIcon,
  family: FamilyRestroomIcon,
  covenant: HandshakeIcon,
  giving: VolunteerActivismIcon,
  see: VisibilityIcon,
  hear: HearingIcon,
  proclaim: CampaignIcon,
  power: BoltIcon,
  sun: LightModeIcon,
  night: NightlightIcon,
  cloud: CloudIcon,
  tree: ParkIcon,
  growth: SpaIcon,
  treasure: DiamondIcon,
  reward: EmojiEventsIcon,
  place: PlaceIcon,
  connect: LinkIcon,
  sealed: VerifiedIcon,
  warning: WarningIcon,
  quote: FormatQuoteIcon,
};

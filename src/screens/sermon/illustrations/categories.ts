/*
 * A fixed table of the kinds of illustration, and the lookup from a stored id to its row. The
 * lookup falls back to the story row, so a caller gets a label, an icon and a colour for whatever
 * string it holds.
 */
import StoryIcon from '@mui/icons-material/AutoStories';
import ObjectIcon from '@mui/icons-material/Category';
import AnalogyIcon from '@mui/icons-material/CompareArrows';
import QuoteIcon from '@mui/icons-material/FormatQuote';
import HistoricalIcon from '@mui/icons-material/HistoryEdu';
import HymnIcon from '@mui/icons-material/MusicNote';
import type { SvgIcon } from '@mui/material';

interface IllustrationCategory {
  id: string;
  label: string;
  shortLabel: string;
  icon: typeof SvgIcon;
  color: string;
  description: string;
}

/**
 * Kept apart from the table because it serves twice, as the first row and as the fallback of
 * categoryOf.
 */
const STORY: IllustrationCategory = {
  id: 'story',
  label: 'Stories & Anecdotes',
  shortLabel: 'Stories',
  icon: StoryIcon,
  color: '#E91E63',
  description: 'Personal stories, parables, and narrative illustrations',
};

/**
 * Illustrations hold these ids in their category field, so an id that is renamed here turns the
 * illustrations saved under the old one into stories.
 */
export const ILLUSTRATION_CATEGORIES: IllustrationCategory[] = [
  STORY,
  {
    id: 'historical',
    label: 'Historical Examples',
    shortLabel: 'Historical',
    icon: HistoricalIcon,
    color: '#795548',
    description: 'Examples from history, church fathers, and historical figures',
  },
  {
    id: 'quote',
    label: 'Quotes & Sayings',
    shortLabel: 'Quotes',
    icon: QuoteIcon,
    color: '#2196F3',
    description: 'Memorable quotes from preachers, authors, and thinkers',
  },
  {
    id: 'analogy',
    label: 'Analogies & Metaphors',
    shortLabel: 'Analogies',
    icon: AnalogyIcon,
    color: '#9C27B0',
    description: 'Comparisons that illuminate spiritual truths',
  },
  {
    id: 'object',
    label: 'Object Lessons',
    shortLabel: 'Objects',
    icon: ObjectIcon,
    color: '#FF9800',
    description: 'Physical objects that teach spiritual lessons',
  },
  {
    id: 'hymn',
    label: 'Hymn References',
    shortLabel: 'Hymns',
    icon: HymnIcon,
    color: '#4CAF50',
    description: 'Hymn stories, lyrics, and musical illustrations',
  },
];

/** An unknown category is shown as a story. */
export function categoryOf(id: string): IllustrationCategory {
  // Ids are compared exactly: 'hymn' finds the hymn row, while 'Hymn' or an empty string gives
  // STORY.
  return ILLUSTRATION_CATEGORIES.find((category) => category.id === id) ?? STORY;
}

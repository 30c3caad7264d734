/*
 * Holds the label, colour and icon of each category of My Study, and derives from that one table
 * which categories exist and which of them the user can create. The order of the table is the
 * order of both lists. Code that has a category from stored data asks categoryLook, which also
 * answers for unknown keys.
 */
import { COLORS } from '@contract/colors';
import SermonIcon from '@mui/icons-material/Campaign';
import ClassIcon from '@mui/icons-material/Groups';
import VerseIcon from '@mui/icons-material/MenuBook';
import NoteIcon from '@mui/icons-material/Notes';
import AnswerIcon from '@mui/icons-material/QuestionAnswer';
import DebateIcon from '@mui/icons-material/RecordVoiceOver';
import CurriculumIcon from '@mui/icons-material/School';
import WordIcon from '@mui/icons-material/Translate';
import type { ReactElement } from 'react';
import type { MyStudyItem } from '@/store/study/myStudy';

/**
 * Taken from the stored item, so a category added there fails to compile until the table has an
 * entry for it.
 */
export type Category = MyStudyItem['category'];

interface CategoryLook {
  label: string;
  color: string;
  icon: ReactElement;
  /** What "New …" says. Without it, only other screens save such items. */
  one?: string;
}

/** In the order of their chips. */
export const MY_STUDY_CATEGORIES: Record<Category, CategoryLook> = {
  sermon: { label: 'Sermons', one: 'Sermon', color: '#C9A84C', icon: <SermonIcon /> },
  bibleclass: {
    label: 'Bible Classes',
    one: 'Bible Class',
    color: COLORS.deepPlum,
    icon: <ClassIcon />,
  },
  notes: { label: 'Notes', one: 'Note', color: COLORS.green, icon: <NoteIcon /> },
  curriculum: {
    label: 'Curricula',
    one: 'Curriculum',
    color: '#E91E63',
    icon: <CurriculumIcon />,
  },
  versestudy: {
    label: 'Verse Study',
    one: 'Verse Study',
    color: COLORS.teal,
    icon: <VerseIcon />,
  },
  qmbot: { label: 'ZA Riv Answers', color: '#4a1a6b', icon: <AnswerIcon /> },
  wordstudy: { label: 'Word Studies', color: COLORS.purple, icon: <WordIcon /> },
  debate: { label: 'Debate Bookmarks', color: '#8a1c3c', icon: <DebateIcon /> },
};

/**
 * Object.keys is typed as string[], hence the cast. String keys such as these keep the order in
 * which they are written.
 */
export const CATEGORY_KEYS = Object.keys(MY_STUDY_CATEGORIES) as Category[];

/** Those that the user writes documents in. */
export const DOCUMENT_CATEGORIES = CATEGORY_KEYS.filter((key) => MY_STUDY_CATEGORIES[key].one);

/** A document of another device may have a category that is not known here. */
export function categoryLook(key: string): Omit<CategoryLook, 'one'> {
  // Object.hasOwn looks at the table's own keys only. A plain lookup of 'constructor' would find
  // an inherited member and return it as a look.
  return Object.hasOwn(MY_STUDY_CATEGORIES, key)
    ? MY_STUDY_CATEGORIES[key as Category]
    : { label: key, color: COLORS.textMuted, icon: <NoteIcon /> };
}

/*
 * Describes three teaching screens as plain records: the label and icon of each, its place in the
 * sidebar, and a function that loads it. The screens are named only inside a dynamic import, so
 * reading these records runs none of their code.
 */
import CalendarIcon from '@mui/icons-material/EventNote';
import MemoryIcon from '@mui/icons-material/Psychology';
import SchoolIcon from '@mui/icons-material/School';
import type { ScreenEntry } from '@/kit/screenEntry';

export const readingPlans: ScreenEntry<'READING PLANS'> = {
  label: 'Reading Plans',
  icon: <CalendarIcon />,
  // The import runs when load is called, and a repeated call gets the same module from the module
  // cache.
  load: () => import('./plans/ReadingPlansScreen'),
  sidebar: { section: 'SCRIPTURE & STUDY', order: 5, summary: 'A portion for every day.' },
};

export const memorize: ScreenEntry<'MEMORIZE'> = {
  label: 'Scripture Memory',
  icon: <MemoryIcon />,
  load: () => import('./memory/MemorizeScreen'),
  sidebar: {
    section: 'SCRIPTURE & STUDY',
    order: 4,
    label: 'Memorize Scripture',
    hiddenOnPhone: true,
    summary: 'Learn passages by heart.',
  },
};

export const curriculumStudio: ScreenEntry<'CURRICULUM_STUDIO'> = {
  label: 'Curriculum Studio',
  icon: <SchoolIcon />,
  load: () => import('./studio/CurriculumStudioScreen'),
  sidebar: {
    section: 'ANALYSIS & CREATION',
    order: 10,
    hiddenOnPhone: true,
    summary: 'Lessons and worksheets.',
  },
  desktopOnly: true,
  transientFields: 'all',
  legacyKeys: { 'RAZUR UZIVE VOVARUR': (data) => data },
};

/*
 * Registers the four study screens, each with a label, an icon and a loader. The dynamic imports
 * keep the code of a screen out of the first load until its loader is called. Entries that also
 * have a sidebar part name their section, place and summary there.
 */
import FolderIcon from '@mui/icons-material/FolderSpecial';
import LibraryIcon from '@mui/icons-material/LibraryBooks';
import WorkflowIcon from '@mui/icons-material/Route';
import SheetIcon from '@mui/icons-material/TableChart';
import type { ScreenEntry } from '@/kit/screenEntry';

export const studyMaterial: ScreenEntry<'STUDY MATERIAL'> = {
  label: 'Study Material',
  icon: <LibraryIcon />,
  load: () => import('./material/StudyMaterialPanel'),
};

export const studySheets: ScreenEntry<'STUDY SHEETS'> = {
  label: 'Study Sheets',
  icon: <SheetIcon />,
  sidebar: { section: 'ANALYSIS & CREATION', order: 6, summary: 'Gather and connect material.' },
  load: () => import('./sheets/StudySheetsScreen'),
  // Navigation data is untyped here, so the cast allows for none at all: undefined gives no name,
  // { title: 'Grace' } gives "Grace".
  placeName: (sheet) => (sheet as { title?: string } | undefined)?.title,
  // A restart must not open the sheet of an old request again.
  transientFields: 'all',
};

export const studyWorkflows: ScreenEntry<'STUDY WORKFLOWS'> = {
  label: 'Study Workflows',
  icon: <WorkflowIcon />,
  sidebar: { section: 'SCRIPTURE & STUDY', order: 6, summary: 'A study, step by step.' },
  load: () => import('./workflows/StudyWorkflowsScreen'),
};

export const myStudy: ScreenEntry<'MY_STUDY'> = {
  label: 'My Study',
  icon: <FolderIcon />,
  sidebar: { section: 'ANALYSIS & CREATION', order: 4, summary: 'Documents, and all you saved.' },
  load: () => import('./myStudy/MyStudyScreen'),
  // A restart must not open the document of an old request again.
  transientFields: 'all',
};

/*
 * The row of actions for one lesson. Saving and printing are left to the parent through callbacks,
 * while copying and the DOCX export work directly from the lesson passed in. Earlier versions are
 * looked up by the My Study prefix joined to the document id.
 */
import DocumentIcon from '@mui/icons-material/Description';
import PrintIcon from '@mui/icons-material/Print';
import SaveIcon from '@mui/icons-material/Save';
import { Button } from '@mui/material';
import { EarlierVersions } from '@/shared/documents/EarlierVersions';
import { MY_STUDY_PREFIX } from '@/store/study/myStudy';
import { StudioActions } from '../studio/StudioPage';
import { CopyButton } from './CopyButton';
import { exportLessonDocx } from './exportLessonDocx';
import { type Lesson, lessonText } from './lessonText';

interface Props {
  /**
   * Copying and the export read this at the click, so what is on the page goes out even when it
   * has not been saved.
   */
  lesson: Lesson;
  /** That it is saved in, or will be. */
  documentId: string | undefined;
  onSave(): void;
  onPrint(): void;
}

/**
 * Holds no state of its own: a changed lesson must come in as a new prop for the buttons to use
 * it.
 */
export function LessonActions({ lesson, documentId, onSave, onPrint }: Props) {
  return (
    <StudioActions>
      <EarlierVersions variant="outlined" of={MY_STUDY_PREFIX + documentId} />
      <Button variant="contained" startIcon={<SaveIcon />} onClick={onSave}>
        Save Draft
      </Button>
      <Button variant="outlined" startIcon={<PrintIcon />} onClick={onPrint}>
        Print
      </Button>
      <CopyButton label="Copy" testid="copy-lesson" text={() => lessonText(lesson)} />
      <Button
        variant="outlined"
        startIcon={<DocumentIcon />}
        data-testid="export-docx"
        onClick={() => exportLessonDocx(lesson)}
      >
        Export DOCX
      </Button>
    </StudioActions>
  );
}

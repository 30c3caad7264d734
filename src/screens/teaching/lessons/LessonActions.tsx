import DocumentIcon from '@mui/icons-material/Description';
import PrintIcon from '@mui/icons-material/Print';
import SaveIcon from '@mui/icons-material/Save';
import { Button } from '@mui/material';
import { StudioActions } from '../studio/StudioPage';
import { CopyButton } from './CopyButton';
import { exportLessonDocx } from './exportLessonDocx';
import { type Lesson, lessonText } from './lessonText';

interface Props {
  lesson: Lesson;
  onSave(): void;
  onPrint(): void;
}

export function LessonActions({ lesson, onSave, onPrint }: Props) {
  return (
    <StudioActions>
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

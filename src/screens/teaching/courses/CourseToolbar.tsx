/*
 * Draws the buttons for a course that is being built and hands each click to the studio or to a
 * function that works on it. The studio is read through selectors; only the time of the last
 * successful save and the state of the print dialog are kept here. Saving sets that time, and the
 * "Saved!" label then lasts until the timer runs out, an unsaved change turns up or the disk check
 * turns false.
 */
import BackIcon from '@mui/icons-material/ArrowBack';
import GenerateIcon from '@mui/icons-material/AutoAwesome';
import DoneIcon from '@mui/icons-material/Check';
import ExportIcon from '@mui/icons-material/Download';
import PrintIcon from '@mui/icons-material/Print';
import SaveIcon from '@mui/icons-material/Save';
import { Button, Tooltip } from '@mui/material';
import { useEffect, useState } from 'react';
import { EarlierVersions } from '@/shared/documents/EarlierVersions';
import { MY_STUDY_PREFIX } from '@/store/study/myStudy';
import { useIsOnDisk } from '@/store/useIsOnDisk';
import { useSelected } from '@/utils/observable';
import { exportCurriculumJson, saveCurriculum } from '../curricula/saveCurriculum';
import { CurriculumPrintDialog } from '../printing/CurriculumPrintDialog';
import { hasUnsaved, idOf, type Studio } from '../studio/studioState';
import { generateCourseWeeks } from './courseActions';

const SAVED_MS = 3000;

export default function CourseToolbar({ studio }: { studio: Studio }) {
  // Requests are counted, so with two running the button stays disabled until both have ended.
  const isGenerating = useSelected(studio, ({ runningRequests }) => runningRequests > 0);
  const documentId = useSelected(studio, (state) => idOf('courseOrigin', state));
  const [isPrintOpen, setPrintOpen] = useState(false);
  const [savedAt, setSavedAt] = useState(0);
  const isOnDisk = useIsOnDisk();
  // The time is tested first, so hasUnsaved is only asked while a save is being shown.
  const isChanged = useSelected(studio, () => savedAt > 0 && hasUnsaved(studio, 'builder'));
  const isSaved = savedAt > 0 && isOnDisk && !isChanged;
  // Zero means that no save is shown. A second save changes the time, and the cleanup drops the
  // older timer: after saves at 0 and 2 seconds the label goes at 5 seconds, not at 3.
  useEffect(() => {
    if (!savedAt) return;
    const timer = setTimeout(() => setSavedAt(0), SAVED_MS);
    return () => clearTimeout(timer);
  }, [savedAt]);

  // A falsy result leaves the label as it was.
  async function save(): Promise<void> {
    if (await saveCurriculum(studio)) setSavedAt(Date.now());
  }

  return (
    <>
      <Button startIcon={<BackIcon />} onClick={() => studio.set({ mode: 'selector' })}>
        Back
      </Button>
      <Button
        variant="outlined"
        startIcon={<GenerateIcon />}
        sx={{ borderColor: '#FFD54F' }}
        disabled={isGenerating}
        onClick={() => generateCourseWeeks(studio)}
      >
        {isGenerating ? 'Generating...' : 'Generate All'}
      </Button>
      <EarlierVersions of={MY_STUDY_PREFIX + documentId} />
      <Button startIcon={<PrintIcon />} onClick={() => setPrintOpen(true)}>
        Print PDF
      </Button>
      <Button
        startIcon={isSaved ? <DoneIcon /> : <SaveIcon />}
        color={isSaved ? 'success' : 'primary'}
        onClick={save}
      >
        {isSaved ? 'Saved!' : 'Save to My Study'}
      </Button>
      <Tooltip
        title="Saves a file that “Import documents” in My Study brings back, here or elsewhere"
        describeChild
      >
        <Button startIcon={<ExportIcon />} onClick={() => exportCurriculumJson(studio)}>
          Export
        </Button>
      </Tooltip>
      <CurriculumPrintDialog
        studio={studio}
        isOpen={isPrintOpen}
        onClose={() => setPrintOpen(false)}
      />
    </>
  );
}

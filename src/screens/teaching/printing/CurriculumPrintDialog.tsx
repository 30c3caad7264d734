/*
 * Shows a modal dialog that turns the course held in a studio into a printable document and passes
 * it to the print kit. The print buttons share one inner function, which reads the studio when
 * clicked, builds the HTML and a file name, and waits for the outcome. Lessons and handout options
 * follow the studio through selectors, so the dialog redraws when they change. One flag disables
 * the print buttons and Close while a print is running.
 */
import HandoutIcon from '@mui/icons-material/Assignment';
import FullIcon from '@mui/icons-material/MenuBook';
import PrintIcon from '@mui/icons-material/Print';
import TeacherIcon from '@mui/icons-material/School';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  IconButton,
  LinearProgress,
  Tooltip,
} from '@mui/material';
import { type ReactElement, useState } from 'react';
import { printHtml } from '@/kit/printing/printHtml';
import { showAlert } from '@/kit/showAlert';
import { useSelected } from '@/utils/observable';
import { hasHandouts } from '../courses/courseOptions';
import type { Studio } from '../studio/studioState';
import styles from './CurriculumPrintDialog.module.css';
import { curriculumPrintHtml, type PrintType, pdfFileName } from './curriculumPrintHtml';

interface Props {
  studio: Studio;
  isOpen: boolean;
  onClose(): void;
}

/**
 * One of the large buttons that print the course as a whole. Its `type` is also the React key, so
 * it must be unique in the list.
 */
interface Choice {
  type: PrintType;
  icon: ReactElement;
  title: string;
  caption: string;
}

export function CurriculumPrintDialog({ studio, isOpen, onClose }: Props) {
  const lessons = useSelected(studio, (state) => state.lessons);
  // When false, both the "All Student Handouts" choice and the handout button of each lesson
  // disappear, and the teacher's caption changes.
  const withHandouts = useSelected(studio, ({ ageGroup }) => hasHandouts(ageGroup));
  const [isPrinting, setPrinting] = useState(false);

  // `position` counts from 0 and is given for 'lesson' and 'handout'. The other types leave it
  // out, and the functions called here then fall back to 0.
  async function print(type: PrintType, position?: number): Promise<void> {
    // One snapshot serves both the document and the file name, so they agree even if the studio
    // changes while printing.
    const course = studio.get();
    setPrinting(true);
    const result = await printHtml(curriculumPrintHtml(type, course, position), {
      mode: 'pdf',
      suggestedName: pdfFileName(type, course.curriculumName, position),
    });
    // Cleared before the outcome is examined, because the dialog stays open after a cancel or a
    // failure and its buttons must work again.
    setPrinting(false);
    if (result.ok) return onClose();
    // Must come before the error branch: a cancel is not `ok` either, and would otherwise raise
    // the alert.
    if (result.canceled) return;
    // With `||` an empty error text also becomes 'not saved', so the alert never ends in a bare
    // colon.
    const reason = result.error || 'not saved';
    console.error('Print error:', reason);
    await showAlert('Print Curriculum PDF', `Could not make the PDF: ${reason}`);
  }

  // Rebuilt on each render, so the captions keep up with the number of lessons. The list holds the
  // handouts entry in every case; the filter in the markup below removes it.
  const choices: Choice[] = [
    {
      type: 'full',
      icon: <FullIcon />,
      title: 'Full Curriculum',
      caption: `All ${lessons.length} lessons with content, scriptures, and questions`,
    },
    {
      type: 'teacher',
      icon: <TeacherIcon />,
      title: "Teacher's Guide",
      caption: withHandouts
        ? 'Every lesson, with its student handout beside it'
        : 'The same lessons, titled as the teacher’s copy',
    },
    {
      type: 'all-handouts',
      icon: <HandoutIcon />,
      title: 'All Student Handouts',
      caption: `Worksheets for all ${lessons.length} lessons`,
    },
  ];

  return (
    <Dialog open={isOpen} onClose={onClose} maxWidth="sm" fullWidth>
      <DialogTitle className={styles.title}>
        <PrintIcon /> Print Curriculum PDF
      </DialogTitle>
      <DialogContent className={styles.content}>
        <p>
          Choose what you'd like to print. On the desktop app it is saved as a PDF; elsewhere the
          print dialog opens, where you can print or save as PDF.
        </p>
        {choices
          .filter(({ type }) => withHandouts || type !== 'all-handouts')
          .map(({ type, icon, title, caption }) => (
            <button key={type} type="button" disabled={isPrinting} onClick={() => print(type)}>
              {icon}
              <span>
                <b>{title}</b>
                <small>{caption}</small>
              </span>
            </button>
          ))}
        <h3>Print Individual Lesson</h3>
        <ol className={styles.lessons}>
          {lessons.map(({ id, title }, at) => (
            <li key={id}>
              <i>{at + 1}</i>
              <span>{title || `Lesson ${at + 1}`}</span>
              <Tooltip title="Print full lesson" describeChild>
                <span>
                  <IconButton
                    size="small"
                    aria-label={`Print full lesson ${at + 1}`}
                    disabled={isPrinting}
                    onClick={() => print('lesson', at)}
                  >
                    <PrintIcon fontSize="small" />
                  </IconButton>
                </span>
              </Tooltip>
              {withHandouts && (
                <Tooltip title="Print student handout" describeChild>
                  <span>
                    <IconButton
                      size="small"
                      aria-label={`Print student handout ${at + 1}`}
                      disabled={isPrinting}
                      onClick={() => print('handout', at)}
                    >
                      <HandoutIcon fontSize="small" />
                    </IconButton>
                  </span>
                </Tooltip>
              )}
            </li>
          ))}
        </ol>
        {isPrinting && (
          <div role="status">
            <LinearProgress />
            <small>Preparing to print...</small>
          </div>
        )}
      </DialogContent>
      <DialogActions>
        <Button disabled={isPrinting} onClick={onClose}>
          Close
        </Button>
      </DialogActions>
    </Dialog>
  );
}

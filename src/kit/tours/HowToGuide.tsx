/*
 * Explains one of two screens in a dialog built from fixed texts, and leads on to the study tour
 * or, where the caller offers one, to an example. The dialog keeps no open state of its own: the
 * caller passes `open` and must clear it in `onClose`. The link that asks for the guide stands
 * apart, and only the caller's state joins the two.
 */
import {
  Box,
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  Link,
  type SxProps,
  type Theme,
} from '@mui/material';
import { useStored } from '@/store/storedValue';
import { startTour, studyTourRecord } from './startTour';

/**
 * The keys are the values that `guide` may take, so a new entry widens the prop's type by itself.
 * Each step's text is also its React key, so no two steps of one guide may read the same.
 */
const GUIDES = {
  sheets: {
    title: 'Study Sheets',
    bestFor:
      'Collecting what you find on one topic: verses, library paragraphs, people and notes, in your order.',
    steps: [
      'Make a sheet for a question or topic.',
      'As you study, use “+ sheet” on a verse, a library paragraph, a person card or a note.',
      'Put the items in order, add your own commentary, and link items (“supports”, “expands”).',
    ],
  },
  writing: {
    title: 'Start Writing',
    bestFor:
      'Drafting an article, a lesson or a sermon manuscript where each point needs its evidence.',
    steps: [
      'State each point in a Claim block.',
      'Add Evidence blocks (“Insert from a study sheet” brings in what you gathered) and choose the claim each supports.',
      'Switch to Argument to check every claim has evidence, then Save as.',
    ],
  },
};

const WITH_OTHERS =
  'Gather on a sheet, then write in Start Writing or build a sermon or lesson. Start Writing, Sermon Creator and Curriculum Studio each have “Insert from a study sheet”.';

const prose = {
  '& h3': { m: 0, fontSize: 'inherit' },
  '& p, & ol': { mt: 0, mb: 2 },
  '& ol': { pl: 3 },
};
const tourBox = { p: 2, borderRadius: 2, bgcolor: 'var(--qm-lavender)' };

interface Props {
  guide: keyof typeof GUIDES;
  open: boolean;
  onClose(): void;
  /**
   * Without it the button for the example is left out.
   */
  onExample?: () => void;
}

/** What a screen is best for, how it is used, and the way to the study tour. */
export function HowToGuide({ guide, open, onClose, onExample }: Props) {
  const { done } = useStored(studyTourRecord);
  const { title, bestFor, steps } = GUIDES[guide];
  const heading = `How to use ${title}`;
  const process = 'the whole process, step by step, on the real screens.';

  // Closes before it acts, so that the dialog is told to go before the tour or the example begins.
  // The action is called without arguments: given straight to `onClick`, `startTour` would take
  // the click event for its module.
  const closeAnd = (action: () => void) => () => {
    onClose();
    action();
  };

  return (
    <Dialog open={open} fullWidth maxWidth="xs" aria-label={heading} onClose={onClose}>
      <DialogTitle>{heading}</DialogTitle>
      <DialogContent sx={prose}>
        <h3>Best for</h3>
        <p>{bestFor}</p>
        <h3>How</h3>
        <ol>
          {steps.map((step) => (
            <li key={step}>{step}</li>
          ))}
        </ol>
        <h3>With the other modules</h3>
        <p>{WITH_OTHERS}</p>
        <Box sx={tourBox}>
          <p>{done ? `Take the tour again: ${process}` : `See ${process}`}</p>
          <Button variant="contained" size="small" onClick={closeAnd(startTour)}>
            Take the tour
          </Button>
        </Box>
      </DialogContent>
      <DialogActions>
        {onExample && <Button onClick={closeAnd(onExample)}>Open the example</Button>}
        <Button onClick={onClose}>Close</Button>
      </DialogActions>
    </Dialog>
  );
}

const link = { flexShrink: 0, fontSize: 13, whiteSpace: 'nowrap' };

/**
 * MUI takes a list in `sx` but no list within it, so a caller's own list is flattened into this
 * one. What the caller gives comes last and wins.
 */
export function HowToLink({ onClick, sx }: { onClick(): void; sx?: SxProps<Theme> }) {
  return (
    <Link component="button" type="button" sx={[link, sx ?? {}].flat()} onClick={onClick}>
      How to use this
    </Link>
  );
}

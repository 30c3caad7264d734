import { marks } from '@contract/marks';
import Button from '@mui/material/Button';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';

const PROSE = { '& h3': { m: 0, fontSize: 'inherit' }, '& p': { mt: 0 } };

export function HelpDialog({ open, onClose }: { open: boolean; onClose(): void }) {
  return (
    <Dialog open={open} onClose={onClose} fullWidth maxWidth="sm" {...{ [marks.noAutolink]: '1' }}>
      <DialogTitle variant="h4">Notes &amp; Formatting</DialogTitle>
      <DialogContent sx={PROSE}>
        <h3>Linking to Scripture</h3>
        <p>
          In Notes, type a reference inside double brackets and it becomes a clickable link. For
          example, <code>[[Romans 1:17]]</code> opens that passage here, and the note is listed
          beside its chapter.
        </p>
        <h3>Linking to a library book</h3>
        <p>
          Use <code>[[library: Book Title]]</code> to link to a title in your library.
        </p>
        <h3>Highlighting the verse text</h3>
        <p>
          With the Highlighter on, select words directly in the passage and choose a color to shade
          them. Highlights and notes both appear when you Print.
        </p>
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Got it</Button>
      </DialogActions>
    </Dialog>
  );
}

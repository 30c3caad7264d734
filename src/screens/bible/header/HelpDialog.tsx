/*
 * Explains in a dialog how notes are formatted, linked and saved; it keeps no state, and its
 * caller decides whether it is open.
 */
import { marks } from '@contract/marks';
import Button from '@mui/material/Button';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';

/**
 * Takes the browser's margins and large type off the headings, and the top margin off the
 * paragraphs. Each heading thus sits close above its own text, while the bottom margin still parts
 * the sections.
 */
const PROSE = { '& h3': { m: 0, fontSize: 'inherit' }, '& p': { mt: 0 } };

/**
 * The caller keeps the dialog mounted with open set to false after closing, so that it can fade
 * out. Escape, a click on the backdrop and the button all end in onClose.
 */
export function HelpDialog({ open, onClose }: { open: boolean; onClose(): void }) {
  // The text contains a sample reference in double brackets. The dialog carries the same
  // noAutolink mark as the papers of the popovers in Menus.
  return (
    <Dialog open={open} onClose={onClose} fullWidth maxWidth="sm" {...{ [marks.noAutolink]: '1' }}>
      <DialogTitle variant="h4">Notes &amp; Formatting</DialogTitle>
      <DialogContent sx={PROSE}>
        <h3>Formatting your notes</h3>
        <p>
          Select the words you want to change, then click a toolbar button. <b>B</b>, <i>I</i>, and{' '}
          <u>U</u> make the selection bold, italic, or underlined. The round swatches highlight the
          selection (yellow, green, pink, blue); the square swatches change the text color.
          Formatting always applies to whatever you've selected — so select first, then click.
        </p>
        <h3>Linking to Scripture</h3>
        <p>
          Type a reference inside double brackets and it becomes a clickable link. For example,{' '}
          <code>[[Romans 1:17]]</code> opens that passage in a popup.
        </p>
        <h3>Linking to a library book</h3>
        <p>
          Use <code>[[library: Book Title]]</code> to link to a title in your library.
        </p>
        <h3>Saving</h3>
        <p>
          Click <b>Save</b> to keep the note, <b>Delete</b> to remove it, or <b>Cancel</b> to
          discard your changes.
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

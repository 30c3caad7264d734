/*
 * Shows a fixed page of writing examples, built from one table of headings and lines. It has no
 * state: it is open while mounted, and both its button and the dialog's own closing call onClose.
 */
import Button from '@mui/material/Button';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import styles from './dialogs.module.css';

/**
 * Each heading holds pairs of an explanation and an example, shown in the order written here. The
 * example is also the React key of its line, so it must be unique under its heading. Examples are
 * rendered as plain text, which is why their stars and brackets appear as one would type them.
 */
const HELP = {
  Formatting: [
    ['Bold — put 2 stars around it: ', '**word**'],
    ['Italic — put 1 star around it: ', '*word*'],
    ['Heading — start the line with a # and a space: ', '# My Title'],
    ['Bulleted list — start each line with a dash and a space: ', '- thing'],
  ],
  'Links (always two square brackets)': [
    ['Link to a Bible verse: ', '[[John 3:16]]'],
    ['Link to another note: ', '[[Name of the Note]]'],
    ['Link to a library book: ', '[[library: Barnes on Revelation]]'],
  ],
  Tags: [['Add a tag — put a # right before a word (it must start with a letter): ', '#blood']],
};

export function HelpDialog({ onClose }: { onClose(): void }) {
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={onClose} data-testid="nt-help-dialog">
      <DialogTitle>How to write notes</DialogTitle>
      <DialogContent className={styles.content} data-no-autolink>
        {Object.entries(HELP).map(([heading, lines]) => (
          <section key={heading}>
            <h3>{heading}</h3>
            {lines.map(([text, example]) => (
              <p key={example}>
                {text}
                <code>{example}</code>
              </p>
            ))}
          </section>
        ))}
        <small>
          Tip: tap the Save button to keep your changes (or press ⌘/Ctrl+S on a computer).
        </small>
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Got it</Button>
      </DialogActions>
    </Dialog>
  );
}

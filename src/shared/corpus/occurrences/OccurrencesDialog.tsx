import '@/scripture/originalFonts.css';

import { marks } from '@contract/marks';
import { plural } from '@core/text/plural';
import CloseIcon from '@mui/icons-material/Close';
import CircularProgress from '@mui/material/CircularProgress';
import Dialog from '@mui/material/Dialog';
import DialogContent from '@mui/material/DialogContent';
import IconButton from '@mui/material/IconButton';
import { type ReactNode, useId } from 'react';
import { usePhoneWidth } from '@/kit/phoneWidth';
import styles from './OccurrencesDialog.module.css';
import type { GreekSearch, Occurrence } from './scanGreekText';
import { useGreekScan } from './useGreekScan';

interface Props {
  open: boolean;
  onClose(): void;
  /** The same object for as long as it asks for the same. */
  search: GreekSearch | null;
  /** The number is undefined while it searches. */
  title: (total: number | undefined) => ReactNode;
  /** Of the title's band, which is plain without one. */
  color?: string;
  /** Stands above the results, also while it searches. */
  intro?: ReactNode;
  searching: string;
  /** What is said when a complete search has found nothing. */
  none: string;
  children: (occurrences: Occurrence[]) => ReactNode;
}

const PAPER = { maxHeight: '80vh' };
const NO_AUTOLINK = { [marks.noAutolink]: '' };

/** Searches the Greek New Testament each time it opens, and stops when it is closed. */
export function OccurrencesDialog({ open, ...props }: Props) {
  return open ? <OpenDialog {...props} /> : null;
}

function OpenDialog(props: Omit<Props, 'open'>) {
  const { onClose, search, title, color, intro, searching, none, children } = props;
  const result = useGreekScan(search);
  const isPhone = usePhoneWidth();
  const titleId = useId();
  const total = result?.occurrences.length;

  /** An Escape that has closed the verse pop-up leaves the dialog open. */
  function dismiss(event: { defaultPrevented?: boolean }): void {
    if (!event.defaultPrevented) onClose();
  }

  return (
    // The verse pop-up stands outside the dialog, and takes the focus.
    <Dialog
      open
      className={styles.dialog}
      onClose={dismiss}
      fullWidth
      maxWidth="md"
      fullScreen={isPhone}
      disableEnforceFocus
      aria-labelledby={titleId}
      slotProps={{ paper: { sx: isPhone ? undefined : PAPER } }}
    >
      <header
        {...NO_AUTOLINK}
        className={styles.title}
        data-colored={color ? '' : undefined}
        style={{ backgroundColor: color }}
      >
        <div id={titleId}>{title(total)}</div>
        <IconButton color="inherit" aria-label="Close" onClick={onClose}>
          <CloseIcon />
        </IconButton>
      </header>
      <DialogContent dividers {...NO_AUTOLINK}>
        {intro}
        {!result && (
          <p role="status" className={styles.status}>
            <CircularProgress size={22} style={{ color }} /> {searching}
          </p>
        )}
        {total === 0 && !result?.isUnreadable && <p className={styles.status}>{none}</p>}
        {result && result.unread > 0 && (
          <p role="alert" className={styles.unread}>
            {plural(result.unread, 'chapter')} could not be read.
          </p>
        )}
        {result && total !== 0 && children(result.occurrences)}
      </DialogContent>
    </Dialog>
  );
}

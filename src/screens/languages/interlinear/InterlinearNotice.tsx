/*
 * Turns the outcome of a place request into a warning above a reader, or into nothing when there
 * is no trouble to tell. The status picks the sentence, and only a place in the other testament
 * also offers a button to the reader that has it.
 */
import type { PaneTarget, PaneTestament } from '@core/bible/paneTarget';
import Alert from '@mui/material/Alert';
import Button from '@mui/material/Button';
import { canOpenScreen } from '@/kit/openable';
import { openAtVerse, READERS } from '@/scripture/navigation';
import { refLabel } from '@/scripture/verseRef';

interface Props {
  notice: PaneTarget | null;
  /** The testament of the reader that shows the notice. */
  pane: PaneTestament;
  /** Its name, where that is not the Greek or Hebrew one. */
  reader?: string;
  /**
   * Without it there is no Dismiss button, and the caller alone decides when the notice goes.
   */
  onDismiss?: () => void;
}

const TESTAMENTS = {
  ot: { name: 'Old Testament', reader: 'hebrew', label: 'Hebrew OT' },
  nt: { name: 'New Testament', reader: 'greek', label: 'Greek NT' },
} as const;

/** Says why a reader did not go where it was asked to, and opens the reader that can. */
export function InterlinearNotice({ notice, pane, reader, onDismiss }: Props) {
  if (!notice || notice.status === 'none' || notice.status === 'ok') return null;
  // A given `reader` replaces the label only; the testament's name stays that of the pane.
  const own = { ...TESTAMENTS[pane], ...(reader && { label: reader }) };
  // `other` and `place` are both set for the status "other" and both undefined for the rest, so
  // the button needs the two together. For John 3:16 asked of the "ot" pane, `other` is the "nt"
  // row, and the button leads to the Greek reader if that screen can be opened.
  const other = notice.status === 'other' ? TESTAMENTS[notice.testament] : undefined;
  const place = notice.status === 'other' ? notice : undefined;
  // An invalid request has no place to name; its sentence quotes the text that was asked for.
  const label = notice.status === 'invalid' ? '' : refLabel(notice);

  return (
    <Alert
      severity="warning"
      role="status"
      data-testid="interlinear-notice"
      data-kind={notice.status}
      sx={{ m: 1, alignItems: 'center' }}
    >
      {notice.status === 'invalid' &&
        `“${notice.text}” is not a book of the Bible, so the ${own.label} stays where it is.`}
      {notice.status === 'other' &&
        `${label} is in the ${other?.name}. The ${own.label} has the ${own.name} only.`}
      {notice.status === 'absent' &&
        `The Hebrew text has no ${label}: it goes on with the next verse of the English Bible.`}
      <div>
        {place && other && canOpenScreen(READERS[other.reader]) && (
          <Button
            size="small"
            data-testid="interlinear-notice-open"
            onClick={() => {
              openAtVerse(other.reader, place);
              onDismiss?.();
            }}
          >
            Open {label} in the {other.label}
          </Button>
        )}
        {onDismiss && (
          <Button size="small" data-testid="interlinear-notice-dismiss" onClick={onDismiss}>
            Dismiss
          </Button>
        )}
      </div>
    </Alert>
  );
}

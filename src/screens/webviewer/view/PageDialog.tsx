/*
 * Shows the dialogs that the page of one tab asks for, and sends the user's answer back to the
 * host. A `viewer-dialog` message puts the request into state, from which `DialogBox` is rendered;
 * its buttons and keys end in `reply`, which clears the request, sends `viewer-dialog-reply` and
 * returns the focus to the page's key field.
 */
import type { ViewerDialog } from '@contract/webViewer';
import Button from '@mui/material/Button';
import Checkbox from '@mui/material/Checkbox';
import FormControlLabel from '@mui/material/FormControlLabel';
import TextField from '@mui/material/TextField';
import { type FormEvent, type RefObject, useEffect, useId, useState } from 'react';
import { onViewer, viewerHost } from '@/shared/web/webViewerBridge';
import { WEB_PAGE_LAYER } from './layer';
import styles from './PageView.module.css';

interface Props {
  tabId: string;
  keys: RefObject<HTMLElement | null>;
}

/** A dialog of the outside page. It covers that page alone: the workbench stays usable. */
export function PageDialog({ tabId, keys }: Props) {
  // `asked` is null while no dialog is open; `number` outlives it and serves as the key of the
  // box.
  const [dialog, setDialog] = useState<{ number: number; asked: ViewerDialog | null }>();
  useEffect(
    () =>
      onViewer('viewer-dialog', (message) => {
        // Messages for all tabs arrive here.
        if (message.tabId !== tabId) return;
        // The first message gets number 1, the next 2. The new key mounts a fresh box, so typed
        // text and a ticked checkbox do not carry over from one dialog to the next.
        setDialog((last) => ({ number: (last?.number ?? 0) + 1, asked: message.dialog }));
      }),
    [tabId],
  );

  if (!dialog?.asked) return null;
  function reply(accepted: boolean, text?: string, suppress?: boolean): void {
    // Only the request is cleared: if the number were lost too, counting would start again at 1.
    setDialog((last) => last && { ...last, asked: null });
    viewerHost()?.send('viewer-dialog-reply', { tabId, accepted, text, suppress });
    keys.current?.focus({ preventScroll: true });
  }
  return <DialogBox key={dialog.number} {...dialog.asked} onReply={reply} />;
}

interface BoxProps extends ViewerDialog {
  onReply(accepted: boolean, text?: string, suppress?: boolean): void;
}

/**
 * `defaultText` is read on mounting alone, so this relies on the caller's new key for each dialog.
 */
function DialogBox({ kind, host, message, defaultText, isRepeated, onReply }: BoxProps) {
  const id = useId();
  const [text, setText] = useState(defaultText);
  const [suppress, setSuppress] = useState(false);
  const isLeaving = kind === 'leave';

  // The text goes along for a prompt only, even when it is cancelled.
  const reply = (accepted: boolean) =>
    onReply(accepted, kind === 'prompt' ? text : undefined, suppress);
  // Runs for the main button and for Enter in the text field. Without `preventDefault`, the form
  // would load a new document in place of the workbench.
  function accept(event: FormEvent): void {
    event.preventDefault();
    reply(true);
  }

  return (
    <div className={styles.veil} {...WEB_PAGE_LAYER}>
      <form
        role="alertdialog"
        aria-labelledby={`${id}-title`}
        aria-describedby={`${id}-text`}
        className={styles.dialog}
        data-no-autolink
        onSubmit={accept}
        onKeyDown={(event) => {
          // Escape counts as a refusal, also for an alert, which has no Cancel button. It is
          // stopped here so that handlers further out do not act on it too.
          if (event.key !== 'Escape') return;
          event.stopPropagation();
          reply(false);
        }}
      >
        <h2 id={`${id}-title`}>{isLeaving ? 'Leave this page?' : `${host || 'This page'} says`}</h2>
        <p id={`${id}-text`}>{isLeaving ? 'What you changed on it may not be saved.' : message}</p>
        {kind === 'prompt' && (
          <TextField
            autoFocus
            size="small"
            value={text}
            slotProps={{ htmlInput: { 'aria-labelledby': `${id}-text` } }}
            onChange={({ target }) => setText(target.value)}
          />
        )}
        {isRepeated && (
          <FormControlLabel
            control={<Checkbox size="small" checked={suppress} />}
            label="Show no more dialogs of this page"
            slotProps={{ typography: { variant: 'caption' } }}
            onChange={(_, checked) => setSuppress(checked)}
          />
        )}
        <div className={styles.buttons}>
          {kind !== 'alert' && (
            <Button onClick={() => reply(false)}>{isLeaving ? 'Stay' : 'Cancel'}</Button>
          )}
          <Button type="submit" variant="contained" autoFocus={kind !== 'prompt'}>
            {isLeaving ? 'Leave' : 'OK'}
          </Button>
        </div>
      </form>
    </div>
  );
}

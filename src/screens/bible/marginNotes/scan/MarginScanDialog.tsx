/*
 * Leads from a photo to a margin note: a file is dropped or chosen, a box is drawn on it, the
 * handwriting in the box is read, and the corrected text is saved with the cut-out. Page, crop,
 * text and reading progress live in useMarginScan, while the dialog adds the layout, the saving
 * and the question before closing. Storing the note itself is left to onSave. A new photo gets a
 * fresh crop area, since the page's address is its key.
 */
import { emit } from '@contract/events';
import Alert from '@mui/material/Alert';
import Button from '@mui/material/Button';
import CircularProgress from '@mui/material/CircularProgress';
import Dialog from '@mui/material/Dialog';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import TextField from '@mui/material/TextField';
import { useEffect, useRef, useState } from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import { refHeading } from '@/scripture/verseRef';
import { CropArea } from './CropArea';
import styles from './scan.module.css';
import { saveMarginScanImage } from './scanImages';
import { useMarginScan } from './useMarginScan';

/**
 * What the dialog hands over on saving; the image is null when nothing was selected or the picture
 * could not be written.
 */
export interface MarginScanResult {
  text: string;
  /** The full path of the picture. */
  image: string | null;
}

interface Props {
  book: string;
  chapter: number;
  verse: number;
  /**
   * Called on cancelling and also after a save, so onSave need not close the dialog.
   */
  onClose(): void;
  /**
   * Its result isn't awaited: the dialog closes right after the call.
   */
  onSave(result: MarginScanResult): void;
}

/** Makes a margin note of a photo of handwriting. */
export function MarginScanDialog({ book, chapter, verse, onClose, onSave }: Props) {
  const scan = useMarginScan();
  const { page, crop, text, progress, warning } = scan;
  const [isSaving, setSaving] = useState(false);
  // Compared with undefined, since a progress of 0 is already a reading under way.
  const isReading = progress !== undefined;
  // Marks the selected picture and its text, so that the effect below can bring them into view.
  const result = useRef<HTMLDivElement>(null);

  // It stands below the picture of the page, which fills the dialog.
  // biome-ignore lint/correctness/useExhaustiveDependencies: it grows with what is selected and read.
  useEffect(() => void result.current?.scrollIntoView?.({ block: 'nearest' }), [crop, isReading]);

  async function save(): Promise<void> {
    // Disables the save button while the picture is written, so a second press doesn't make a
    // second note.
    setSaving(true);
    // The picture is written before the note, which needs its path. Without a selection nothing is
    // written and the image stays undefined.
    const image = crop && (await saveMarginScanImage(crop.blob, book, chapter, verse));
    setSaving(false);
    // True only if there was a selection and writing it gave no path; a note without a selection
    // has lost nothing.
    const isImageLost = crop && !image;
    // With neither picture nor words there would be nothing to save, so the dialog stays open with
    // its warning and the selection can be saved again.
    if (isImageLost && !text.trim())
      return scan.setWarning('The picture could not be saved. Try again, or type the note.');
    // The words alone are worth a note, so saving goes on. The message goes out as a toast because
    // the dialog, with its own warning line, is about to close.
    if (isImageLost)
      emit('qm-link-toast', { message: 'The picture could not be saved. The note has its text.' });
    // Spaces around the text are dropped, so " So loved " is saved as "So loved"; an undefined
    // image becomes null to fit the result type.
    onSave({ text: text.trim(), image: image ?? null });
    onClose();
  }

  /** Escape and a click beside the dialog may come by accident. */
  async function leave(): Promise<void> {
    const question = 'The text of this note is not saved yet. Close it all the same?';
    // A blank text closes at once, without the question. The "Cancel" button calls onClose
    // directly and so never asks, being pressed on purpose.
    if (!text.trim() || (await askToConfirm('Scan a margin note', question))) onClose();
  }

  return (
    <Dialog open onClose={leave} fullWidth maxWidth="md">
      <DialogTitle variant="h4">
        Scan a margin note — {refHeading({ book, chapter, verse })}
      </DialogTitle>
      <DialogContent className={styles.content}>
        {warning && (
          <Alert severity="warning" className={styles.warning}>
            {warning}
          </Alert>
        )}
        {!page && <FileDrop onFile={scan.load} />}
        {page && (
          <>
            <p>
              Drag a box around your handwritten note. Leave the printed verse text out — only your
              own writing is saved.
            </p>
            <CropArea
              key={page.url}
              src={page.url}
              onStart={scan.dropCrop}
              onSelect={scan.select}
            />
          </>
        )}
        {crop && (
          <div ref={result} className={styles.reading}>
            <section>
              <h3>Selected</h3>
              <img src={crop.url} alt="The selected handwriting" />
              <Button size="small" disabled={isReading} onClick={scan.readAgain}>
                {isReading ? 'Reading…' : 'Read again'}
              </Button>
              {isReading && (
                <span role="status">
                  <CircularProgress size={14} /> {progress}%
                </span>
              )}
            </section>
            <section>
              <h3>Note text — correct anything misread</h3>
              <p>The image is saved either way; this text is saved with it.</p>
              <TextField
                multiline
                fullWidth
                minRows={6}
                value={text}
                placeholder="Read the handwriting, or type the note yourself."
                onChange={({ target }) => scan.setText(target.value)}
                slotProps={{ htmlInput: { 'aria-label': 'Note text' } }}
              />
            </section>
          </div>
        )}
      </DialogContent>
      <DialogActions>
        {page && <Button onClick={scan.startOver}>Use a different photo</Button>}
        <Button onClick={onClose}>Cancel</Button>
        <Button variant="contained" disabled={isSaving || !(crop || text.trim())} onClick={save}>
          Save to margin
        </Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * Offers two ways to the same onFile: dropping a photo on the button, or clicking it, which opens
 * the file chooser of the hidden input.
 */
function FileDrop({ onFile }: { onFile(file: File): void }) {
  const input = useRef<HTMLInputElement>(null);
  // Takes the first file and passes over the others; a null or empty list, as when something other
  // than a file is dropped, does nothing.
  const take = (files: FileList | null) => files?.[0] && onFile(files[0]);
  return (
    <>
      <button
        type="button"
        className={styles.drop}
        onClick={() => input.current?.click()}
        onDragOver={(event) => event.preventDefault()}
        onDrop={(event) => {
          // Keeps the browser from opening the dropped photo in place of the app. The same call on
          // dragging over is what lets the button accept a drop at all.
          event.preventDefault();
          take(event.dataTransfer.files);
        }}
      >
        <b>Drop a photo of your Bible page here</b>
        or click to choose a file. You'll crop to just your handwriting in the next step.
      </button>
      <input
        ref={input}
        hidden
        id="margin-scan-input"
        type="file"
        accept="image/*"
        onChange={({ target }) => take(target.files)}
      />
    </>
  );
}

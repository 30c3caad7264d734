/*
 * Lets the user check a scanned page against its photo, correct the text and save it as a note.
 * The text shown is derived: it is what the user typed or, failing that, the current reading after
 * its column swaps. Reading the full photo or swapping columns replaces that base and clears the
 * typing, so both ask first when there are edits, as cancelling does. The image file is deleted on
 * cancel or when another reading replaces it, but kept on save because the note's body names it.
 */
import SwapHoriz from '@mui/icons-material/SwapHoriz';
import { Alert, Button, CircularProgress, Tooltip, Typography } from '@mui/material';
import { useState } from 'react';
import { askToConfirm } from '@/kit/askToConfirm';
import { deviceFileUrl } from '@/store/platform';
import { type PageScanPlugin, pluginMessage, type ScanResult } from '../plugins';
import type { SaveNewNote } from '../review/newNote';
import { ScanReview } from '../review/ScanReview';
import styles from './PageScanReview.module.css';
import { deleteScanImage, scanNoteBody, scanTitleFromText, textAfterSwaps } from './pageScan';

interface Props {
  plugin: PageScanPlugin;
  scan: ScanResult;
  onCancel(): void;
  onSave: SaveNewNote;
}

const HEADING = 'Review scan';
const LOW_CONFIDENCE = 0.5;

export function PageScanReview({ plugin, scan: firstScan, onCancel, onSave }: Props) {
  // The scan and its swap count sit in one state because a new reading must start again at zero
  // swaps.
  const [{ scan, swaps }, setReading] = useState({ scan: firstScan, swaps: 0 });
  // Null means not edited. An empty string is an edit, so clearing the field does not bring the
  // recognised text back.
  const [typed, setTyped] = useState<string | null>(null);
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState('');
  // With zero swaps this is the scan's own text. If the sections have two columns, one swap
  // reverses them and a second returns to that text.
  const baseline = textAfterSwaps(scan, swaps) ?? '';
  const text = typed ?? baseline;
  const { originalPath } = scan;

  // Compares texts, so typing something and then undoing it by hand asks no question.
  const mayDropEdits = async (question: string) =>
    text === baseline || askToConfirm(HEADING, question);

  async function readFullPhoto(path: string) {
    if (!(await mayDropEdits('Reading the full photo again will replace your edits. Continue?')))
      return;
    setBusy(true);
    setError('');
    try {
      // The old image is deleted only after this succeeds, so a failed reading leaves the photo,
      // the text and the edits as they were.
      const full = await plugin.recognize({ path, straighten: false });
      if (full.fileName !== scan.fileName) deleteScanImage(scan.fileName);
      // The path of the original photo is carried over from the earlier scan, replacing whatever
      // the new result holds.
      setReading({ scan: { ...full, originalPath }, swaps: 0 });
      setTyped(null);
    } catch (error) {
      setError(pluginMessage(error, 'Could not read the full photo.'));
    }
    setBusy(false);
  }

  async function swapColumns() {
    if (
      !(await mayDropEdits('Swapping columns rebuilds the text and replaces your edits. Continue?'))
    )
      return;
    // Only the count changes; the text is rebuilt from the same sections on the next render.
    setReading({ scan, swaps: swaps + 1 });
    setTyped(null);
  }

  async function cancel() {
    if (!(await mayDropEdits('Discard this scan and your edits?'))) return;
    deleteScanImage(scan.fileName);
    onCancel();
  }

  async function save({ title, linked }: { title: string; linked: string }) {
    // Nothing is closed here on success: that is left to the owner behind onSave. On false the
    // review stays open with the text intact.
    const isSaved = await onSave({ title, body: scanNoteBody(scan.fileName, linked) });
    if (!isSaved) setError('Could not save the note. Your scan is still here.');
  }

  const photo = (
    <>
      <img className={styles.photo} src={deviceFileUrl(scan.path)} alt="Scanned page" />
      {scan.cropped && originalPath && (
        <span className={styles.fullPhoto}>
          <Tooltip title="Undo the automatic crop and read the whole photo" describeChild>
            <Button size="small" variant="contained" onClick={() => readFullPhoto(originalPath)}>
              Use full photo
            </Button>
          </Tooltip>
        </span>
      )}
    </>
  );

  // Offered only when some section has two or more columns, since a swap would change nothing
  // otherwise.
  const toolbar = scan.sections?.some((columns) => columns.length > 1) && (
    <div className={styles.toolbar}>
      <Button size="small" startIcon={<SwapHoriz />} disabled={isBusy} onClick={swapColumns}>
        Swap columns
      </Button>
      <Typography variant="caption" color="textSecondary">
        Read in columns. Swap if the right panel should come first.
      </Typography>
    </div>
  );

  // The title offered comes from the first scan, so reading the full photo does not propose one
  // from the new text.
  return (
    <ScanReview
      heading={HEADING}
      textLabel="Recognised text"
      initialTitle={scanTitleFromText(firstScan.text ?? '')}
      text={text}
      onTextChange={setTyped}
      busy={isBusy}
      error={error}
      onErrorClose={() => setError('')}
      notices={!isBusy && <ScanNotice scan={scan} />}
      source={isBusy ? <Reading /> : photo}
      sourceName="photo"
      toolbar={toolbar}
      onCancel={cancel}
      onSave={save}
    />
  );
}

function ScanNotice({ scan }: { scan: ScanResult }) {
  // Tested before the confidence, so an empty page gets this one notice whatever its score.
  if (!scan.text)
    return (
      <Alert severity="warning">
        No text was found on this page. You can type it in, or try a sharper photo.
      </Alert>
    );
  // A confidence of exactly 0.5 gives no notice.
  if (scan.confidence < LOW_CONFIDENCE)
    return (
      <Alert severity="info">
        Parts of this page were hard to read. Check the text against the photo.
      </Alert>
    );
  return null;
}

export function Reading() {
  return (
    <div role="status" className={styles.reading}>
      <CircularProgress color="inherit" />
      Reading the page…
    </div>
  );
}

/*
 * Offers the earlier versions of a stored record behind a button, in a dialog where they can be
 * read, copied and brought back. The dialog shows either a list or one version, and `seen` decides
 * which. A sought text narrows the list to the versions that match it, and a record of unsaved
 * work can be discarded here too.
 */
import { createTextMatcher, searchedText } from '@core/search/textMatcher';
import { plural } from '@core/text/plural';
import HistoryIcon from '@mui/icons-material/History';
import {
  Button,
  type ButtonProps,
  Dialog,
  DialogActions,
  DialogContent,
  DialogContentText,
  DialogTitle,
} from '@mui/material';
import { useMemo, useState } from 'react';
import { closeThen } from '@/kit/closeThen';
import { showAlert } from '@/kit/showAlert';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { withUndo } from '@/kit/withUndo';
import { UNSAVED_PREFIX } from '@/store/study/earlierVersions';
import { COPY_FAILED, copyToClipboard } from '@/utils/clipboard';
import { dateAndTime } from '@/utils/dates';
import { wordCountOf } from './bodyText';
import styles from './EarlierVersions.module.css';
import { discardWork } from './unsavedWork';
import {
  bringBack,
  hasEarlierVersions,
  previewOf,
  textOfVersion,
  type Version,
  versionsToShow,
} from './versions';

/**
 * A key that begins with UNSAVED_PREFIX stands for unsaved work and adds the Discard button.
 */
interface Props {
  /** The key of the record in the store. */
  of: string;
  /** What only an earlier version has. */
  sought?: string;
}

const COPIED_MS = 1500;

/** For what was written over: shows what stood there before. */
export function EarlierVersions({
  className,
  variant,
  ...props
}: Props & Pick<ButtonProps, 'className' | 'variant'>) {
  // The dialog is mounted only while this is true, so each opening reads the versions again and
  // starts with none chosen. The hook stands above the early return because React needs the same
  // hooks on each render.
  const [isOpen, setOpen] = useState(false);
  if (!hasEarlierVersions(props.of)) return null;
  return (
    <>
      <Button
        size="small"
        className={className}
        variant={variant}
        startIcon={<HistoryIcon />}
        onClick={() => setOpen(true)}
      >
        {props.sought ? 'Found in an earlier version' : 'Earlier versions'}
      </Button>
      {isOpen && <EarlierVersionsDialog {...props} onClose={() => setOpen(false)} />}
    </>
  );
}

export function EarlierVersionsDialog({ of, sought, onClose }: Props & { onClose(): void }) {
  // Read once for each key and sought text: a version stored while the dialog is open does not
  // appear in the list.
  const versions = useMemo(() => {
    // With nothing sought the list is the same whether the matcher accepts every version or none,
    // since an empty result falls back to all.
    const isWanted = createTextMatcher(sought ?? '');
    const all = versionsToShow(of);
    const found = all.filter((version) =>
      isWanted(searchedText(`${version.title}\n${textOfVersion(version)}`)),
    );
    return found.length > 0 ? found : all;
  }, [of, sought]);
  const [chosen, setChosen] = useState<Version | null>(null);
  // A search that leaves one version opens it at once: of three versions with one match, that one
  // is shown, while two matches give a list to choose from. Without a sought text even a single
  // version is listed first.
  const seen = chosen ?? (sought && versions.length === 1 ? versions[0] : undefined);
  // Either false or the rest of the key after the prefix. An empty rest is falsy too, and then the
  // dialog treats the record as an ordinary one.
  const unsavedId = of.startsWith(UNSAVED_PREFIX) && of.slice(UNSAVED_PREFIX.length);
  const [copied, showCopied] = useBriefStatus(COPIED_MS);

  async function copy(version: Version): Promise<void> {
    showCopied((await copyToClipboard(textOfVersion(version))) ? 'Copied' : COPY_FAILED);
  }

  // A falsy result from bringBack means that nothing was brought back, and the alert is the only
  // sign of it, as this dialog is told to close.
  const open = (version: Version) =>
    closeThen(onClose, () => {
      if (!bringBack(version)) showAlert('Earlier versions', 'It could not be stored.');
    });

  // Takes the id as an argument because `unsavedId` may be false; the button that calls it is
  // rendered only when there is an id.
  const discard = (id: string) =>
    closeThen(onClose, () => withUndo('Unsaved work discarded', () => discardWork(id)));

  // Title, text, Copy and Bring back follow `seen`, but "All versions" and Discard follow
  // `chosen`. So a sole match that opened by itself has no way back to a list, and unsaved work
  // can still be discarded from there.
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={onClose}>
      <DialogTitle sx={{ overflowWrap: 'anywhere' }}>
        {seen ? seen.title || 'Untitled' : unsavedId ? 'Not saved' : 'Earlier versions'}
      </DialogTitle>
      <DialogContent data-no-autolink>
        <DialogContentText>
          {seen
            ? `${about(seen)}. “Bring back” opens it as a document of its own, and what stands there now stays.`
            : versions.length > 0
              ? 'What stood here before it was written over. Choose one to read it.'
              : 'Nothing to bring back: all that was written here still stands.'}
        </DialogContentText>
        {seen ? (
          <p className={styles.text}>{textOfVersion(seen)}</p>
        ) : (
          <div className={styles.versions}>
            {versions.map((version) => (
              <button
                key={version.id}
                type="button"
                className="qm-card"
                onClick={() => setChosen(version)}
              >
                <strong>{version.title || 'Untitled'}</strong>
                <small>{about(version)}</small>
                <span>{previewOf(version, of)}</span>
              </button>
            ))}
          </div>
        )}
      </DialogContent>
      <DialogActions>
        {unsavedId && !chosen && (
          <Button color="error" onClick={() => discard(unsavedId)}>
            Discard
          </Button>
        )}
        {chosen && (
          <Button autoFocus onClick={() => setChosen(null)}>
            All versions
          </Button>
        )}
        {seen && <Button onClick={() => copy(seen)}>{copied || 'Copy'}</Button>}
        {seen && (
          <Button variant="contained" onClick={() => open(seen)}>
            Bring back
          </Button>
        )}
        <Button onClick={onClose}>Close</Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * Declared below the components that use it, which works because they call it on rendering, after
 * the module has been evaluated.
 */
const about = (version: Version) =>
  `${dateAndTime(version.updatedAt)} • ${plural(wordCountOf(version), 'word')}`;

/*
 * Offers a button on documents that have earlier versions, and a dialog that lists them with the
 * words each one lost when it was written over. The list compares each version with the one that
 * followed it and leaves out small steps that lost nothing. Choosing a version goes through
 * closeThen, which is given both the closing of the dialog and the opening of the version.
 */
import { plural } from '@core/text/plural';
import HistoryIcon from '@mui/icons-material/History';
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogContentText,
  DialogTitle,
} from '@mui/material';
import { useMemo, useState } from 'react';
import { closeThen } from '@/kit/closeThen';
import { lostWords } from '@/store/conflicts';
import { earlierVersions, hasEarlierVersions, type MyStudyItem } from '@/store/study/myStudy';
import { clip } from '@/store/study/plainText';
import { timeOf } from '../dates';
import { hasWords, wordCountOf } from './documentList';
import styles from './EarlierVersions.module.css';

interface Props {
  item: MyStudyItem;
  /** What only an earlier version has. */
  sought?: string;
  className?: string;
  onOpen(version: MyStudyItem): void;
}

/**
 * The limit that clip gets for the lost words shown under a version.
 */
const PREVIEW_LENGTH = 140;
/** What the next version has whole, so soon after, is not shown. */
const STEP_MS = 5 * 60_000;

/**
 * Made once for the module, as building a formatter costs far more than using it.
 */
const time = new Intl.DateTimeFormat('en-US', { dateStyle: 'medium', timeStyle: 'short' });

/** For a document that was written over: shows what it held before. */
export function EarlierVersions({ item, sought, className, onOpen }: Props) {
  const [isOpen, setOpen] = useState(false);
  // This return has to stand after useState, because React needs the same hooks in each render,
  // and a document can gain its first earlier version while it is shown.
  if (!hasEarlierVersions(item.id)) return null;
  const close = () => setOpen(false);
  return (
    <>
      <Button
        size="small"
        className={className}
        startIcon={<HistoryIcon />}
        onClick={() => setOpen(true)}
      >
        {sought ? 'Found in an earlier version' : 'Earlier versions'}
      </Button>
      <Dialog open={isOpen} fullWidth maxWidth="sm" onClose={close}>
        <DialogTitle>Earlier versions</DialogTitle>
        <DialogContent>
          <DialogContentText>
            Each opens as a document of its own, and “{item.title}” stays as it is. Under its length
            stands what was then written over.
          </DialogContentText>
          <Versions
            item={item}
            sought={sought}
            onOpen={(version) => closeThen(close, () => onOpen(version))}
          />
        </DialogContent>
        <DialogActions>
          <Button onClick={close}>Close</Button>
        </DialogActions>
      </Dialog>
    </>
  );
}

/**
 * A component of its own so that the versions are read when the dialog opens: Material UI does not
 * mount the content of a closed dialog.
 */
function Versions({ item, sought, onOpen }: Props) {
  const versions = useMemo(() => {
    const all = earlierVersions(item.id);
    return all.flatMap((version, at) => {
      // The versions come newest first, so the one that followed stands just before in the array.
      // For the newest, at index 0, that is the document as it is now.
      const next = all[at - 1] ?? item;
      const gone = wordsGone(version, next);
      // A version from 10:00 is left out when the next is from 10:03 and has lost none of its
      // words; with the next at 10:05 it is shown, as the limit itself is outside. The newest
      // earlier version is never taken for a step, so the dialog is not empty when nothing is
      // searched for.
      const isStep =
        at > 0 && !gone && timeOf(next.updatedAt) < timeOf(version.updatedAt) + STEP_MS;
      return isStep ? [] : { version, gone };
    });
  }, [item]);
  // The search comes after the steps are left out, so the lost words shown are the same with and
  // without it.
  const shown = sought ? versions.filter(({ version }) => hasWords(version, sought)) : versions;
  return (
    <div className={styles.versions}>
      {shown.map(({ version, gone }) => (
        <button key={version.id} type="button" className="qm-card" onClick={() => onOpen(version)}>
          <strong>{version.title || 'Untitled'}</strong>
          <small>
            {time.format(timeOf(version.updatedAt))} • {plural(wordCountOf(version), 'word')}
          </small>
          <span>{gone}</span>
        </button>
      ))}
    </div>
  );
}

/**
 * Title and body go into one string on each side, so a changed title counts as lost words too. An
 * empty result means that nothing was lost, and the check for steps above relies on that.
 */
function wordsGone(version: MyStudyItem, next: MyStudyItem): string {
  const [before, after] = [version, next].map(({ title, body }) => JSON.stringify([title, body]));
  return clip(lostWords(before ?? '', after ?? '').join(' '), PREVIEW_LENGTH);
}

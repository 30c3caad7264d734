/*
 * Lets the user correct recognised text next to what it came from, and choose which Bible
 * references become links. The parent owns the text and gets every edit through onTextChange,
 * while the title and the choice of links live here. References are found anew as the text changes
 * and shown as chips. Saving writes the links into the current text and hands it with the title to
 * onSave. The parent reports a failure through the error prop.
 */
import { getVersionInfo } from '@core/bible/versions';
import CloseFullscreen from '@mui/icons-material/CloseFullscreen';
import Link from '@mui/icons-material/Link';
import LinkOff from '@mui/icons-material/LinkOff';
import OpenInFull from '@mui/icons-material/OpenInFull';
import { Alert, Button, Chip, IconButton, TextField, Typography } from '@mui/material';
import { type ReactNode, useDeferredValue, useMemo, useState } from 'react';
import { usePhoneWidth } from '@/kit/phoneWidth';
import { getPreferredVersion } from '@/scripture/preferences';
import { groupRefs, linkDetectedRefs, type Mask, type RefGroup } from './detectedRefs';
import { FullScreen } from './FullScreen';
import styles from './ScanReview.module.css';

interface Props {
  heading: string;
  textLabel: string;
  initialTitle: string;
  text: string;
  onTextChange(text: string): void;
  /**
   * Goes both to the search behind the chips and to the linking at save, so that the two work from
   * the same text and mask.
   */
  mask?: Mask;
  busy?: boolean;
  error: string;
  onErrorClose(): void;
  notices: ReactNode;
  /** What the text was made from. */
  source: ReactNode;
  sourceName: string;
  toolbar: ReactNode;
  onCancel(): void;
  onSave(reviewed: { title: string; linked: string }): Promise<void>;
}

/** Recognised text beside its source, to be corrected and have its references linked. */
export function ScanReview(props: Props) {
  const { heading, initialTitle, text, mask, error, onCancel } = props;
  // The initial title is read at the first render only; a later change of the prop leaves the
  // field as it is, though save still falls back to it.
  const [title, setTitle] = useState(initialTitle);
  // Keys of the references that are not to be linked. New ones are thus linked by default, and one
  // that is edited out and typed again stays unlinked.
  const [unlinked, setUnlinked] = useState<string[]>([]);
  const [isEnlarged, setEnlarged] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const isPhone = usePhoneWidth();
  // Typing stays quick on a long text: the textarea shows each key at once, and the chips may
  // follow a moment later.
  const laggingText = useDeferredValue(text);
  const groups = useMemo(() => groupRefs(laggingText, mask), [laggingText, mask]);
  // While busy, the text is locked and the dialog can be neither cancelled, dismissed nor saved
  // again.
  const isBusy = props.busy || isSaving;

  function save() {
    setSaving(true);
    // Uses the text itself and not the lagging copy, or the last words typed before the press
    // could be missing from the note.
    const linked = linkDetectedRefs(text, unlinked, mask);
    // A title of blanks gives way to the initial one, and if that is empty too, to "Untitled". The
    // buttons come back whether the save succeeds or fails.
    props
      .onSave({ title: title.trim() || initialTitle || 'Untitled', linked })
      .finally(() => setSaving(false));
  }

  return (
    <FullScreen
      label={heading}
      onDismiss={isBusy ? undefined : onCancel}
      left={
        <Button disabled={isBusy} onClick={onCancel}>
          Cancel
        </Button>
      }
      middle={heading}
      right={
        <Button variant="contained" disabled={isBusy || !text.trim()} onClick={save}>
          Save note
        </Button>
      }
    >
      <div className={styles.top}>
        <TextField
          size="small"
          label="Note title"
          value={title}
          onChange={(event) => setTitle(event.target.value)}
        />
        {error && (
          <Alert severity="error" onClose={props.onErrorClose}>
            {error}
          </Alert>
        )}
        {props.notices}
      </div>
      <div className={isPhone ? styles.stacked : styles.sideBySide}>
        <div className={styles.source} data-enlarged={isEnlarged}>
          {props.source}
          {isPhone && (
            <span className={styles.enlarge}>
              <IconButton
                size="small"
                aria-label={`${isEnlarged ? 'Shrink' : 'Enlarge'} ${props.sourceName}`}
                onClick={() => setEnlarged(!isEnlarged)}
              >
                {isEnlarged ? (
                  <CloseFullscreen fontSize="small" />
                ) : (
                  <OpenInFull fontSize="small" />
                )}
              </IconButton>
            </span>
          )}
        </div>
        <div className={styles.text}>
          {props.toolbar}
          <textarea
            aria-label={props.textLabel}
            spellCheck
            disabled={isBusy}
            value={text}
            onChange={(event) => props.onTextChange(event.target.value)}
          />
          <RefChips groups={groups} unlinked={unlinked} onChange={setUnlinked} />
        </div>
      </div>
    </FullScreen>
  );
}

interface ChipsProps {
  groups: RefGroup[];
  unlinked: string[];
  onChange(unlinked: string[]): void;
}

function RefChips({ groups, unlinked, onChange }: ChipsProps) {
  // Counted from the groups and not by subtracting the unlinked keys, which may include references
  // no longer in the text. With two groups and two unlinked keys, one of them edited out, this
  // gives 1 of 2.
  const linked = groups.filter(({ key }) => !unlinked.includes(key));
  const noun = groups.length === 1 ? 'Bible reference' : 'Bible references';
  const version = getVersionInfo(getPreferredVersion()).label;
  return (
    <>
      <Typography variant="caption" color="textSecondary">
        {groups.length === 0
          ? 'No Bible references found.'
          : `${linked.length} of ${groups.length} ${noun} will be linked · opens in ${version}. Tap one to unlink it.`}
      </Typography>
      <div className={styles.chips}>
        {groups.map(({ key, label, count }) => {
          // One chip stands for all places of its reference, so a tap links or unlinks them
          // together: "John 3:16 ×2" is a single choice.
          const isLinked = !unlinked.includes(key);
          const text = count > 1 ? `${label} ×${count}` : label;
          return (
            <Chip
              key={key}
              aria-pressed={isLinked}
              label={isLinked ? text : <s>{text}</s>}
              icon={isLinked ? <Link fontSize="small" /> : <LinkOff fontSize="small" />}
              color={isLinked ? 'success' : 'default'}
              variant={isLinked ? 'filled' : 'outlined'}
              onClick={() =>
                onChange(isLinked ? [...unlinked, key] : unlinked.filter((it) => it !== key))
              }
            />
          );
        })}
      </div>
    </>
  );
}

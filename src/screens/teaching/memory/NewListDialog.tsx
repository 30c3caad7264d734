/*
 * Lets the user gather verses into a new memorization list and save it. The draft, the lookups and
 * the rules about which text belongs to which reference live in useNewList; the component passes
 * typing, keys and clicks to it and draws what comes back. Typing a reference leads to a lookup on
 * Enter, then to adding the verse, and the fields are then free for the next one. Saving waits for
 * the list's id, which goes to onSave by way of closeThen.
 */
import {
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogTitle,
  Divider,
  MenuItem,
  TextField,
} from '@mui/material';
import { type KeyboardEvent, useRef } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { closeThen } from '@/kit/closeThen';
import { findMissingPassage } from '@/scripture/missingPassage';
import { BIBLE_SEARCH } from '@/shared/search/bible/searchContent';
import styles from './NewListDialog.module.css';
import { useNewList, VERSIONS } from './useNewList';

const SHOWN_LENGTH = 60;

interface Props {
  isOpen: boolean;
  onClose(): void;
  onSave(listId: string): void;
}

/** Keeps what was typed while it is closed. */
export function NewListDialog({ isOpen, onClose, onSave }: Props) {
  const list = useNewList();
  const { name, reference, text, verses } = list.fields;
  // Shown under the verse text in place of the origin line whenever it is neither null nor
  // undefined; a running lookup hides both.
  const missing = useContentStatus()(BIBLE_SEARCH);
  const missingPlace = findMissingPassage(reference);
  const referenceField = useRef<HTMLInputElement>(null);

  /** The button that was pressed is disabled or gone: without a focus the dialog hears no key. */
  function thenFocusReference(change: () => void): void {
    change();
    referenceField.current?.focus();
  }

  // Enter has two meanings. It adds the verse once the text belongs to the reference, and
  // otherwise looks the reference up. After the words of John 3:16 are edited and the reference
  // becomes John 3:17, the edited text stays but no longer matches, so Enter looks up John 3:17
  // instead of storing the wrong pair.
  function onReferenceKey(event: KeyboardEvent): void {
    // An Enter that only confirms a character in an input method must not add or look up anything.
    if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
    event.preventDefault();
    if (list.hasTextOfReference) thenFocusReference(list.addVerse);
    else list.fillIn();
  }

  // The hook's save also takes in the verse still standing in the fields, and may first look up a
  // reference that has no text yet. The id therefore exists only after the await.
  async function save(): Promise<void> {
    const id = await list.save();
    closeThen(onClose, () => onSave(id));
  }

  // Closing and Cancel just call onClose and leave the draft alone. Saving needs a name that isn't
  // blank, at least one verse and no running lookup; a complete verse still in the fields counts,
  // so a list of one needs no press of "Add verse".
  return (
    <Dialog open={isOpen} fullWidth maxWidth="sm" onClose={onClose}>
      <DialogTitle>New memorization list</DialogTitle>
      <DialogContent className={styles.fields} data-no-autolink>
        <TextField autoFocus label="List name" autoComplete="off" {...list.field('name')} />
        <Divider />
        <p>
          Type a reference and press Enter — the text is filled in for you. Enter again adds the
          verse.
        </p>
        <div className={styles.place}>
          <TextField
            inputRef={referenceField}
            label="Reference"
            placeholder="John 3:16"
            autoComplete="off"
            error={missingPlace !== null}
            helperText={missingPlace && `The Bible has no ${missingPlace}.`}
            value={reference}
            onChange={({ target }) => list.changeReference(target.value)}
            onKeyDown={onReferenceKey}
          />
          <TextField
            select
            label="Version"
            value={list.version}
            onChange={({ target }) => list.chooseVersion(target.value)}
          >
            {VERSIONS.map((id) => (
              <MenuItem key={id} value={id}>
                {id}
              </MenuItem>
            ))}
          </TextField>
        </div>
        <TextField
          multiline
          minRows={2}
          maxRows={8}
          label="Verse text"
          helperText={
            list.isSearching
              ? 'Looking it up…'
              : (missing ?? (list.origin && `These are the words of ${list.origin}.`))
          }
          value={text}
          onChange={({ target }) => list.changeText(target.value)}
        />
        <Button
          variant="outlined"
          disabled={!list.isTyped}
          onClick={() => thenFocusReference(list.addVerse)}
        >
          Add verse
        </Button>
        {verses.length > 0 && (
          <ul>
            {verses.map((verse, at) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the same verse may stand twice.
              <li key={at}>
                <span>
                  <b>{verse.ref}</b>
                  {shortened(verse.text)}
                </span>
                <Button
                  size="small"
                  onClick={() => thenFocusReference(() => list.removeVerse(verse))}
                >
                  Remove
                </Button>
              </li>
            ))}
          </ul>
        )}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Cancel</Button>
        <Button
          variant="contained"
          disabled={!name.trim() || list.isEmpty || list.isSearching}
          onClick={save}
        >
          Save list
        </Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * Cuts the display only; the verse in the list keeps its full text. A text of 60 characters stays
 * whole, one of 61 shows its first 60 and an ellipsis.
 */
function shortened(text: string): string {
  return text.length > SHOWN_LENGTH ? `${text.slice(0, SHOWN_LENGTH)}…` : text;
}

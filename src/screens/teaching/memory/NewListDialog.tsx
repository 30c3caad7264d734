import { passagesMeet, readPassages } from '@core/search/passages';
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
import { type KeyboardEvent, useRef, useState } from 'react';
import { useContentStatus, useWhenBuilt } from '@/kit/ContentGate';
import { closeThen } from '@/kit/closeThen';
import { useFormDraft } from '@/kit/formDraft';
import { offerUndo } from '@/kit/offerUndo';
import { findMissingPassage } from '@/scripture/missingPassage';
import { BIBLE_SEARCH } from '@/shared/search/bible/searchContent';
import type { MemoryVerse } from '@/store/memoryLists';
import { storedValue, useStored } from '@/store/storedValue';
import { failedTo } from '@/utils/errorReports';
import { saveMemoryList } from './lists';
import { lookUpVerses } from './lookUpVerses';
import styles from './NewListDialog.module.css';

const VERSIONS = ['KJV', 'ASV'];
const SHOWN_LENGTH = 60;

const memoryVersion = storedValue('qm_mem_version', {
  fallback: 'KJV',
  normalize: (version) => (VERSIONS.includes(version) ? version : 'KJV'),
});

interface Draft {
  name: string;
  reference: string;
  text: string;
  /** Where the text was found, until another reference is typed. */
  place?: string;
  /** Where the text was found that the user has made their own: it is not looked up again. */
  changedFrom?: string;
  /** Whose words they are, also when the user has changed some of them. */
  foundIn?: string;
  verses: MemoryVerse[];
}

const EMPTY: Draft = { name: '', reference: '', text: '', verses: [] };
const NO_TEXT = { text: '', place: undefined, foundIn: undefined, changedFrom: undefined };

interface Props {
  isOpen: boolean;
  onClose(): void;
  onSave(listId: string): void;
}

/** Keeps what was typed while it is closed. */
export function NewListDialog({ isOpen, onClose, onSave }: Props) {
  const version = useStored(memoryVersion);
  const { fields, field, type, end } = useFormDraft('memory list', EMPTY);
  const [isSearching, setSearching] = useState(false);
  const missing = useContentStatus()(BIBLE_SEARCH);
  const { name, reference, text, place, changedFrom, foundIn = version, verses } = fields;
  const isAsFound = place !== undefined && !changedFrom;
  const source = [
    isAsFound && place !== reference && place,
    foundIn !== version && `the ${foundIn}`,
  ];
  const origin = source.filter(Boolean).join(' in ');
  const missingPlace = findMissingPassage(reference);
  const referenceField = useRef<HTMLInputElement>(null);

  useWhenBuilt(BIBLE_SEARCH.path, () => void (text || fillIn()));

  async function lookUp(wanted: string, inVersion = version) {
    setSearching(true);
    const found = await lookUpVerses(wanted, inVersion).catch(failedTo('look up the verses'));
    setSearching(false);
    return found;
  }

  async function fillIn(): Promise<void> {
    const found = await lookUp(reference);
    if (!found || memoryVersion.get() !== version) return;
    type((now) =>
      now.reference === reference && now.text === text
        ? { ...NO_TEXT, ...found, foundIn: version }
        : {},
    );
    if (text)
      offerUndo('Verse text replaced', () =>
        type({ reference, text, place, changedFrom, foundIn: fields.foundIn }),
      );
  }

  /** The words of one verse must not be learned as another's. */
  function changeReference(reference: string): void {
    type({ reference, place: undefined, ...(isAsFound && NO_TEXT) });
  }

  function changeText(text: string): void {
    type(text.trim() ? { text, changedFrom: place ?? changedFrom } : { ...NO_TEXT, text });
  }

  function onReferenceKey(event: KeyboardEvent): void {
    if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
    event.preventDefault();
    // The text is there already, perhaps in the user's own words.
    if (isTyped && (place || !changedFrom || doMeet(changedFrom, reference))) addVerse();
    else fillIn();
  }

  /** The words of one version must not be learned as another's. */
  async function chooseVersion(chosen: string): Promise<void> {
    memoryVersion.set(chosen);
    const found = isAsFound && (await lookUp(place, chosen));
    if (!found) return;
    type((now) => (now.place === place ? { text: found.text, foundIn: chosen } : {}));
  }

  const typed = { ref: place ?? reference.trim(), text: text.trim(), version: foundIn };
  const isTyped = Boolean(typed.ref && typed.text);
  /** With the verse that is being typed. */
  const allVerses = isTyped ? [...verses, typed] : verses;

  function addVerse(): void {
    changeVerses(allVerses);
    type({ ...NO_TEXT, reference: '' });
  }

  /** The button that was pressed is disabled or gone: without a focus the dialog hears no key. */
  function changeVerses(next: MemoryVerse[]): void {
    type({ verses: next });
    referenceField.current?.focus();
  }

  async function save(): Promise<void> {
    const found = !isTyped && readPassages(reference) && (await lookUp(reference));
    const last = found ? [{ ref: found.place, text: found.text, version }] : [];
    const id = saveMemoryList(name.trim(), [...allVerses, ...last]);
    end();
    closeThen(onClose, () => onSave(id));
  }

  return (
    <Dialog open={isOpen} fullWidth maxWidth="sm" onClose={onClose}>
      <DialogTitle>New memorization list</DialogTitle>
      <DialogContent className={styles.fields} data-no-autolink>
        <TextField autoFocus label="List name" autoComplete="off" {...field('name')} />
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
            onChange={({ target }) => changeReference(target.value)}
            onKeyDown={onReferenceKey}
          />
          <TextField
            select
            label="Version"
            value={version}
            onChange={({ target }) => chooseVersion(target.value)}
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
            isSearching
              ? 'Looking it up…'
              : (missing ?? (origin && `These are the words of ${origin}.`))
          }
          value={text}
          onChange={({ target }) => changeText(target.value)}
        />
        <Button variant="outlined" disabled={!isTyped} onClick={addVerse}>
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
                  onClick={() => changeVerses(verses.filter((other) => other !== verse))}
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
          disabled={!name.trim() || allVerses.length === 0 || isSearching}
          onClick={save}
        >
          Save list
        </Button>
      </DialogActions>
    </Dialog>
  );
}

function doMeet(place: string, other: string): boolean {
  const others = readPassages(other) ?? [];
  return (readPassages(place) ?? []).some((one) => others.some((it) => passagesMeet(one, it)));
}

function shortened(text: string): string {
  return text.length > SHOWN_LENGTH ? `${text.slice(0, SHOWN_LENGTH)}…` : text;
}

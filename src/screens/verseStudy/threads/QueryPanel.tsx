/*
 * Holds the form in which a search is set up and started. The fields keep no text of their own:
 * they read it from the shared threads state and write each change back through edit, so run needs
 * no arguments and takes what is stored. The mode decides which fields appear, while the filters
 * and years stay in every mode. A search starts from the Trace button, from Enter in a word or
 * year field, or from a topic typed in full.
 */
import AddIcon from '@mui/icons-material/Add';
import TraceIcon from '@mui/icons-material/Timeline';
import {
  Autocomplete,
  Button,
  CircularProgress,
  createFilterOptions,
  TextField,
  ToggleButton,
  ToggleButtonGroup,
} from '@mui/material';
import { type KeyboardEvent, useEffect, useState } from 'react';
import { failedTo } from '@/utils/errorReports';
import { MODES } from './query';
import styles from './Threads.module.css';
import { threadsEngine } from './threadsEngine';
import { useThreads, useThreadsState } from './useThreads';

/**
 * One entry for each mode. The undefined one makes the panel leave the hint out.
 */
const HINTS = {
  word: 'Words of four letters or more. The index stems English text, so it finds the word rather than the concept.',
  topic: 'Topics come from ISBE and Nave’s. A topic charts citations of its verses.',
  together:
    'Counts the paragraphs that hold both words, each of four letters or more. The books are then fetched to read their passages, which takes a few seconds. Words match by their form: Spirit does not find spiritual.',
  bible: undefined,
};

/** A list of thousands is longer than anybody scrolls. */
const firstHundred = createFilterOptions<string>({ limit: 100 });

export function QueryPanel() {
  const { threads } = useThreads();
  // In an exclusive group, a click on the mode already selected reports null. The handler ignores
  // it, so that one mode stays selected.
  const mode = useThreadsState((state) => state.mode);
  const isBusy = useThreadsState((state) => state.isBusy);
  const hasFindings = useThreadsState((state) => state.findings !== undefined);
  // Kept here and not in CompareField, which is unmounted in the other modes, so a comparison
  // field once opened is still open on the return to word mode.
  const [compares, setCompares] = useState(false);
  return (
    <section className={styles.query} aria-label="What to trace">
      <ToggleButtonGroup
        size="small"
        exclusive
        value={mode}
        onChange={(_event, chosen) => chosen && threads.setMode(chosen)}
        aria-label="How to trace it"
      >
        {MODES.map(({ id, label }) => (
          <ToggleButton key={id} value={id}>
            {label}
          </ToggleButton>
        ))}
      </ToggleButtonGroup>
      <div className={styles.fields}>
        {mode === 'topic' ? <TopicField /> : <WordField field="term" label="Word" />}
        {mode === 'together' && <WordField field="second" label="And this word" />}
        {mode === 'word' && <CompareField isOpen={compares} onOpen={() => setCompares(true)} />}
      </div>
      <Filters />
      <div className={styles.fields}>
        <YearField field="from" label="From" />
        <YearField field="to" label="To" />
        <TraceButton />
      </div>
      {HINTS[mode] && !hasFindings && !isBusy && <p className={styles.hint}>{HINTS[mode]}</p>}
    </section>
  );
}

interface FieldProps {
  field: 'term' | 'second';
  label: string;
  autoFocus?: boolean;
}

/**
 * While an input method is composing, Enter confirms the characters and must not start a search.
 */
function useRunOnEnter() {
  const { threads } = useThreads();
  return ({ key, nativeEvent }: KeyboardEvent) => {
    if (key === 'Enter' && !nativeEvent.isComposing) void threads.run();
  };
}

/**
 * The field name is the key for both reading and writing. The second word is one value in the
 * state, so what was typed under "And this word" reappears under "Compare with" after a change of
 * mode.
 */
function WordField({ field, label, autoFocus }: FieldProps) {
  const { threads } = useThreads();
  const runOnEnter = useRunOnEnter();
  return (
    <TextField
      size="small"
      label={label}
      autoFocus={autoFocus}
      value={useThreadsState((state) => state[field])}
      onChange={({ target }) => threads.edit({ [field]: target.value })}
      onKeyDown={runOnEnter}
    />
  );
}

function CompareField({ isOpen, onOpen }: { isOpen: boolean; onOpen(): void }) {
  // Who comes back from another mode has the focus elsewhere.
  const [wasOpen] = useState(isOpen);
  // The first render fixes wasOpen. A field opened by the button was closed at that time, so it
  // takes the focus; one that was already open when mounted does not.
  if (isOpen) return <WordField field="second" label="Compare with" autoFocus={!wasOpen} />;
  return (
    <Button startIcon={<AddIcon />} onClick={onOpen}>
      Add a word to compare
    </Button>
  );
}

function TopicField() {
  const { threads } = useThreads();
  const [names, setNames] = useState<string[]>([]);

  // The field accepts free text, so it can be used before the names are in, or if they fail to
  // load. The cleanup flag keeps a late answer from setting state after the field is gone. The
  // sort works on the new array made by map and leaves the engine's list in its order.
  useEffect(() => {
    let isActive = true;
    threadsEngine
      .topicNames()
      .then(
        (topics) => isActive && setNames(topics.map(({ name }) => name).sort()),
        failedTo('load the names of the topics'),
      );
    return () => {
      isActive = false;
    };
  }, []);

  // A change with the reason "reset" comes from the Autocomplete itself and not from typing, so it
  // is ignored; otherwise it could overwrite the stored term.
  return (
    <Autocomplete
      freeSolo
      size="small"
      options={names}
      filterOptions={firstHundred}
      inputValue={useThreadsState((state) => state.term)}
      onInputChange={(_event, term, reason) => reason !== 'reset' && threads.edit({ term })}
      onChange={(_event, term, reason) => {
        // Clearing the field reports null, which is stored as an empty term. The edit has to
        // precede run, which reads the term from the state.
        threads.edit({ term: term ?? '' });
        // The reason "createOption" means that Enter was pressed on free text. Choosing a name
        // from the list only fills the field and leaves the start to the Trace button.
        if (reason === 'createOption') void threads.run();
      }}
      renderInput={(input) => <TextField {...input} label="Topic" />}
    />
  );
}

function Filters() {
  return (
    <div className={styles.fields}>
      <NamesField
        field="cats"
        label="Categories"
        list={() => threadsEngine.categories().map(({ category }) => category)}
      />
      <NamesField
        field="auths"
        label="Authors"
        list={() => threadsEngine.authors(2).map(({ author }) => author)}
      />
    </div>
  );
}

function NamesField(props: { field: 'cats' | 'auths'; label: string; list(): string[] }) {
  const { threads } = useThreads();
  // The function itself is passed, not its result, so React calls it once, on mounting. The list
  // must be available by then, since later changes to it are not picked up.
  const [names] = useState(props.list);
  return (
    <Autocomplete
      multiple
      size="small"
      disableCloseOnSelect
      limitTags={3}
      options={names}
      value={useThreadsState((state) => state[props.field])}
      onChange={(_event, chosen) => threads.edit({ [props.field]: chosen })}
      renderInput={(input) => <TextField {...input} label={props.label} />}
    />
  );
}

/**
 * Everything but digits is removed as it is typed, so "c. 1850" is stored as "1850". The value
 * remains a string and may be empty.
 */
function YearField({ field, label }: { field: 'from' | 'to'; label: string }) {
  const { threads } = useThreads();
  const runOnEnter = useRunOnEnter();
  return (
    <TextField
      size="small"
      label={label}
      className={styles.year}
      value={useThreadsState((state) => state[field])}
      onChange={({ target }) => threads.edit({ [field]: target.value.replace(/\D/g, '') })}
      onKeyDown={runOnEnter}
      slotProps={{ htmlInput: { inputMode: 'numeric' } }}
    />
  );
}

/**
 * The status element is always rendered and only its text changes, because screen readers announce
 * changes within a live region that is already there.
 */
function TraceButton() {
  const { threads } = useThreads();
  const isBusy = useThreadsState((state) => state.isBusy);
  // A term made of spaces alone counts as blank.
  const isBlank = useThreadsState((state) => !state.term.trim());
  return (
    <>
      <span role="status" className={styles.busy}>
        {isBusy && 'searching…'}
      </span>
      <Button
        variant="contained"
        disabled={isBusy || isBlank}
        startIcon={isBusy ? <CircularProgress size={16} /> : <TraceIcon />}
        onClick={() => threads.run()}
      >
        Trace
      </Button>
    </>
  );
}

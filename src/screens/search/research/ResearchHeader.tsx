/*
 * Draws the bar above the research results, from the trail of queries down to the CSV button. The
 * query, mode, filters and trail arrive in the state prop, and what the user does goes back
 * through the session's methods, so none of these is held here. The lists for the two pickers come
 * from the library index instead. The one thing kept locally is the outcome of the last CSV save,
 * shown as the label of its button.
 */
import { marks } from '@contract/marks';
import BackIcon from '@mui/icons-material/ArrowBack';
import ForwardIcon from '@mui/icons-material/ArrowForward';
import { IconButton, InputAdornment, TextField } from '@mui/material';
import { type FormEvent, useState } from 'react';
import { ClearFieldButton } from '@/kit/ClearFieldButton';
import type { DownloadResult } from '@/kit/saveFile';
import { ToolRow } from '@/kit/ToolRow';
import { libraryFacets } from '@/shared/library/librarySearch';
import { saveResearchCsv } from './csv';
import styles from './ResearchScreen.module.css';
import type { Mode, ResearchSession, ResearchState } from './session';
import { useLibraryIndex } from './useLibraryIndex';

/**
 * The buttons stand in this order. The first part of a pair goes to session.chooseMode and also
 * ends the test id, as in "research-mode-ask".
 */
const MODES: [mode: Mode, label: string][] = [
  ['word', 'Word'],
  ['phrase', 'Phrase'],
  ['ask', 'Ask ZA Riv'],
];
/**
 * Takes the first 60 in the order in which the facets list them. An author further down who is
 * already chosen is still shown, by the extra option of Picker.
 */
const MOST_AUTHORS = 60;

interface Props {
  session: ResearchSession;
  state: ResearchState;
}

export function ResearchHeader({ session, state }: Props) {
  // The trail's `at` is an index into its `queries`: with three queries, back is disabled at 0 and
  // forward at 2. With an empty trail and `at` 0 both are disabled, since the last index is then
  // -1.
  const { input, query, filters, isPinned, trail, mode } = state;
  // May have no value yet. Both pickers then get an empty list and offer just their "any" option
  // and a choice already made.
  const facets = useLibraryIndex(libraryFacets);

  function submit(event: FormEvent): void {
    // Without this the browser would send the form itself and load the page anew, losing the state
    // of the screen.
    event.preventDefault();
    session.submit();
  }

  return (
    <header
      data-testid="research-header"
      className={styles.header}
      data-fixed={mode !== 'ask'}
      {...{ [marks.moduleHeader]: '', [marks.headerFixed]: '', [marks.noAutolink]: '' }}
    >
      <div className={styles.titleRow}>
        <IconButton
          size="small"
          aria-label="back"
          data-testid="trail-back"
          disabled={trail.at <= 0}
          onClick={() => session.step(-1)}
        >
          <BackIcon fontSize="small" />
        </IconButton>
        <IconButton
          size="small"
          aria-label="forward"
          data-testid="trail-forward"
          disabled={trail.at >= trail.queries.length - 1}
          onClick={() => session.step(1)}
        >
          <ForwardIcon fontSize="small" />
        </IconButton>
        <h1>Research</h1>
        <p data-testid="trail" className={styles.trail}>
          <TrailLine queries={trail.queries} at={trail.at} />
        </p>
      </div>
      <search>
        <form onSubmit={submit}>
          <TextField
            fullWidth
            size="small"
            value={input}
            placeholder="A subject, a word, a verse, a Strong's number — atonement, foreknowledge of God, Romans 8:29, G4268…"
            onChange={({ target }) => session.type(target.value)}
            slotProps={{
              htmlInput: { 'data-testid': 'research-input', 'aria-label': 'Research' },
              input: {
                endAdornment: input && (
                  <InputAdornment position="end">
                    <ClearFieldButton onClear={session.clear} />
                  </InputAdornment>
                ),
              },
            }}
          />
        </form>
      </search>
      <ToolRow>
        {MODES.map(([id, label]) => (
          <ModeButton
            key={id}
            label={label}
            testId={`research-mode-${id}`}
            isSelected={mode === id}
            onClick={() => session.chooseMode(id)}
          />
        ))}
        <Picker
          label="Author"
          any="Any author"
          value={filters.author}
          options={facets?.authors.slice(0, MOST_AUTHORS) ?? []}
          onChoose={(author) => session.filter({ author })}
        />
        <Picker
          label="Kind"
          any="Any kind"
          value={filters.category}
          options={facets?.categories ?? []}
          onChoose={(category) => session.filter({ category })}
        />
        <ModeButton
          label={isPinned ? 'Filters pinned' : 'Pin filters'}
          testId="filters-pin"
          isSelected={isPinned}
          onClick={session.togglePinned}
        />
        {query && mode !== 'ask' && <CsvButton key={query} state={state} />}
      </ToolRow>
    </header>
  );
}

/**
 * Splits the trail around the current query. For the queries a, b, c and `at` 1 it gives "a › ", a
 * bold "b" and " › c", so the separators stay outside the bold part.
 */
function TrailLine({ queries, at }: { queries: readonly string[]; at: number }) {
  const before = queries.slice(0, at).map((query) => `${query} › `);
  const after = queries.slice(at + 1).map((query) => ` › ${query}`);
  return (
    <>
      <span>{before.join('')}</span>
      <b>{queries[at]}</b>
      <span>{after.join('')}</span>
    </>
  );
}

interface ModeProps {
  label: string;
  testId: string;
  isSelected: boolean;
  onClick(): void;
}

/**
 * Serves the modes and the pinning of filters alike. It keeps no state: a click calls onClick, and
 * the button looks pressed once the parent passes a new isSelected.
 */
function ModeButton({ label, testId, isSelected, onClick }: ModeProps) {
  return (
    <button
      type="button"
      className="qm-choice"
      data-testid={testId}
      aria-pressed={isSelected}
      onClick={onClick}
    >
      {label}
    </button>
  );
}

interface PickerProps {
  label: string;
  /**
   * Label of the option whose value is the empty string, which stands for no filter.
   */
  any: string;
  value: string;
  /**
   * The name is key, value and label at once, so it must be unique in the list; n is shown in
   * brackets after it.
   */
  options: { name: string; n: number }[];
  onChoose(value: string): void;
}

/**
 * The value is held by the parent. With the value "X" and no options yet, the list holds the "any"
 * option and a plain "X" without a count, so the select still has an entry that matches its value.
 */
function Picker({ label, any, value, options, onChoose }: PickerProps) {
  // A stored choice that is no longer offered is still in force.
  const isOffered = !value || options.some(({ name }) => name === value);
  return (
    <select
      aria-label={label}
      className={styles.picker}
      value={value}
      onChange={({ target }) => onChoose(target.value)}
    >
      <option value="">{any}</option>
      {!isOffered && <option value={value}>{value}</option>}
      {options.map(({ name, n }) => (
        <option key={name} value={name}>
          {name} ({n})
        </option>
      ))}
    </select>
  );
}

/**
 * A result that has no entry here leaves the button with its usual label, as does the time before
 * the first click.
 */
const SAVED: Partial<Record<DownloadResult, string>> = {
  copied: 'CSV copied',
  'not-saved': 'Not saved. Try again',
  'not-copied': 'Not copied. Try again',
};

/**
 * The header gives this button the query as its key, so a new query mounts a fresh one and the
 * message about the last file goes away. The rows come from the sections as last rendered before
 * the click; a section without data adds none.
 */
function CsvButton({ state: { query, sections } }: { state: ResearchState }) {
  const [result, setResult] = useState<DownloadResult>();
  return (
    <button
      type="button"
      className="qm-button"
      data-testid="research-csv"
      onClick={async () => setResult(await saveResearchCsv(query, sections))}
    >
      {(result && SAVED[result]) ?? 'Save as CSV'}
    </button>
  );
}

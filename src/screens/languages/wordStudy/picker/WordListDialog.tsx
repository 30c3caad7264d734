/*
 * A dialog that lists the words of one corpus and narrows them by a few filters. The rows are
 * built after it opens, then pass through `filterWords`; what that keeps feeds the counts on the
 * letter buttons, and the chosen letter narrows it once more to the rows shown. All choices live
 * in one filter object, which each control changes by its own field. Picking a row hands its word
 * to the caller and closes the dialog.
 */
import { marks } from '@contract/marks';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { partOfSpeechName } from '@core/morphology/corpus/plainTerms';
import { corpusScopes } from '@core/morphology/corpus/scopes';
import type { WordOption } from '@core/morphology/words/wordOptions';
import CloseIcon from '@mui/icons-material/Close';
import Dialog from '@mui/material/Dialog';
import IconButton from '@mui/material/IconButton';
import TextField from '@mui/material/TextField';
import { type ReactNode, useId, useMemo, useState } from 'react';
import { idleTime, runGeneratorSliced } from '@/utils/slices';
import { useLoaded } from '../word/useStudyFile';
import { FREQUENCY_BANDS } from './frequencyBands';
import { VirtualWordList } from './VirtualWordList';
import styles from './WordListDialog.module.css';
import {
  filterWords,
  GREEK_LETTERS,
  HEBREW_LETTERS,
  listWords,
  NO_FILTER,
  type WordListFilter,
  type WordListRow,
  WRITER_GROUPS,
} from './wordList';

interface Props {
  onClose(): void;
  onPick(option: WordOption): void;
  table: MorphCorpus;
  options: readonly WordOption[];
}

/**
 * Serves both as the drawn height of the list and for working out how many rows are in view.
 */
const LIST_PX = 420;
/**
 * One shared array, so that `all` stays the same object while the list loads and the memos that
 * depend on it don't run again.
 */
const NO_ROWS: WordListRow[] = [];

/** Every word of a corpus, by letter, part of speech, frequency and place. */
export function WordListDialog({ onClose, onPick, table, options }: Props) {
  const { hebrew, corpus, books } = table;
  const titleId = useId();
  const [filter, setFilter] = useState(NO_FILTER);
  // Merges into the filter of this render, so fields that change together belong in one call.
  const change = (changes: Partial<WordListFilter>) => setFilter({ ...filter, ...changes });

  // The dialog opens at once, and its list follows.
  const listed = useLoaded(corpus, async () => {
    await idleTime();
    // The rows come from a generator, so the work on thousands of words can be split up and the
    // dialog still answers in between.
    return runGeneratorSliced(listWords(table, options));
  });
  // Empty until the list is there, which the header below takes as the sign to say that it loads.
  const all = listed ?? NO_ROWS;
  const kept = useMemo(() => filterWords(all, filter, table), [all, filter, table]);
  // The letter is applied apart from the memo, after the rows that are counted for the buttons.
  // Where another filter leaves no word under the chosen letter, the list is empty until “all” or
  // another letter is pressed.
  const shown = filter.letter ? kept.filter(({ letter }) => letter === filter.letter) : kept;
  // Offered are just the parts of speech that occur in the rows. Empty ones are dropped, since an
  // empty value stands for “any” in the select. They are sorted by their code, not by the name
  // that is displayed.
  const parts = useMemo(
    () => [...new Set(all.map(({ pos }) => pos))].filter(Boolean).sort(),
    [all],
  );

  // The choice of place is a single string in one of three forms: the id of a scope, `writer:`
  // with the name of a group, or `book:` with an index into `books`. Scopes that have no books are
  // left out, and the groups of writers are offered for the Greek alone. An empty string means no
  // limit in each of the selects but the sorting.
  return (
    <Dialog open onClose={onClose} fullWidth maxWidth="md" aria-labelledby={titleId}>
      <div data-testid="wordlist" className={styles.dialog} {...{ [marks.noAutolink]: '' }}>
        <header>
          <div>
            <h2 id={titleId}>
              Every word of the {hebrew ? 'Hebrew Old Testament' : 'Greek New Testament'}
            </h2>
            <p data-testid="wordlist-total">
              {all.length > 0
                ? `${shown.length.toLocaleString()} shown of ${all.length.toLocaleString()} ${hebrew ? 'Strong’s numbers' : 'lemmas'}`
                : 'Loading…'}
            </p>
          </div>
          <IconButton aria-label="Close" onClick={onClose}>
            <CloseIcon />
          </IconButton>
        </header>
        <Letters
          letters={hebrew ? HEBREW_LETTERS : GREEK_LETTERS}
          hebrew={hebrew}
          countOf={countBy(kept.map(({ letter }) => letter))}
          chosen={filter.letter}
          onChoose={(letter) => change({ letter })}
        />
        <div className={styles.filters}>
          <Choice
            label="Part of speech"
            testid="wordlist-pos"
            value={filter.pos}
            onChange={(pos) => change({ pos })}
          >
            <option value="">any</option>
            {parts.map((pos) => (
              <option key={pos} value={pos}>
                {partOfSpeechName(pos)}
              </option>
            ))}
          </Choice>
          <Choice label="How often" value={filter.band} onChange={(band) => change({ band })}>
            <option value="">any</option>
            {FREQUENCY_BANDS.map(({ id, label }) => (
              <option key={id} value={id}>
                {label}
              </option>
            ))}
          </Choice>
          <Choice
            label={hebrew ? 'Where' : 'Book or writer'}
            value={filter.where}
            onChange={(where) => change({ where })}
          >
            <option value="">anywhere</option>
            {corpusScopes[corpus].map(
              ({ id, short, books: ofScope }) =>
                ofScope && (
                  <option key={id} value={id}>
                    {short}
                  </option>
                ),
            )}
            {!hebrew &&
              Object.keys(WRITER_GROUPS).map((name) => (
                <option key={name} value={`writer:${name}`}>
                  {name}
                </option>
              ))}
            {books.map(({ name }, index) => (
              <option key={name} value={`book:${index}`}>
                {name}
              </option>
            ))}
          </Choice>
          <Choice
            label="Sort"
            testid="wordlist-sort"
            value={filter.sort}
            onChange={(sort) => change({ sort: sort as WordListFilter['sort'] })}
          >
            <option value="alpha">alphabetical</option>
            <option value="frequency">most used first</option>
            <option value="first">order of first appearance</option>
          </Choice>
        </div>
        <VirtualWordList
          rows={shown}
          hebrew={hebrew}
          height={LIST_PX}
          onPick={(option) => {
            // The caller has the word before the dialog goes, and needn't close it itself.
            onPick(option);
            onClose();
          }}
        />
        <p className={styles.note}>
          {hebrew
            ? 'One row per Strong’s number (a number the tagging gives to some forms of another word is grouped under it); counts from the WLC as read (qere), as in the picker.'
            : 'One row per lemma; counts from the SBLGNT, as in the picker.'}
        </p>
      </div>
    </Dialog>
  );
}

interface LettersProps {
  letters: string[];
  hebrew: boolean;
  /**
   * By letter; one without words has no entry.
   */
  countOf: ReadonlyMap<string, number>;
  /**
   * Empty while words of all letters are shown.
   */
  chosen: string;
  onChoose(letter: string): void;
}

/**
 * A button for each letter with its number of words, after one that clears the choice. The row
 * runs from right to left for Hebrew.
 */
function Letters({ letters, hebrew, countOf, chosen, onChoose }: LettersProps) {
  return (
    <fieldset
      data-testid="wordlist-letters"
      className={styles.letters}
      dir={hebrew ? 'rtl' : undefined}
      aria-label="First letter"
    >
      <button type="button" aria-pressed={!chosen} onClick={() => onChoose('')}>
        all
      </button>
      {letters.map((letter) => {
        const count = countOf.get(letter) ?? 0;
        // An empty letter is marked with aria-disabled rather than disabled, so it can still take
        // the focus and be read out. Such a button goes on sending clicks, which is why the
        // handler checks the count.
        return (
          <button
            key={letter}
            type="button"
            data-testid={`wordlist-letter-${letter}`}
            aria-pressed={chosen === letter}
            aria-disabled={count === 0}
            title={`${count.toLocaleString()} words`}
            onClick={() => count > 0 && onChoose(letter)}
          >
            {letter}
            <small>{count.toLocaleString()}</small>
          </button>
        );
      })}
    </fieldset>
  );
}

interface ChoiceProps {
  label: string;
  testid?: string;
  value: string;
  onChange(value: string): void;
  children: ReactNode;
}

/**
 * The select is a native one, so its children must be `option` elements. The label is held in its
 * small form because an empty value still displays a text such as “any”, which it would otherwise
 * cover.
 */
function Choice({ label, testid, value, onChange, children }: ChoiceProps) {
  return (
    <TextField
      select
      size="small"
      label={label}
      value={value}
      onChange={(event) => onChange(event.target.value)}
      slotProps={{
        select: { native: true },
        inputLabel: { shrink: true },
        htmlInput: { 'data-testid': testid },
      }}
    >
      {children}
    </TextField>
  );
}

/**
 * For α, β, α this gives 2 for α and 1 for β; a value that doesn't occur is absent, not 0.
 */
function countBy(values: string[]): Map<string, number> {
  const counts = new Map<string, number>();
  for (const value of values) counts.set(value, (counts.get(value) ?? 0) + 1);
  return counts;
}

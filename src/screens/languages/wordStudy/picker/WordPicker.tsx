/*
 * A search field that merges words from three sources: those ranked among `options`, suggestions
 * for a verse or for text that no word matches, and words that the text may mean. The typed text
 * drives all three, and the merged list goes to the Autocomplete in its final order. Headings come
 * from the group of each word and the corpus it belongs to. A word picked here or in the dialog of
 * all words goes to the caller, who hands it back as `value`.
 */
import '@/scripture/originalFonts.css';

import type { MorphCorpusId } from '@contract/morphology';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import { rankWordOptions, sameWordOption } from '@core/morphology/words/findWords';
import type { WordOption } from '@core/morphology/words/wordOptions';
import { foldForSearch } from '@core/text/foldForSearch';
import { detectScriptLanguage } from '@core/text/wordLanguage';
import Autocomplete from '@mui/material/Autocomplete';
import Paper, { type PaperProps } from '@mui/material/Paper';
import TextField from '@mui/material/TextField';
import { useDeferredValue, useMemo, useState } from 'react';
import { suggestMeantWords } from './meantWords';
import { CORPUS_NAMES, suggestWords, type WordSuggestion } from './suggestWords';
import { useSuggestions } from './useSuggestions';
import { readVerseInput } from './versePlace';
import { WordListDialog } from './WordListDialog';
import styles from './WordPicker.module.css';

/**
 * Shown in an empty list, alone or after the reason why nothing was found.
 */
export const PICKER_HINT =
  'Try an English word (love, church), a transliteration (agape, chesed), the Greek or Hebrew, a Strong’s number (G26, H2617) or a verse (John 3:16).';

/** What can be typed, above a picker. */
export const WORD_HINTS: Record<MorphCorpusId, string> = {
  'greek-nt':
    'Type the Greek (accents optional), a transliteration, a Strong’s number or an English meaning.',
  'hebrew-ot':
    'Type the Hebrew (vowel points optional), a transliteration, a Strong’s number or an English meaning.',
};

/**
 * How many matches are drawn at once, before the others follow.
 */
const IN_VIEW = 12;
/** The matches that stand above the other words that the text may mean. */
const CLOSEST = 5;

/** A suggestion may belong to the other corpus, which its `lang` names. */
export type PickedWord = WordOption & Partial<WordSuggestion>;

interface Props {
  /** The words of the corpus; none while they load. */
  options: readonly WordOption[];
  /**
   * The caller keeps the picked word; null is no word, also when the field is cleared.
   */
  value: PickedWord | null;
  onChange(word: PickedWord | null): void;
  label: string;
  loading?: boolean;
  testid?: string;
  /** Without it, only the words of `options` are found. */
  lang?: MorphCorpusId;
  suggest?: typeof suggestWords;
  /** Offers the list of all words. */
  table?: MorphCorpus | null;
  className?: string;
  size?: 'small' | 'medium';
}

/** Finds one Greek or Hebrew word by whatever the user knows of it. */
export function WordPicker(props: Props) {
  const { options, value, onChange, label, loading = false, lang, table, className } = props;
  const { testid, suggest = suggestWords, size } = props;
  const [typed, setTyped] = useState('');
  const [isListOpen, setListOpen] = useState(false);

  // After a pick the field holds the label of the word, which is no search: the text then counts
  // as empty and nothing is looked up.
  const text = typed.trim() === value?.label ? '' : typed.trim();
  const ranked = useMemo(() => rankWordOptions(options, text), [options, text]);
  const isVerse = !!text && readVerseInput(text) !== null;
  // While the words load, an empty ranking says nothing yet, so suggestions wait. A verse is
  // looked up even if some word matches it.
  const isSuggesting = !!text && !loading && (isVerse || ranked.length === 0);
  const { groups, isBusy } = useSuggestions(isSuggesting ? text : null, lang, suggest);
  // Asked for even where words match, because a match by letters may not be the word that is
  // meant.
  const others = useSuggestions(text && !isVerse ? text : null, lang, suggestMeantWords).groups;
  // The letter appears with the words in view; those below them are drawn after it.
  const isDrawn = useDeferredValue(ranked) === ranked;
  // In the first render after a change the deferred ranking is still the old one, so 12 words are
  // drawn; the render that catches up draws them all. This rests on the memo of `ranked`: a new
  // array in each render would never equal its deferred value.
  const listed = isDrawn ? ranked : ranked.slice(0, IN_VIEW);
  const isRanked = ranked.length > 0 && !isVerse;
  const meant = others.flatMap(({ items }) => items);
  const suggested = groups.flatMap(({ items }) => items);
  // Without ranked words, or for a verse, the meant words lead, and a suggestion that repeats one
  // of them is left out so that no word is listed twice.
  const shown: PickedWord[] = isRanked
    ? withMeantWords(listed, meant, text)
    : [...meant, ...suggested.filter((word) => !meant.some((other) => isSameWord(word, other)))];

  // The first that applies wins: a search under way, reasons that came with the groups, an empty
  // field, and last the plain statement that nothing matches.
  function nothingFound(): string {
    if (isBusy) return 'Looking for what you meant…';
    const reasons = groups.flatMap(({ empty }) => empty ?? []);
    if (reasons.length > 0) return `${reasons.join(' ')} ${PICKER_HINT}`;
    if (!text) return PICKER_HINT;
    return `Nothing in the Greek New Testament or the Hebrew Old Testament matches “${text}”. ${PICKER_HINT}`;
  }

  // Filtering is switched off, since a word found by its meaning or number need not contain the
  // typed text in its label and would be dropped. Autocomplete puts only neighbours under one
  // heading, so `shown` has to keep the words of a group together. Option keys include the corpus
  // because both may be in the list.
  return (
    <div className={className}>
      <Autocomplete<PickedWord>
        size={size}
        options={shown}
        value={value}
        inputValue={typed}
        onInputChange={(_event, next) => setTyped(next)}
        onChange={(_event, picked) => onChange(picked)}
        filterOptions={(words) => words}
        getOptionLabel={(option) => option.label}
        getOptionKey={(option) => `${option.lang ?? ''} ${option.value} ${option.num}`}
        isOptionEqualToValue={sameWordOption}
        groupBy={isRanked && meant.length === 0 ? undefined : (option) => groupTitle(option, lang)}
        renderGroup={({ key, group, children }) => (
          <li key={key}>
            {group && (
              <div data-testid="picker-group" className={styles.group}>
                {group}
              </div>
            )}
            <ul className={styles.words}>{children}</ul>
          </li>
        )}
        renderOption={({ key, ...row }, option) => (
          <li key={key} {...row} className={`${row.className} ${styles.option}`}>
            <WordLine option={option} />
          </li>
        )}
        autoHighlight
        loading={loading}
        loadingText="Loading the word list…"
        noOptionsText={<span data-testid="picker-nothing">{nothingFound()}</span>}
        slots={{ paper: PickerPopup }}
        renderInput={(input) => (
          <TextField
            {...input}
            label={label}
            slotProps={{
              ...input.slotProps,
              htmlInput: {
                ...input.slotProps.htmlInput,
                'data-testid': testid,
                autoCapitalize: 'none',
                spellCheck: false,
              },
            }}
          />
        )}
      />
      {table && options.length > 0 && (
        <button
          type="button"
          data-testid={`${testid ?? 'picker'}-browse`}
          className={styles.browse}
          onClick={() => setListOpen(true)}
        >
          Browse all {options.length.toLocaleString()} words
        </button>
      )}
      {table && isListOpen && (
        <WordListDialog
          onClose={() => setListOpen(false)}
          onPick={onChange}
          table={table}
          options={options}
        />
      )}
    </div>
  );
}

/**
 * They stand after the closest of the words that match the text themselves. A form with its accents,
 * such as ὤν, means no word that only has its letters.
 */
function withMeantWords(
  ranked: readonly WordOption[],
  meant: readonly WordSuggestion[],
  text: string,
): PickedWord[] {
  if (meant.length === 0) return [...ranked];
  // Whether the best match has the typed letters as its dictionary form, accents aside.
  const isListed = foldForSearch(ranked[0]?.lemma ?? '') === foldForSearch(text);
  // NFD splits accents from their letters, so “ὤν” contains marks and “ων” none; Hebrew vowel
  // points are marks of their own.
  const isAccented = /\p{M}/u.test(text.normalize('NFD'));
  if (detectScriptLanguage(text) && isAccented && !isListed) return [...meant];
  // With 8 ranked words and 2 meant ones, the list is 5, then 2, then 3 under this heading. The
  // first five have no group and thus no heading.
  const others = ranked.slice(CLOSEST).map((word) => ({ ...word, group: `More for “${text}”` }));
  return [...ranked.slice(0, CLOSEST), ...meant, ...others];
}

/**
 * The words must also be of the same corpus to count as one.
 */
const isSameWord = (a: WordSuggestion, b: WordSuggestion) =>
  a.lang === b.lang && sameWordOption(a, b);

/**
 * A word without a lemma is shown by its label, and the count appears only beside a number.
 */
function WordLine({ option: { lemma, label, gloss, num, count } }: { option: WordOption }) {
  return (
    <span className={styles.word}>
      <b>{lemma || label}</b>
      {gloss && ` — ${gloss}`}
      {num && (
        <small>
          {' '}
          — {num} · {count.toLocaleString()}×
        </small>
      )}
    </span>
  );
}

/**
 * Adds the name of the corpus to the heading of words from the other one, unless the heading has
 * it already.
 */
function groupTitle({ group = '', lang }: PickedWord, ownCorpus?: MorphCorpusId): string {
  if (!lang || lang === ownCorpus || group.includes(CORPUS_NAMES[lang])) return group;
  return `${group} — ${CORPUS_NAMES[lang]}`;
}

/** The list of words, under a note on their numbers. */
function PickerPopup({ children, ...paper }: PaperProps) {
  const [isOpen, setOpen] = useState(false);
  return (
    <Paper {...paper}>
      {/* The text field keeps the focus, or else the list would close. */}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it only keeps the press from the field. */}
      <div className={styles.note} onMouseDown={(event) => event.preventDefault()}>
        <button
          type="button"
          data-testid="picker-note-toggle"
          aria-expanded={isOpen}
          onClick={() => setOpen(!isOpen)}
        >
          {isOpen ? '▾' : '▸'} About the numbers
        </button>
        {isOpen && (
          <p data-testid="picker-note">
            Numbering follows the Greek and Hebrew tagging of the SBLGNT and the WLC; a few forms
            carry their own number and are grouped under their main word.
          </p>
        )}
      </div>
      {children}
    </Paper>
  );
}

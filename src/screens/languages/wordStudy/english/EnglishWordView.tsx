/*
 * Lets the user type an English word and lists the Greek and Hebrew words that `lookUpEnglish`
 * finds for it. Submitting the form turns the typed text into a query, and a new query starts a
 * lookup. The result is read in three ways: undefined as still loading, null as failed, and an
 * answer as rows for `Answer` to show. The `word` prop seeds both the field and the query, and
 * takes them over again whenever it changes.
 */
import { plural } from '@core/text/plural';
import BackIcon from '@mui/icons-material/ArrowBack';
import Button from '@mui/material/Button';
import IconButton from '@mui/material/IconButton';
import TextField from '@mui/material/TextField';
import { useMemo, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import type { StudiedWord } from '../word/WordView';
import { EnglishWordRow } from './EnglishWordRow';
import styles from './EnglishWordView.module.css';
import { ENGLISH_WORDS, type EnglishAnswer, lookUpEnglish } from './lookUpEnglish';

interface Props {
  /** The word to look up at once. */
  word: string;
  onBack(): void;
  onStudyWord(word: StudiedWord): void;
}

const MOST_FORMS = 12;

/** The Greek and Hebrew words that the King James Version renders by an English one. */
export function EnglishWordView({ word, onBack, onStudyWord }: Props) {
  const [asked, setAsked] = useState(word);
  const [typed, setTyped] = useState(word);
  // An object and not a bare string, so that submitting the same text again still makes a new
  // value. The memo below then looks the word up once more, which lets the user retry after a
  // failed load.
  const [query, setQuery] = useState({ text: word.trim() });
  // Setting state during render makes React start over before it draws the old word's result.
  // Recording the prop in `asked` is what keeps this from looping.
  if (asked !== word) {
    setAsked(word);
    setTyped(word);
    setQuery({ text: word.trim() });
  }
  const { text } = query;
  // When set, this blocks the lookup and is shown as the error text. It is a dependency of the
  // memo, so the lookup starts once it clears.
  const missing = useContentStatus()(ENGLISH_WORDS);
  // An empty query gives null too, but the messages below test `text` first, so the user sees the
  // hint and no error.
  const answer = useSettled(
    useMemo(() => (query.text && !missing ? lookUpEnglish(query.text) : null), [query, missing]),
  );

  return (
    <div data-testid="ew-view" className={styles.view}>
      <header>
        <IconButton size="small" data-testid="ew-back" aria-label="Back" onClick={onBack}>
          <BackIcon fontSize="small" />
        </IconButton>
        <h2>By English word</h2>
      </header>
      <form
        onSubmit={(event) => {
          event.preventDefault();
          setQuery({ text: typed.trim() });
        }}
      >
        <TextField
          autoFocus={!word}
          size="small"
          value={typed}
          placeholder="An English word: love, world, baptize…"
          onChange={(event) => setTyped(event.target.value)}
          slotProps={{
            htmlInput: {
              'data-testid': 'ew-input',
              'aria-label': 'English word',
              autoCapitalize: 'none',
              autoCorrect: 'off',
              spellCheck: false,
            },
          }}
        />
        <Button type="submit" variant="contained" data-testid="ew-go">
          Find
        </Button>
      </form>
      {!text && <p>Type a word to see every Greek and Hebrew word the KJV translates with it.</p>}
      {text && answer === undefined && (
        <p role="status" data-testid="ew-loading">
          Looking up “{text}”…
        </p>
      )}
      {text && answer === null && (
        <p role="alert" data-testid="ew-error">
          {missing ?? 'The word data did not load here. Check the connection and try again.'}
        </p>
      )}
      {text && answer && <Answer text={text} answer={answer} onStudyWord={onStudyWord} />}
    </div>
  );
}

interface AnswerProps extends Pick<Props, 'onStudyWord'> {
  text: string;
  answer: EnglishAnswer;
}

function Answer({ text, answer: { rows, lex }, onStudyWord }: AnswerProps) {
  if (rows.length === 0)
    return (
      <p data-testid="ew-none">
        {/\s/.test(text)
          ? 'Only a single word can be looked up here.'
          : `The KJV has no Greek or Hebrew word under “${text}”.`}
      </p>
    );
  // The Set drops repeats before the cut, so they use up no places: rows with "love, loved" and
  // "loved, loveth" give "love, loved, loveth".
  const forms = [...new Set(rows.flatMap((row) => row.forms))].slice(0, MOST_FORMS);
  // A number without an entry in `lex` is not added to this count.
  const uncounted = rows.filter(({ strongs }) => lex[strongs]?.untagged).length;
  return (
    <div data-testid="ew-rows">
      <p data-testid="ew-summary">
        {plural(rows.length, 'original word')} under “{text}” (forms: {forms.join(', ')})
        {uncounted > 0 &&
          `. The KJV’s tags leave out most small words, above all in the Old Testament: ${uncounted} of these ${uncounted === 1 ? 'is' : 'are'} not counted.`}
      </p>
      {rows.map((row) => (
        <EnglishWordRow
          key={`${text} ${row.strongs}`}
          row={row}
          name={lex[row.strongs] ?? {}}
          onStudyWord={onStudyWord}
        />
      ))}
    </div>
  );
}

/*
 * Shows the guided search as one line of text that can be edited and run, with a menu of the
 * letters that may come next. As long as nothing is typed the line follows the search it was
 * given; typing puts a draft over it, which is dropped after a successful run or on leaving the
 * bar without an error. Completions reads the code at the end of the draft, counts what each
 * letter would find in the corpus, and hands back a whole new line when one is picked.
 */
import type { GuidedSearch } from '@contract/morphologySearch';
import { guidedWord, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { FEATURE_FIELD_LABELS } from '@core/morphology/corpus/plainTerms';
import { queryToText } from '@core/morphology/corpus/searchCodes';
import { featureCounts } from '@core/morphology/corpus/searchCounts';
import { runGeneratorSync } from '@core/steps';
import Button from '@mui/material/Button';
import { useMemo, useRef, useState } from 'react';
import type { WordTables } from '../../picker/wordTables';
import styles from './QueryBar.module.css';
import { codeAtEnd, findTypedWord, readQuery, withValue } from './queryText';

interface Props {
  g: GuidedSearch;
  tables: WordTables;
  onApply(search: GuidedSearch): void;
}

const PLACEHOLDERS = {
  'greek-nt': 'lemma:λόγος@NNMS   or   @VAAM   or   lemma:πιστεύω lemma:εἰς',
  'hebrew-ot': 'strong:H2617   or   @Vqw3ms   or   strong:H1254@Vqp',
};

/** The search as a line of text, for those who know what they want. */
export function QueryBar({ g, tables, onApply }: Props) {
  /** Null while the field follows the search. */
  const [typed, setTyped] = useState<string | null>(null);
  const [error, setError] = useState<string | null>(null);
  // Escape sets this to false while the input keeps the focus. The menu then stays closed until
  // the bar gets a new focus event; typing alone does not open it.
  const [hasFocus, setFocus] = useState(false);
  const input = useRef<HTMLInputElement>(null);
  // An empty draft is still a draft: only null falls back to the text of the search, so the field
  // can be cleared.
  const text = typed ?? queryToText(g);

  // Any edit takes the old error away, since it was about the text before.
  function type(next: string) {
    setTyped(next);
    setError(null);
  }

  // On an error the draft stays, so that it can be corrected. On success it is dropped, and the
  // field shows the applied search in its own spelling.
  function apply() {
    const read = readQuery(text, g.lang, tables.opts, g);
    setError(read.error ?? null);
    if (!read.search) return;
    setTyped(null);
    onApply(read.search);
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only follows the focus of what it holds.
    <div
      data-testid="query-bar"
      className={styles.bar}
      onFocus={() => setFocus(true)}
      onBlur={({ currentTarget, relatedTarget }) => {
        // Moving from the input to a button in the bar also fires a blur. Without this check the
        // menu would close and the draft would be lost on the way.
        if (currentTarget.contains(relatedTarget)) return;
        setFocus(false);
        // A draft with an error is kept, so the message still has its text beside it.
        if (!error) setTyped(null);
      }}
    >
      <form
        onSubmit={(event) => {
          // Keeps the browser from sending the form and loading the page anew.
          event.preventDefault();
          apply();
        }}
      >
        <label>
          Query
          <input
            ref={input}
            data-testid="query-input"
            aria-label="Query"
            aria-invalid={!!error}
            spellCheck={false}
            autoCapitalize="none"
            autoComplete="off"
            placeholder={PLACEHOLDERS[g.lang]}
            value={text}
            onChange={({ target }) => type(target.value)}
            onKeyDown={({ key }) => key === 'Escape' && setFocus(false)}
          />
        </label>
        <Button
          type="submit"
          size="small"
          data-testid="query-run"
          onMouseDown={(event) => event.preventDefault()}
        >
          Search
        </Button>
      </form>
      {error && (
        <p role="alert" data-testid="query-error" className={styles.error}>
          {error}
        </p>
      )}
      {hasFocus && (
        <Completions
          text={text}
          lang={g.lang}
          tables={tables}
          onPick={(next) => {
            // A picked letter counts as typing: it changes the draft but does not run the search.
            // The focus goes back to the field to go on from there.
            type(next);
            input.current?.focus();
          }}
        />
      )}
    </div>
  );
}

interface CompletionsProps {
  text: string;
  lang: GuidedSearch['lang'];
  tables: WordTables;
  onPick(text: string): void;
}

/** The letters that can follow an "@", with what each would find. */
function Completions({ text, lang, tables: { table, opts }, onPick }: CompletionsProps) {
  const hebrew = lang === 'hebrew-ot';
  const code = useMemo(() => codeAtEnd(text, hebrew), [text, hebrew]);
  // Null both when there is no code at the end of the text and when its word is unknown. The two
  // returns after this tell them apart: the first shows nothing, the second names the word.
  const columns = useMemo(() => {
    const { lemma = null, feats = {} } = code?.word ?? {};
    const found = lemma && findTypedWord(opts, lemma);
    if (!code || (lemma && !found)) return null;
    return code.columns.map(({ field, letters }) => {
      // Parts of speech are counted without the features chosen so far, so each one shows its full
      // number. The other columns are counted together with those features.
      const word = guidedWord({ lemma: found, feats: field === 'pos' ? {} : feats });
      const search = { ...newGuidedSearch('form', lang), words: [word] };
      const values = { [field]: letters.map(({ value }) => value) };
      // Runs the counting through in one go during drawing, for one field at a time and only for
      // the letters on offer.
      const counts = runGeneratorSync(featureCounts(table, search, 0, [field], values))[field];
      // A value without a count is taken as 0 and filtered out next, so the menu lists only
      // letters that find something.
      const listed = letters.map((it) => ({ ...it, count: counts?.[it.value] ?? 0 }));
      return { field, listed: listed.filter(({ count }) => count > 0) };
    });
  }, [code, table, opts, lang]);

  if (!code) return null;
  if (!columns) return <p className={styles.menu}>No such word: {code.word.lemma?.value}</p>;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: a press must leave the focus in the field.
    <div
      data-testid="query-menu"
      className={styles.menu}
      onMouseDown={(event) => event.preventDefault()}
    >
      {columns.map(({ field, listed }) => (
        <section key={field} data-testid={`query-col-${field}`}>
          <h4>{field === 'pos' ? 'part of speech' : FEATURE_FIELD_LABELS[field]}</h4>
          {listed.length === 0 && <p>none</p>}
          {listed.map(({ letter, value, count }) => (
            <button
              key={letter}
              type="button"
              aria-pressed={code.word.feats[field] === value}
              onClick={() => onPick(withValue(text, hebrew, code, field, value))}
            >
              <code>{letter}</code> {value} <small>{count.toLocaleString()}</small>
            </button>
          ))}
        </section>
      ))}
    </div>
  );
}

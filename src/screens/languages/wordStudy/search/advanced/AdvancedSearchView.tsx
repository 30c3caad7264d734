/*
 * Builds and runs a search for up to four neighbouring words in the Greek or the Hebrew text. The
 * form has no state of its own: it is drawn from `state`, and each edit goes out through `onState`
 * as just the fields that changed, which the caller has to merge. `AdvancedSearchView` fills the
 * gaps in the state with defaults and waits for the word tables; `Search` then draws the rows and
 * the results. Pressing Search stores a copy of the query as `ran`, and the results come from that
 * copy, so editing a row does not disturb them.
 */
import { marks } from '@contract/marks';
import type { MorphCorpusId, MorphField } from '@contract/morphology';
import { featureValues } from '@core/morphology/corpus/choices';
import { guidedWord, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { runMorphQuery } from '@core/morphology/corpus/runQuery';
import Button from '@mui/material/Button';
import Checkbox from '@mui/material/Checkbox';
import CircularProgress from '@mui/material/CircularProgress';
import FormControlLabel from '@mui/material/FormControlLabel';
import ToggleButton from '@mui/material/ToggleButton';
import ToggleButtonGroup from '@mui/material/ToggleButtonGroup';
import { Fragment, useMemo, useRef } from 'react';
import type { PickedWord } from '../../picker/WordPicker';
import { WordTablesProblem } from '../../picker/WordTablesProblem';
import { useWordTables, type WordTables } from '../../picker/wordTables';
import { Bibliography } from '../../sources/Bibliography';
import { SourceOrderContext } from '../../sources/SourceTag';
import { morphSearchSources } from '../../sources/sources';
import type { StudiedWord } from '../../word/WordView';
import type { FeatureValues } from '../guided/FieldPickers';
import { AGREEMENT_FIELDS } from '../guided/steps/patternSteps';
import { type OfferedValues, offeredValues, useFeatureCounts } from '../guided/useFeatureCounts';
import type { AdvancedQuery, AdvancedState } from '../searchState';
import { useScrollMemory } from '../useScrollMemory';
import { AdvancedResults } from './AdvancedResults';
import styles from './AdvancedSearchView.module.css';
import { AdvancedZeroResults } from './AdvancedZeroResults';
import {
  advancedToQuery,
  asksSomething,
  FRESH_ROW,
  fieldsFor,
  replaceAt,
  setFeat,
} from './advancedQuery';
import { Connection } from './Connection';
import { searchLists } from './syntaxLists';
import { WordRow } from './WordRow';

interface Props {
  state: AdvancedState;
  onState(change: AdvancedState): void;
  onStudyWord(word: StudiedWord): void;
}

const MOST_ROWS = 4;
/**
 * Defaults for whatever the state leaves out: one empty word in the Greek text. The links between
 * words have one entry fewer than the rows, hence the empty lists. Being a constant, it also gives
 * the same `rows` array on each render, which keeps the memos that depend on it from running
 * again.
 */
const FRESH: AdvancedQuery = {
  corpus: 'greek-nt',
  rows: [FRESH_ROW],
  gaps: [],
  agree: [],
  same: [],
};

/** Up to four words in a row, each with all that the corpus knows of it. */
export function AdvancedSearchView({ state, onState, onStudyWord }: Props) {
  const query: AdvancedQuery = { ...FRESH, ...onlyQuery(state) };
  // Until either `tables` or `problem` is there, the view shows a spinner. The corpus switch stays
  // outside that condition, so the other text can be chosen even when loading has failed.
  const { tables, problem } = useWordTables(query.corpus);
  const hebrew = query.corpus === 'hebrew-ot';
  const view = useRef<HTMLDivElement>(null);
  // The search is rendered only once the tables are there, so the hook is also told whether they
  // are; before that the view lacks the content the saved position refers to.
  useScrollMemory(view, state.scroll, !!tables, (scroll) => onState({ scroll }));
  // Kept in a memo because this is a context value: a new object on each render would make its
  // consumers render again.
  const sources = useMemo(() => ({ order: morphSearchSources(hebrew) }), [hebrew]);

  return (
    <SourceOrderContext value={sources}>
      <div
        ref={view}
        data-testid="morph-advanced"
        className={styles.view}
        {...{ [marks.noAutolink]: '' }}
      >
        <header className={styles.summary}>
          Up to four words, by lemma, parsing, meaning and place in the sentence
          <ToggleButtonGroup
            exclusive
            size="small"
            aria-label="Text to search"
            value={query.corpus}
            onChange={(_event, corpus: MorphCorpusId | null) =>
              corpus && onState({ ...FRESH, corpus })
            }
          >
            <ToggleButton value="greek-nt">Greek NT</ToggleButton>
            <ToggleButton value="hebrew-ot">Hebrew OT</ToggleButton>
          </ToggleButtonGroup>
        </header>
        {problem && <WordTablesProblem {...problem} />}
        {!tables && !problem && <CircularProgress aria-label="Loading the word tables" />}
        {tables && (
          <>
            <Search
              state={state}
              query={query}
              tables={tables}
              onState={onState}
              onStudyWord={onStudyWord}
            />
            <Bibliography order={sources.order} />
            {!hebrew && (
              <p className={styles.note}>
                A word is “part of” the constituent that contains it: in “the word of God” as an
                object, “God” is part of the object.
              </p>
            )}
          </>
        )}
      </div>
    </SourceOrderContext>
  );
}

function Search({
  state,
  query,
  tables,
  onState,
  onStudyWord,
}: Props & {
  query: AdvancedQuery;
  tables: WordTables;
}) {
  const { table } = tables;
  const { corpus, rows, gaps, agree, same } = query;
  const { withKetiv = false, wholeSentence = false, bookFilter = null, page = 0 } = state;
  // The values and lists depend on the tables alone, so typing in a row does not compute them
  // again.
  const values = useMemo(() => featureValues(table), [table]);
  const lists = useMemo(() => searchLists(tables), [tables]);
  const choices = useMemo(() => choicesOf(corpus, rows, values), [corpus, rows, values]);
  const counts = useFeatureCounts(table, choices);

  // After a switch to the other text, the last query run still belongs to the former one and must
  // not be put to this table. It is ignored rather than deleted.
  const ran = state.ran?.corpus === corpus ? state.ran : null;
  // Runs again when the query run, the table or one of the two options changes. The options are
  // read from the live state and not from `ran`, so ticking their boxes takes effect without
  // pressing Search.
  const result = useMemo(
    () => ran && runMorphQuery(table, advancedToQuery(ran, table, { withKetiv, wholeSentence })),
    [ran, table, withKetiv, wholeSentence],
  );

  // Makes `next` both the query in the form and the one that was run, which is why a suggestion
  // from the empty result can be passed straight in. The book filter and page belonged to the
  // former result and are reset, or the new one could open on a page it does not have.
  const run = (next: AdvancedQuery) => onState({ ...next, ran: next, bookFilter: null, page: 0 });
  const setRow = (at: number, row: AdvancedQuery['rows'][number]) =>
    onState({ rows: replaceAt(rows, at, row) });
  // Used when a picked word belongs to the other text. The rows and links cannot carry over, so
  // the search starts afresh in the word's own corpus with that word as its only row.
  const startWith = (word: PickedWord) =>
    onState({ ...FRESH, corpus: word.lang ?? corpus, rows: [{ ...FRESH_ROW, lemma: word }] });

  // Removes a row together with one link, so that the links stay one fewer than the rows.
  function remove(at: number) {
    // Link n joins rows n and n + 1. Removing row 2 drops link 1, the one to the row before it;
    // the first row has none before it, so link 0 goes instead. With three rows, removing the
    // middle one drops link 0, and the former link 1 then joins the two that are left.
    const pair = Math.max(0, at - 1);
    const without = <T,>(items: T[], gone: number) => items.filter((_, index) => index !== gone);
    onState({
      rows: without(rows, at),
      gaps: without(gaps, pair),
      agree: without(agree, pair),
      same: without(same, pair),
    });
  }

  return (
    <>
      {rows.map((row, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a row is what stands in its place.
        <Fragment key={at}>
          {at > 0 && (
            <Connection
              gap={gaps[at - 1] ?? 0}
              agree={agree[at - 1] ?? []}
              isSameClause={same[at - 1] ?? false}
              fields={AGREEMENT_FIELDS[corpus]}
              hasClauses={!!table.syn}
              onGap={(gap) => onState({ gaps: replaceAt(gaps, at - 1, gap) })}
              onAgree={(fields) => onState({ agree: replaceAt(agree, at - 1, fields) })}
              onSameClause={(isOn) => onState({ same: replaceAt(same, at - 1, isOn) })}
            />
          )}
          <WordRow
            index={at}
            counts={hasCounts(row) ? counts[at] : undefined}
            onChange={(next) => setRow(at, next)}
            onOtherWord={startWith}
            onRemove={rows.length > 1 ? () => remove(at) : undefined}
            row={row}
            tables={tables}
            values={values}
            lists={lists}
          />
        </Fragment>
      ))}
      <div className={styles.summary}>
        {rows.length < MOST_ROWS && (
          <Button
            onClick={() =>
              onState({
                rows: [...rows, FRESH_ROW],
                gaps: [...gaps, 0],
                agree: [...agree, []],
                same: [...same, false],
              })
            }
          >
            Add a word
          </Button>
        )}
        <Button
          variant="contained"
          data-testid="morph-search"
          disabled={!rows.some(asksSomething)}
          onClick={() => run(query)}
        >
          Search
        </Button>
        {!table.hebrew && table.syn && rows.length > 1 && (
          <FormControlLabel
            label="across verses, within the sentence"
            control={
              <Checkbox
                size="small"
                checked={wholeSentence}
                onChange={({ target }) => onState({ wholeSentence: target.checked, page: 0 })}
              />
            }
          />
        )}
        {table.hebrew && (
          <FormControlLabel
            label="Include ketiv"
            title="By default the text searched is the one read (the qere). Tick to count the written forms (ketiv) as well."
            control={
              <Checkbox
                size="small"
                checked={withKetiv}
                onChange={({ target }) => onState({ withKetiv: target.checked, page: 0 })}
              />
            }
          />
        )}
      </div>
      {result && ran && (
        <AdvancedResults
          corpus={table}
          title={titleOf(ran)}
          includeKetiv={table.hebrew && withKetiv}
          onBook={(book) => onState({ bookFilter: book, page: 0 })}
          onPage={(next) => onState({ page: next })}
          result={result}
          bookFilter={bookFilter}
          page={page}
          onStudyWord={onStudyWord}
        />
      )}
      {result?.total === 0 && ran && (
        <AdvancedZeroResults
          corpus={table}
          query={ran}
          options={{ withKetiv, wholeSentence }}
          onTry={run}
        />
      )}
    </>
  );
}

/**
 * Picks the query's own fields out of the state and drops the unset ones. An undefined field left
 * in would overwrite its default when spread over `FRESH`.
 */
function onlyQuery(state: AdvancedState): Partial<AdvancedQuery> {
  const { corpus, rows, gaps, agree, same } = state;
  const given = Object.entries({ corpus, rows, gaps, agree, same });
  // An empty list counts as true in this test, so lists that were emptied on purpose are kept.
  return Object.fromEntries(given.filter(([, value]) => value));
}

/**
 * Whether value counts are worked out for a row. They rest on lemma and features alone, so a row
 * with just a meaning or a syntax choice gets none.
 */
const hasCounts = ({ lemma, feats }: AdvancedQuery['rows'][number]) =>
  !!lemma || Object.keys(feats).length > 0;

/** Each word is counted by itself. */
function choicesOf(
  lang: MorphCorpusId,
  rows: AdvancedQuery['rows'],
  values: FeatureValues,
): OfferedValues[][] {
  // Entry n of the answer belongs to row n, and a row without counts still yields an empty list to
  // keep the places in step.
  return rows.map((row) => {
    if (!hasCounts(row)) return [];
    const { lemma, feats } = row;
    // A search of one word, whatever the other rows say. The row's meaning and syntax are left
    // out, so the numbers beside the values do not reflect them.
    const search = { ...newGuidedSearch('form', lang), words: [guidedWord({ lemma, feats })] };
    // The fields offered depend on the part of speech chosen, as they do in the row itself; both
    // must ask `fieldsFor` in the same way for each dropdown to find its counts.
    const fields: MorphField[] = ['pos', ...fieldsFor(lang, feats.pos)];
    // For each value on offer, the callback gives the features as they would be with that value
    // chosen, using the same `setFeat` that the row applies on a real choice.
    return offeredValues(search, 0, fields, values, (field, value) =>
      setFeat(lang, feats, field, value),
    );
  });
}

/**
 * Takes the first form of each lemma and skips rows without one: a lemma with the values "a" and
 * "b" followed by one with "c" gives "a c". With no lemma at all the title is empty.
 */
const titleOf = ({ rows }: AdvancedQuery) =>
  rows.flatMap(({ lemma }) => [lemma?.value ?? []].flat().slice(0, 1)).join(' ');

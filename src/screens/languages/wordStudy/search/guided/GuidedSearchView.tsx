/*
 * Shows the guided search as a growing list of questions, with the results underneath. The search
 * itself lives in the state passed in: each change goes up through onState and comes back as a new
 * state, from which the results, the sentence and the counts are derived again. Until the word
 * tables are loaded the stored search stands in, so the band and the first questions can already
 * be drawn. After that the completed search is used, and it is written back once if completing
 * changed it.
 */
import { marks } from '@contract/marks';
import type { MorphField } from '@contract/morphology';
import type { GuidedSearch } from '@contract/morphologySearch';
import { featureValues } from '@core/morphology/corpus/choices';
import { isEmptySearch, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import { guidedFields } from '@core/morphology/corpus/plainTerms';
import { scopeCounts } from '@core/morphology/corpus/searchCounts';
import CircularProgress from '@mui/material/CircularProgress';
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { scrollToStart } from '@/kit/userScroll';
import {
  listSavedSearches,
  type SavedMorphSearch,
  subscribeSavedSearches,
} from '@/shared/corpus/savedSearches';
import { getLastWord } from '@/shared/words/lastWord';
import { afterPaint } from '@/utils/afterPaint';
import { GuideStep } from '../../GuideStep';
import { WordTablesProblem } from '../../picker/WordTablesProblem';
import { useWordTables } from '../../picker/wordTables';
import { Bibliography } from '../../sources/Bibliography';
import { SourceOrderContext } from '../../sources/SourceTag';
import { morphSearchSources } from '../../sources/sources';
import { TestamentChoice } from '../../TestamentChoice';
import { chapterWordLoader } from '../../verseWords';
import type { StudiedWord } from '../../word/WordView';
import { findResults, searchSentence } from '../results/findResults';
import { GuidedResults } from '../results/GuidedResults';
import { SearchActions } from '../results/SearchActions';
import { SearchBand } from '../results/SearchBand';
import type { GuidedState } from '../searchState';
import { useScrollMemory } from '../useScrollMemory';
import { completeSearch, setFeature } from './editSearch';
import type { FeatureValues } from './FieldPickers';
import styles from './GuidedSearchView.module.css';
import { QueryBar } from './QueryBar';
import { StartStep } from './StartStep';
import { formSteps } from './steps/formSteps';
import { patternSteps } from './steps/patternSteps';
import { readingSteps } from './steps/readingSteps';
import type { Step, StepContext } from './steps/step';
import { usageSteps } from './steps/usageSteps';
import { whereStep } from './steps/whereStep';
import { wordSteps } from './steps/wordSteps';
import { type OfferedValues, offeredValues, useFeatureCounts } from './useFeatureCounts';

interface Props {
  state: GuidedState;
  /** Another screen has asked for the search: its questions are answered, and the results come first. */
  isAnswer: boolean;
  onState(change: Partial<GuidedState>): void;
  onAdvanced(search: GuidedSearch | null): void;
  onStudyWord(word: StudiedWord): void;
}

/** Leads to a search by questions, and shows its results below them. */
export function GuidedSearchView({ state, isAnswer, onState, onAdvanced, onStudyWord }: Props) {
  const { openBooks = {} } = state;
  const lang = state.g?.lang ?? 'greek-nt';
  const { tables, problem } = useWordTables(state.g ? lang : null);
  const stored = state.g ?? null;
  // Null until there is both a search and its tables. What needs the corpus checks g, what only
  // needs the questions uses search.
  const g = useMemo(() => stored && tables && completeSearch(stored, tables), [stored, tables]);
  const search = g ?? stored;
  const corpus = tables?.table;

  // Stores the completed search. The comparison is by identity, so writing stops as soon as
  // completeSearch hands back the very object it was given; a fresh copy each time would keep the
  // view updating without end.
  const keepCompleted = useEffectEvent(() => {
    if (g && g !== stored) onState({ g });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: it runs for each completed search.
  useEffect(keepCompleted, [g]);

  // Null for an empty search too, so neither the results nor the scroll to them appear before
  // something is asked.
  const found = useMemo(
    () => (corpus && g && !isEmptySearch(g) ? findResults(corpus, g) : null),
    [corpus, g],
  );
  const sentence = useMemo(() => (corpus && g ? searchSentence(g, corpus) : ''), [corpus, g]);
  const values = useMemo(() => (corpus ? featureValues(corpus) : {}), [corpus]);
  const scopes = useMemo(() => (found ? scopeCounts(lang, found.whole) : {}), [found, lang]);
  const choices = useMemo(() => choicesOf(g, values), [g, values]);
  const counts = useFeatureCounts(corpus, choices);
  // Kept for as long as the language stays the same, so the results below get the same loader at
  // each drawing.
  const getWords = useMemo(() => chapterWordLoader(lang), [lang]);
  const saved = useSavedSearches();
  const lastWord = getLastWord();
  const view = useRef<HTMLDivElement>(null);
  // The third argument tells when the page has its content: at once without a search, otherwise
  // when the tables are there.
  useScrollMemory(view, state.scroll, !state.g || !!tables, (scroll) => onState({ scroll }));

  const results = useRef<HTMLElement>(null);
  // Stays true while an answered search has results, so the effect below scrolls when they first
  // appear and not again at every change that still has results.
  const startsAtResults = isAnswer && found !== null;
  useEffect(() => {
    // By then the band has told its height, below which they begin.
    if (startsAtResults) afterPaint(() => results.current?.scrollIntoView());
  }, [startsAtResults]);

  // An edit within one language keeps the opened books. Another language has other books, so they
  // are closed.
  const change = (next: GuidedSearch) =>
    onState(next.lang === lang ? { g: next } : { g: next, openBooks: {} });
  // Closes the books even when the language is the same, and with null goes back to the first
  // question alone.
  const startOver = (next: GuidedSearch | null) => onState({ g: next, openBooks: {} });

  /** The choice that was pressed is gone then: the keys go on from the top of the new search. */
  function start(next: GuidedSearch) {
    // The search tested next is still that of the present drawing, so it tells whether there was
    // one before this press. If there was, the focus and the scroll position stay where they are.
    startOver(next);
    if (search) return;
    // The focus must not scroll by itself, because the next line moves the view.
    view.current?.focus({ preventScroll: true });
    scrollToStart(view.current);
  }

  // The list grows with what is known: only the first question without a search, then the
  // Testament, then the questions of the chosen start once the tables are loaded, and the place
  // last, when the search asks something.
  function steps(): Step[] {
    const first: Step = {
      question: 'What do you want to find?',
      testid: 'step-start',
      children: <StartStep search={search} onStart={start} saved={saved} lastWord={lastWord} />,
    };
    if (!search) return [first];
    // A search from a word being read takes its language from that word, so the Testament is not
    // asked.
    const testament = search.start === 'reading' ? [] : [testamentStep(search, startOver)];
    if (!tables || !g) return [first, ...testament];

    const context: StepContext = { g, tables, values, counts, scopes, onChange: change };
    // Only the function for the chosen start is called. The reading steps also need the last
    // opened word and are left out without one; a paragraph below the steps then says how to get
    // it.
    const ofStart = {
      word: wordSteps,
      form: formSteps,
      use: usageSteps,
      pattern: patternSteps,
      reading: () => (lastWord ? readingSteps(context, lastWord) : []),
    }[g.start](context);
    return [first, ...testament, ...ofStart, ...(isEmptySearch(g) ? [] : [whereStep(context)])];
  }

  // A stable object, since a new one at each drawing would make everything that reads the context
  // draw again.
  const sources = useMemo(() => ({ order: morphSearchSources(lang === 'hebrew-ot') }), [lang]);
  return (
    <SourceOrderContext value={sources}>
      <div
        ref={view}
        tabIndex={-1}
        data-testid="morph-guide"
        className={styles.view}
        {...{ [marks.noAutolink]: '' }}
      >
        <SearchBand
          search={search}
          onChange={change}
          corpus={corpus}
          found={found}
          sentence={sentence}
          view={view}
        >
          {search && (
            <SearchActions
              search={search}
              isSaved={saved.some(({ title }) => title === sentence)}
              onChange={(next) => (next ? change(next) : startOver(null))}
              onAdvanced={() => onAdvanced(search)}
              corpus={corpus}
              found={found}
              sentence={sentence}
              getWords={getWords}
              view={view}
              onStudyWord={onStudyWord}
            />
          )}
        </SearchBand>
        {tables && g && <QueryBar key={lang} g={g} tables={tables} onApply={startOver} />}
        {steps().map((step, index) => (
          <GuideStep key={step.testid} n={index + 1} {...step} />
        ))}
        {search?.start === 'reading' && !lastWord && (
          <p>
            Open a word in the Greek New Testament or the Hebrew Old Testament (click it), then come
            back: it will be offered here.
          </p>
        )}
        {problem && <WordTablesProblem {...problem} />}
        {search && !tables && !problem && <CircularProgress aria-label="Loading the word tables" />}
        {found && corpus && g && (
          <GuidedResults
            ref={results}
            search={g}
            result={found.result}
            onOpenBooks={(books) => onState({ openBooks: books })}
            onTry={startOver}
            corpus={corpus}
            getWords={getWords}
            openBooks={openBooks}
            onStudyWord={onStudyWord}
          />
        )}
        <Bibliography order={sources.order} />
      </div>
    </SourceOrderContext>
  );
}

/**
 * Choosing a Testament begins a new search of the same kind. Only the start is carried over, so
 * the words and features chosen so far are dropped.
 */
function testamentStep(
  { start, lang }: GuidedSearch,
  onStart: (search: GuidedSearch) => void,
): Step {
  return {
    question: 'In which Testament?',
    testid: 'step-lang',
    children: (
      <TestamentChoice
        testid="lang"
        value={lang}
        onChange={(chosen) => onStart(newGuidedSearch(start, chosen))}
      />
    ),
  };
}

/** The form of a whole word, and of one that is being read, is not chosen field by field. */
function choicesOf(search: GuidedSearch | null, values: FeatureValues): OfferedValues[][] {
  // An empty list here means that there are no choices to count: before a completed search exists,
  // for a word being read, and for a whole word until it is narrowed.
  if (!search || search.start === 'reading' || (search.start === 'word' && !search.narrow))
    return [];
  // One list per word. The part of speech comes first, followed by the fields that fit the word's
  // present features.
  return search.words.map(({ feats }, position) => {
    const fields: MorphField[] = ['pos', ...guidedFields(search.lang, feats.pos, feats)];
    // The function passed in answers what the word's features would be if the value were chosen.
    // It works on a changed search and leaves the real one alone.
    return offeredValues(search, position, fields, values, (field, value) => {
      return setFeature(search, position, field, value).words[position]?.feats ?? {};
    });
  });
}

/**
 * Reads the list once for the first drawing and again at each notice of a change. The effect hands
 * back what the subscription returns, which React calls when the view goes away.
 */
function useSavedSearches(): SavedMorphSearch[] {
  const [saved, setSaved] = useState(listSavedSearches);
  useEffect(() => subscribeSavedSearches(() => setSaved(listSavedSearches())), []);
  return saved;
}

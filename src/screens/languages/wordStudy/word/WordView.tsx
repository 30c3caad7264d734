/*
 * Turns a request or a pick into a choice of corpus and word, loads that corpus's tables, finds
 * the word's row in them and draws its study, or the picker when there is none. The choice is the
 * state that drives the rest: the tables follow its corpus, the row follows tables and word, and
 * the study follows the row. New navigation data replaces the choice during rendering, and an
 * effect reports the outcome to the parent once loading has ended.
 */
import { marks } from '@contract/marks';
import type { MorphCorpusId } from '@contract/morphology';
import type { WordOption } from '@core/morphology/words/wordOptions';
import type { Language } from '@core/text/wordLanguage';
import CircularProgress from '@mui/material/CircularProgress';
import { useDeferredValue, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { scrollToStart } from '@/kit/userScroll';
import { type PickedWord, WordPicker } from '../picker/WordPicker';
import { WordTablesProblem } from '../picker/WordTablesProblem';
import { useWordTables } from '../picker/wordTables';
import { useOpenSections } from '../sections/openSections';
import { corpusOf, findRequestedWord, isSameWord } from './findRequestedWord';
import { WordStudyContext } from './studyContext';
import { useStudiedWord } from './useStudiedWord';
import { WordChoice } from './WordChoice';
import { WordQuestions } from './WordQuestions';
import styles from './WordView.module.css';
import './registerSections';

export interface StudiedWord {
  strong?: string | null;
  lemma?: string | null;
  lang?: Language | null;
}

export interface WordRequest extends StudiedWord {
  /** The parsing code of the form in question. */
  parse?: string;
  _ts?: number;
}

interface WordViewProps {
  /** The word to show; a newer `_ts` asks for it again. */
  navigationData: WordRequest | null;
  /** Searches for every form of the word. */
  onSearch(row: WordOption): void;
  /** Called with each word that is shown. */
  onShown(word: StudiedWord): void;
}

/**
 * Both fields change together, since a word is looked up in the tables of the corpus beside it.
 */
interface Choice {
  corpus: MorphCorpusId | null;
  /** A request waits here for the list of words. */
  word: WordOption | StudiedWord | null;
}

/** The study of one word, question by question. */
export function WordView({ navigationData, onSearch, onShown }: WordViewProps) {
  const [choice, setChoice] = useState<Choice>(() => choiceFor(navigationData));
  const { tables, problem } = useWordTables(choice.corpus);
  // Stays empty until both the tables and a word are there, so the lookup runs again by itself
  // when the tables arrive.
  const row = useMemo(
    () => tables && choice.word && findRequestedWord(tables.opts, choice.word),
    [tables, choice.word],
  );

  const [request, setRequest] = useState(navigationData);
  // Compares by identity, so a new request object counts even if it names the same word. The
  // request is stored first because setting state while rendering makes React render again at
  // once; without that the condition would hold forever.
  if (request !== navigationData) {
    setRequest(navigationData);
    const asked = choiceFor(navigationData);
    // A request without a word leaves the present study alone, and so does one for the word on
    // view, which needs no new lookup.
    if (asked.word && !(row && isSameWord(row, asked.word))) setChoice(asked);
  }

  // A problem ends the waiting too, so that the picker and the message can appear instead of an
  // endless spinner.
  const isWaiting = !!choice.word && !tables && !problem;
  // Lets the effect call the newest onShown without running again whenever the parent passes a new
  // function.
  const report = useEffectEvent(onShown);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a request for the word on view is answered too.
  useEffect(() => {
    // A word that was not found is reported as nulls. Before a corpus is chosen nothing is
    // reported.
    if (choice.corpus && !isWaiting) report(row ? wordOf(row) : { strong: null, lemma: null });
  }, [choice.corpus, isWaiting, row, navigationData]);

  const view = useRef<HTMLDivElement>(null);
  const study = useStudiedWord(tables, row);
  // Open questions take long to draw, so the summary does not wait for them.
  const studyLater = useDeferredValue(study, null);
  // With no section open there is little to draw, so the lower part gets the study at once.
  // Otherwise it may lag behind the summary, which is why the drawing below checks that both are
  // of the same row.
  const studyBelow = useOpenSections().length > 0 ? studyLater : study;

  // The parsing code belongs to the requested word, so it is dropped once another word has been
  // picked.
  const isRequested = row && navigationData && isSameWord(row, navigationData);
  const formCode = isRequested ? navigationData.parse : undefined;

  function pick(word: PickedWord | null) {
    const corpus = word?.lang ?? choice.corpus;
    // A word of the other corpus is found again among the words of that one.
    setChoice({ corpus, word: word && corpus !== choice.corpus ? wordOf(word) : word });
    scrollToStart(view.current);
  }

  function askForWord(): void {
    // The picker is not in the page while a study is shown. The state must be flushed first, or
    // the next line would find no input to focus.
    flushSync(() => setChoice({ ...choice, word: null }));
    view.current?.querySelector('input')?.focus();
  }

  return (
    <div
      ref={view}
      data-testid="word-study"
      {...{ [marks.noAutolink]: '' }}
      className={styles.view}
    >
      {study ? (
        <WordStudyContext value={study}>
          <WordQuestions
            key={String(study.row.value)}
            below={studyBelow?.row === study.row ? studyBelow : null}
            formCode={formCode}
            onAnotherWord={askForWord}
            onSearch={() => onSearch(study.row)}
          />
        </WordStudyContext>
      ) : (
        <>
          <p className={styles.prompt}>
            {isWaiting ? (
              <>
                <CircularProgress size={18} /> Loading the word…
              </>
            ) : (
              'Choose a word, or open Word Study from any word card.'
            )}
          </p>
          {!isWaiting && (
            <WordChoice
              corpus={choice.corpus}
              onCorpus={(corpus) => setChoice({ corpus, word: null })}
            >
              {problem && <WordTablesProblem {...problem} />}
              <WordPicker
                options={tables?.opts ?? []}
                value={null}
                onChange={pick}
                label="The word"
                loading={!tables && !problem}
                testid="ws-word-input"
                lang={choice.corpus ?? undefined}
                table={tables?.table}
              />
            </WordChoice>
          )}
        </>
      )}
    </div>
  );
}

/**
 * Either a number or a lemma is enough for a request; with neither, no corpus is loaded and the
 * user is asked to choose.
 */
function choiceFor(request: WordRequest | null): Choice {
  if (!request?.strong && !request?.lemma) return { corpus: null, word: null };
  const { strong, lemma } = request;
  return { corpus: corpusOf(request), word: { strong, lemma } };
}

/**
 * The reverse of the lookup: reduces a row to what can find it again. A Hebrew row gives its own
 * lemma, a Greek one its value, or its lemma if the value is empty.
 */
function wordOf({ kind, num, lemma, value }: WordOption): StudiedWord {
  const isHebrew = kind === 'strong';
  return {
    strong: num,
    lemma: isHebrew ? lemma : String(value || lemma),
    lang: isHebrew ? 'hebrew' : 'greek',
  };
}

/*
 * Shows the whole result of a research question: its heading and actions, the written answer,
 * Scripture references, source cards and follow-up questions. Each source that the service used is
 * first joined with the library passage it came from, and the sources are then parted into cited
 * ones and those only read. The answer is set to null when it is a failure text, and everything
 * below goes by that value. One piece of state, the number of the expanded card, ties the badges
 * in the answer to the cards: a badge opens its card and scrolls to it.
 */
import { plural } from '@core/text/plural';
import ForwardIcon from '@mui/icons-material/ArrowForward';
import ResearchIcon from '@mui/icons-material/AutoAwesome';
import SavedIcon from '@mui/icons-material/Bookmark';
import SaveIcon from '@mui/icons-material/BookmarkBorder';
import CopyIcon from '@mui/icons-material/ContentCopy';
import PrintIcon from '@mui/icons-material/Print';
import { Chip, Divider, IconButton, Tooltip } from '@mui/material';
import { type ReactElement, useRef, useState } from 'react';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { openBibleRefText } from '@/scripture/navigation';
import type { ContextPassage, LibraryPassage, OnlineResult } from '@/shared/search/backend/results';
import { saveAssistantAnswer } from '@/store/study/myStudySavers';
import { useMyStudySave } from '@/store/study/useMyStudySave';
import { COPY_FAILED, copyToClipboard } from '@/utils/clipboard';
import { citedSources, findPassageForSource, isFailureAnswer } from '../library/answerText';
import { AnswerBody, asAssistantSource } from './AnswerBody';
import { answerText, printAnswer, today } from './answerExports';
import styles from './ResearchAnswerView.module.css';
import { SourceCard } from './SourceCard';

const NO_SUMMARY =
  'The summary could not be generated, but the search itself succeeded — the passages and sources below are the full result.';

/**
 * Setting the state does not open the card at once. The wait lets React draw the expanded card
 * before the page scrolls to it.
 */
const SCROLL_DELAY_MS = 100;

export interface Source extends ContextPassage {
  /** The passage that it was taken from, which can be opened. */
  found?: LibraryPassage;
}

interface Props {
  result: OnlineResult;
  onFollowUp(question: string): void;
  onOpen(passage: LibraryPassage): void;
}

/** A written answer with the sources that it cites, and below them what else was read for it. */
export function ResearchAnswerView({ result, onFollowUp, onOpen }: Props) {
  const { query, passages, topics, subQueries, bibleReferences } = result;
  // The index of the one open card, or null. Opening a card therefore closes the one that was open
  // before.
  const [expanded, setExpanded] = useState<number | null>(null);
  const view = useRef<HTMLElement>(null);
  // A failure text must not be shown, saved or printed as if it were an answer.
  const answer = isFailureAnswer(result.answer) ? null : result.answer;
  // The quoted passages are searched too, since a source may come from them and not from the
  // ranked passages. A source without a match keeps its card but cannot be opened.
  const sources: Source[] = result.aiContext.map((source) => ({
    ...source,
    found: findPassageForSource(source, [...passages, ...result.quoted]),
  }));
  // With two sources, the answer "Climb [2]." cites the second and leaves the first as only read.
  // With no answer, all sources count as cited, so that they are still listed.
  const cited = citedSources(answer, sources);
  // Compares by identity, so this relies on citedSources handing back the same objects that it was
  // given.
  const onlyRead = sources.filter((source) => !cited.includes(source));

  // Finds the card by the data-source attribute that SourceCard sets to the source's index. The
  // search stays within this view, and nothing scrolls if the card or the view is gone by then.
  function showSource(number: number): void {
    setExpanded(number);
    setTimeout(() => {
      const card = view.current?.querySelector(`[data-source="${number}"]`);
      card?.scrollIntoView({ behavior: 'smooth', block: 'center' });
    }, SCROLL_DELAY_MS);
  }

  // Serves both lists, the cited and the uncited, so a badge's number can open a card in either.
  const drawSource = (source: Source) => (
    <SourceCard
      key={source.index}
      source={source}
      isExpanded={expanded === source.index}
      onToggle={() => setExpanded(expanded === source.index ? null : source.index)}
      onOpen={onOpen}
    />
  );

  // Without an answer the first chip says "3 sources" and not "3 sources cited", since nothing was
  // written that could cite them. The follow-up chips have the same handler for click and delete
  // because a MUI chip draws its delete icon, here an arrow, only when onDelete is given; the
  // arrow asks the question too.
  return (
    <article ref={view} className={styles.view}>
      <header className={`${styles.head} qm-noinvert`}>
        <small>
          <ResearchIcon fontSize="small" /> RESEARCH FINDINGS
        </small>
        <h2 data-no-autolink>{query}</h2>
        <div className={styles.row}>
          {cited.length > 0 && (
            <Chip size="small" label={plural(cited.length, 'source') + (answer ? ' cited' : '')} />
          )}
          {topics.map((topic) => (
            <Chip key={topic} size="small" label={topic} />
          ))}
          <HeadActions result={result} answer={answer} sources={sources} />
        </div>
      </header>
      {!answer && passages.length > 0 && <p className={styles.notice}>{NO_SUMMARY}</p>}
      {subQueries.length > 1 && (
        <div className={styles.row}>
          <small>Searched</small>
          {subQueries.map((part) => (
            <Chip key={part} size="small" variant="outlined" label={part} />
          ))}
        </div>
      )}
      {answer && (
        <AnswerBody answer={answer} sources={sources} onShowSource={showSource} onOpen={onOpen} />
      )}
      {bibleReferences.length > 0 && (
        <section className={styles.references}>
          <h3>Scripture References</h3>
          {bibleReferences.map(({ ref, context }) => (
            <Tooltip key={ref} title={context || ref} describeChild>
              <Chip size="small" label={ref} onClick={() => openBibleRefText(ref)} />
            </Tooltip>
          ))}
        </section>
      )}
      <Divider />
      {cited.length > 0 && <h3>Sources ({cited.length})</h3>}
      {cited.map(drawSource)}
      {onlyRead.length > 0 && (
        <>
          <h3>Also read, but not cited ({onlyRead.length})</h3>
          {onlyRead.map(drawSource)}
        </>
      )}
      {result.followUpQuestions.length > 0 && (
        <>
          <Divider />
          <section className={styles.row} aria-label="Continue researching">
            <small>Continue researching</small>
            {result.followUpQuestions.map((question) => (
              <Chip
                key={question}
                label={question}
                deleteIcon={<ForwardIcon />}
                onClick={() => onFollowUp(question)}
                onDelete={() => onFollowUp(question)}
              />
            ))}
          </section>
        </>
      )}
      <footer>
        <i>Quillmeridian Research · {today()}</i>
        <span>
          {plural(cited.length, 'source')} · {plural(passages.length, 'passage')} found
        </span>
      </footer>
    </article>
  );
}

interface HeadProps {
  result: OnlineResult;
  /**
   * Null also where the result holds a failure text, so use this and not result.answer.
   */
  answer: string | null;
  sources: readonly Source[];
}

function HeadActions({ result, answer, sources }: HeadProps) {
  const [copied, showCopied] = useBriefStatus();
  // The saved text has short marks: "[Source 3]" becomes "[3]". All the sources are saved, not
  // just the cited ones, and each keeps its index as its number, so the marks still point to the
  // right entries.
  const { outcome, save } = useMyStudySave('the answer', () =>
    saveAssistantAnswer({
      question: result.query,
      answer: answer?.replace(/\[Source (\d+)\]/g, '[$1]'),
      sources: sources.map(asAssistantSource),
      scope: 'library',
    }),
  );
  // Once the answer is saved, a click does nothing more. After a failure the button still works,
  // so the user can try again.
  const isSaved = outcome === 'saved';

  // The outcome shows as the name of the button for a while, then "Copy all" comes back.
  async function copyAll(): Promise<void> {
    const isCopied = await copyToClipboard(answerText(result, answer));
    showCopied(isCopied ? 'Copied' : COPY_FAILED);
  }

  return (
    <span className={styles.actions}>
      {answer && (
        <HeadAction
          name={{ none: 'Save', saved: 'Saved', failed: 'Could not save' }[outcome]}
          icon={isSaved ? <SavedIcon className={styles.gold} /> : <SaveIcon />}
          onClick={() => !isSaved && save()}
        />
      )}
      <HeadAction name={copied || 'Copy all'} icon={<CopyIcon />} onClick={copyAll} />
      <HeadAction name="Print" icon={<PrintIcon />} onClick={() => printAnswer(result, answer)} />
    </span>
  );
}

/**
 * The name is both the tooltip and the accessible label, so a change such as "Saved" reaches
 * screen readers as well.
 */
function HeadAction(props: { name: string; icon: ReactElement; onClick(): void }) {
  const { name, icon, onClick } = props;
  return (
    <Tooltip title={name}>
      <IconButton size="small" color="inherit" aria-label={name} onClick={onClick}>
        {icon}
      </IconButton>
    </Tooltip>
  );
}

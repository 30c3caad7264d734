/*
 * Puts the research page together around one session, which is made on mount and whose state
 * drives everything below. The header gets the session and the state; under it stands the
 * assistant, the examples or the results, depending on the mode and on whether there is a query.
 * The results reach the current query and the means to start another through a context.
 */
import { marks } from '@contract/marks';
import { useEffect, useMemo, useState } from 'react';
import { useContentStatus, useWhenBuilt } from '@/kit/ContentGate';
import type { ScreenProps } from '@/kit/screenProps';
import { installCopyWithSources } from '@/shared/assistant/copying/copyWithSources';
import { QmBotPanel } from '@/shared/assistant/QmBotPanel';
import { isLibrarySearchAvailable, LIBRARY_SEARCH_CONTENT } from '@/shared/library/librarySearch';
import { isBeingBuilt } from '@/store/contentStatus';
import { isPhoneApp } from '@/store/platform';
import { useSelected } from '@/utils/observable';
import { Examples } from '../Examples';
import { SECTION_CONTENT } from './find/sectionContent';
import { ResearchHeader } from './ResearchHeader';
import styles from './ResearchScreen.module.css';
import { ResearchContext } from './results/context';
import { ResearchResults } from './results/ResearchResults';
import { createResearchSession, type ResearchState } from './session';
import { useLibraryIndex } from './useLibraryIndex';

// Runs once, when the module is loaded, and not on each mount of the screen.
installCopyWithSources();

/**
 * Sections may read the same content, so the set keeps each path once. Built outside the
 * component, the list is the same array in each render.
 */
const SEARCHED = [
  ...new Set(
    Object.values(SECTION_CONTENT)
      .flat()
      .map(({ path }) => path),
  ),
];
const EXAMPLES = ['atonement', 'foreknowledge of God', 'Romans 8:29'];

/** One query, and all that the application holds on it; or a question to the assistant. */
export default function ResearchScreen({ navigationData }: ScreenProps<'RESEARCH'>) {
  // The function itself is passed, not its result, so React calls it for the first render only.
  // The effects below depend on the session staying the same object.
  const [session] = useState(createResearchSession);
  const state = useSelected(session.state, (current) => current);
  // In the "ask" mode the results are hidden, not removed, so what they hold survives a visit to
  // the assistant. They are mounted anew when the query changes, because it is their key.
  const { query, mode, sections } = state;
  // Keeps the same object while the query stays the same, so typing in the field does not hand a
  // new value to those who read the context.
  const actions = useMemo(() => ({ query, research: session.research }), [query, session]);
  // The note about searching by term needs an outright false here. An undefined, where the answer
  // is not known yet, shows no note.
  const hasIndex = useLibraryIndex(isLibrarySearchAvailable);
  const missing = useContentStatus()(LIBRARY_SEARCH_CONTENT);
  useWhenBuilt(SEARCHED, session.runAgain);

  // What start returns is handed to React as the cleanup of the effect. This effect stands before
  // the next one, so on mount the session is started before a saved answer is opened in it.
  useEffect(() => session.start(), [session]);
  useEffect(() => {
    // Runs again for new navigation data, so a saved answer can also be opened while the screen is
    // already mounted.
    if (navigationData?.qmbotSavedId) session.openSavedAnswer(String(navigationData.qmbotSavedId));
  }, [navigationData, session]);

  return (
    <div data-testid="research-scroll" className={styles.screen}>
      <ResearchHeader session={session} state={state} />
      {mode === 'ask' && <Assistant {...state} onBack={() => session.chooseMode('ask')} />}
      {mode !== 'ask' && !query && (
        <div className={styles.examples}>
          <p className="qm-notice">
            <b>One search through everything</b> Research a subject, a word or a verse in the Bible,
            its Greek and Hebrew words, the library, the debates and the people at once.
          </p>
          <Examples title="Try one of these" examples={EXAMPLES} onChoose={session.research} />
        </div>
      )}
      <main
        data-qm-results="1"
        className={styles.results}
        {...{ [marks.matches]: '' }}
        hidden={mode === 'ask' || !query}
      >
        {isBeingBuilt('/') && (
          <p className={styles.note}>
            Some texts are still being built. What they hold is found when they are there.
          </p>
        )}
        {hasIndex === false && !isPhoneApp() && !isBeingBuilt(LIBRARY_SEARCH_CONTENT.path) && (
          <p className={styles.note}>
            {missing} Searching the library by term: results name the books; excerpts come from the
            desktop app's index.
          </p>
        )}
        <ResearchContext value={actions}>
          <ResearchResults key={query} sections={sections} />
        </ResearchContext>
      </main>
    </div>
  );
}

/**
 * A saved answer is keyed by its id, so opening another one mounts a new panel and does not reuse
 * the state of the last. Without a saved answer, the text in the search field becomes the initial
 * question.
 */
function Assistant({ savedAnswer, input, asked, onBack }: ResearchState & { onBack(): void }) {
  return (
    <div className={styles.assistant}>
      {savedAnswer ? (
        <>
          <p className={styles.saved}>
            A saved answer. What you ask below it is not saved.{' '}
            <button type="button" className="qm-button" onClick={onBack}>
              Back to your questions
            </button>
          </p>
          <QmBotPanel
            key={savedAnswer.id}
            memoKey={`saved:${savedAnswer.id}`}
            savedDoc={savedAnswer}
            autoAsk={asked}
          />
        </>
      ) : (
        <QmBotPanel initialQuestion={input} autoAsk={asked} />
      )}
    </div>
  );
}

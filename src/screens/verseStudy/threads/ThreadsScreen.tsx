/*
 * Assembles the page on which a word or topic is traced, and owns the threads object that its
 * panels share. The page proper sits inside gates for the catalog and the two indexes. There the
 * object is created from the saved state, handed to the panels through context, and saved again as
 * it changes. Navigation decides how it begins: with a given word, or with what was there before.
 */
import { PARAGRAPH_INDEX_FOLDER } from '@contract/paragraphIndex';
import { useEffect, useState } from 'react';
import { ContentGate } from '@/kit/ContentGate';
import { ModuleShell, PAGE_GROUND } from '@/kit/ModuleShell';
import { ScreenHead } from '@/kit/ScreenHead';
import type { ScreenProps } from '@/kit/screenProps';
import { useBiblePreferences } from '@/scripture/preferences';
import { CatalogGate } from '@/shared/library/CatalogGate';
import { VERSE_INDEX } from '@/shared/library/libraryVerseIndex';
import { createAutosave } from '@/utils/autosave';
import { reportRendererError } from '@/utils/errorReports';
import { BiblePanel, ScriptureSummary, VersesOfBook } from './BiblePanels';
import { ChartPanel, LayerRow } from './ChartPanel';
import { HowToRead } from './HowToRead';
import { Notices } from './Notices';
import { QueryPanel } from './QueryPanel';
import { ResultPanels } from './ResultPanels';
import { readState, saveState } from './savedState';
import { searchVerses } from './searchVerses';
import styles from './Threads.module.css';
import { TogetherPanel } from './TogetherPanel';
import { createThreads } from './threads';
import { ThreadsContext } from './useThreads';

const WORD_INDEX = { path: PARAGRAPH_INDEX_FOLDER, name: 'The index of the library’s words' };

type Props = Pick<ScreenProps<'THREADS'>, 'navigationData'>;

/** A word or a topic, followed through the library's decades and the books of the Bible. */
export default function ThreadsScreen(props: Props) {
  return (
    <ModuleShell
      contentSx={PAGE_GROUND}
      head={
        <ScreenHead
          title="Threads"
          note="Trace a word or a topic through the library and through time. Every figure is a count you can open and check."
        />
      }
    >
      <CatalogGate>
        <ContentGate needs={WORD_INDEX}>
          <ContentGate needs={VERSE_INDEX}>
            <ThreadsPage {...props} />
          </ContentGate>
        </ContentGate>
      </CatalogGate>
    </ModuleShell>
  );
}

function ThreadsPage({ navigationData }: Props) {
  // The initializer runs once for each mounting, so the saved state is read a single time and the
  // panels keep the same object across renders.
  const [threads] = useState(() =>
    createThreads(searchVerses, (error) => reportRendererError('Threads', error), readState()),
  );
  const { preferredTranslation } = useBiblePreferences();

  // This effect stands before the one that traces or restores, and React runs effects in that
  // order, so the first changes are already seen by the autosave. On leaving, the subscription
  // ends first, so closing the autosave and the threads cannot schedule another save.
  useEffect(() => {
    const autosave = createAutosave({ id: 'threads', save: saveState });
    const unsubscribe = threads.subscribe(() => autosave.schedule(threads.get()));
    return () => {
      unsubscribe();
      autosave.close();
      threads.close();
    };
  }, [threads]);

  // The same word asked for again comes in a new object.
  useEffect(() => {
    // Only a non-empty string starts a trace, and then as a word, whatever mode was in use.
    // Anything else, including no navigation data, restores.
    const term = navigationData?.term;
    if (typeof term === 'string' && term) threads.trace(term, 'word');
    else threads.restore();
  }, [threads, navigationData]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the search reads the preference itself.
  useEffect(() => void threads.countScripture(), [threads, preferredTranslation]);

  // The panels take no props, so they work only inside this provider.
  return (
    <ThreadsContext value={threads}>
      <div className={styles.page}>
        <HowToRead />
        <QueryPanel />
        <BiblePanel />
        <ChartPanel />
        <TogetherPanel />
        <LayerRow />
        <VersesOfBook />
        <ScriptureSummary />
        <Notices />
        <ResultPanels />
      </div>
    </ThreadsContext>
  );
}

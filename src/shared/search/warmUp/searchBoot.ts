/** Fills the search indexes of the page once, in the background after the start. */
import { setPerfPhase } from '@/utils/performanceLog';
import { runWhenIdle } from '@/utils/slices';
import { subjects } from '../bible/subjects';
import { bibleSearchEngine } from '../bibleSearchEngine';
import { SearchIndex } from '../paragraphs/searchIndex';
import { trackHiddenTime } from './hiddenTime';
import { indexDebates } from './indexDebates';

/**
 * A phase is reported only when it takes longer than this.
 */
const SLOW_PHASE_MS = 5000;

/** `started` is the time of the run, in epoch milliseconds. */
export const searchBootState = { started: 0, done: false };

let run: Promise<void> | undefined;

/** There is one run for the whole page. */
export function initializeSearchIndex(): Promise<void> {
  // The promise is stored at once and kept, so calls during the run and after it start nothing
  // new.
  run ??= warmUp();
  return run;
}

/**
 * True once the run has ended, even if the Bible index failed, as that is only logged.
 */
export function isSearchIndexReady(): boolean {
  return searchBootState.done;
}

export function getIndexStatus() {
  if (!searchBootState.done) return { ready: false, message: 'Building search index...' };
  const stats = SearchIndex.getStats();
  const passages = stats.totalParagraphs.toLocaleString();
  const message = `${stats.totalDocuments} documents, ${passages} passages indexed`;
  return { ready: true, message, ...stats };
}

async function warmUp(): Promise<void> {
  searchBootState.started = Date.now();
  // Durations are measured with `performance.now()`, which a change of the system clock doesn't
  // affect; `Date.now()` only dates the run.
  const startedAt = performance.now();
  const hidden = trackHiddenTime();
  const hiddenMs = () => Math.round(hidden.hiddenMs());
  await new Promise<void>((resolve) => runWhenIdle(resolve));
  setPerfPhase('searchboot');
  const time = new Date(searchBootState.started).toISOString();
  console.info(`[SearchBoot] Starting index build... t=${time} hidden=${document.hidden}`);

  // Begins before the wait for an idle moment, so the Bible phase includes that wait.
  let phaseStart = startedAt;
  // The next phase starts here, before the early return, so quick phases count too. After phases
  // of 1200 ms and 7000 ms only the second gives a warning, with 7000 ms and not 8200.
  function endPhase(phase: string): void {
    const took = performance.now() - phaseStart;
    phaseStart = performance.now();
    if (took <= SLOW_PHASE_MS) return;
    const soFar = `(hidden ${hiddenMs()}ms of the build so far)`;
    console.warn(`[SearchBoot] slow phase: ${phase} took ${Math.round(took)}ms ${soFar}`);
  }

  // People search the Bible first.
  await indexBible();
  endPhase('bible');
  await indexDebates();
  endPhase('debates');

  searchBootState.done = true;
  setPerfPhase('idle');
  // This removes the listener only; `hiddenMs` can still be read for the last message.
  hidden.stop();
  const total = Math.round(performance.now() - startedAt);
  console.info(`[SearchBoot] Index complete in ${total}ms (hidden ${hiddenMs()}ms)`);
}

async function indexBible(): Promise<void> {
  // Nothing thrown here reaches `warmUp`, which goes on to the debates.
  try {
    await bibleSearchEngine.initialize();
    await subjects.find();
    const { verses, uniqueWordsKjv, buildMs } = bibleSearchEngine.stats();
    console.info(
      `[SearchBoot] Bible indexed: ${verses} verses, ${uniqueWordsKjv} KJV words, ${buildMs}ms`,
    );
  } catch (error) {
    console.error('[SearchBoot] Bible index failed:', error);
  }
}

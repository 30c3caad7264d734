/*
 * Runs the benchmark groups one after another, prints their figures, renews the table and tells by
 * the exit code how it went. Names on the command line narrow the run, and are checked before
 * anything is measured. A group that throws or takes too long is reported and the rest still run,
 * with all windows stopped between groups. Only finished groups reach the results, so the table
 * keeps the old rows of the others.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import { benchBible } from './bible';
import { benchBooks } from './books';
import { benchContent } from './content';
import { benchCorpus } from './corpus';
import { benchDebates } from './debates';
import { describeFigure, type Figure, isWithinLimit, renewTable } from './figures';
import { benchLanguages } from './languages';
import { benchLinks } from './links';
import { benchManyScreens } from './manyScreens';
import { benchMorphology } from './morphology';
import { benchNotes } from './notes';
import { benchNotesGraph } from './notesGraph';
import { benchOriginals } from './originals';
import { benchPopup } from './popup';
import { benchReader } from './reader';
import { benchResearch } from './research';
import { benchScreens } from './screens';
import { benchSearch } from './search';
import { benchSermon } from './sermon';
import { benchServices } from './services';
import { benchShelves } from './shelves';
import { benchStart } from './start';
import { benchStore } from './store';
import { benchStudy } from './study';
import { benchSync } from './sync';
import { benchTeaching } from './teaching';
import { benchThreads } from './threads';
import { benchTimeline } from './timeline';
import { benchVerseStudy } from './verseStudy';
import { benchWarmUp } from './warmUp';
import { benchWebViewer } from './webViewer';
import { benchWordStudy } from './wordStudy';
import { stopAll } from './workbench';
import { benchWorkspace } from './workspace';
import { benchWriting } from './writing';
import { benchYears } from './years';

/**
 * The keys are the names for the command line and the first column of the table, and their order
 * is that of the runs and the rows. Renaming a key leaves its old rows out of the next table.
 */
const groups: Record<string, () => Promise<Figure[]>> = {
  start: benchStart,
  screens: benchScreens,
  manyScreens: benchManyScreens,
  store: benchStore,
  years: benchYears,
  content: benchContent,
  links: benchLinks,
  workspace: benchWorkspace,
  bible: benchBible,
  search: benchSearch,
  warmUp: benchWarmUp,
  research: benchResearch,
  originals: benchOriginals,
  corpus: benchCorpus,
  morphology: benchMorphology,
  popup: benchPopup,
  languages: benchLanguages,
  wordStudy: benchWordStudy,
  notes: benchNotes,
  study: benchStudy,
  graph: benchNotesGraph,
  reader: benchReader,
  shelves: benchShelves,
  services: benchServices,
  debates: benchDebates,
  threads: benchThreads,
  timeline: benchTimeline,
  writing: benchWriting,
  sermon: benchSermon,
  teaching: benchTeaching,
  verseStudy: benchVerseStudy,
  sync: benchSync,
  books: benchBooks,
  webViewer: benchWebViewer,
};

// `npm run bench -- store` runs only the groups named.
const named = process.argv.slice(2);
/**
 * Looks at own keys only, so that a name such as "toString", which every object inherits, is not
 * taken for a group.
 */
const unknown = named.find((name) => !Object.hasOwn(groups, name));
if (unknown) {
  console.error(`There is no group "${unknown}", only: ${Object.keys(groups).join(', ')}`);
  // Leaves before any window is opened and with the table untouched. The code 2 tells a wrong name
  // from the 1 of a failed run.
  process.exit(2);
}

/** The longest group takes half as long. */
const GROUP_TIMEOUT_MS = 15 * 60_000;

const results = new Map<string, Figure[]>();
let hasCrashed = false;
for (const [name, run] of Object.entries(groups)) {
  // Without names every group runs. With names the order is still that of the groups, and a name
  // given twice runs once.
  if (named.length > 0 && !named.includes(name)) continue;
  try {
    const figures = await withinTimeout(run());
    results.set(name, figures);
    for (const figure of figures) console.log(describeFigure(figure));
  } catch (error) {
    console.error(`The group "${name}" could not be measured:`, error);
    // Only noted here, so that the remaining groups are still measured and the table is still
    // written.
    hasCrashed = true;
  }
  // Runs after a failure as well, so a group need not stop its own windows, and the next one does
  // not share the machine with them.
  await stopAll();
}
// Gets the names of all groups, not only of those that ran, or a run of one group would drop the
// rows of the others. It must come before the exit below.
renewTable(Object.keys(groups), results);
// One figure over its limit is enough for the code 1, even if every group finished. The explicit
// exit also ends whatever a group that hung has left open.
process.exit(!hasCrashed && [...results.values()].flat().every(isWithinLimit) ? 0 : 1);

/** A group that hangs is named and passed over. What it still waits for ends with its workbench. */
function withinTimeout<T>(group: Promise<T>): Promise<T> {
  // With ref false the timer of a finished group does not keep the process alive.
  const late = sleep(GROUP_TIMEOUT_MS, undefined, { ref: false }).then(() => {
    throw new Error('it hangs');
  });
  // The race does not cancel the loser, it only stops waiting for it. It also handles a later
  // rejection of either promise, so a timer that runs out long after its group has finished does
  // no harm.
  return Promise.race([group, late]);
}

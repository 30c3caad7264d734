/*
 * Starts the host and wires its parts together in an order that matters. Settings and the profile
 * come first, then the claim on the profile, the migration and the desktop; the store, account and
 * other services follow, and the main window opens after them. Callbacks handed over early reach
 * `windows`, `desktop` and `unsavedWork` through closures, as these are set later. An ordinary end
 * goes through `exit`, which waits for writes, while `stop` ends the process at once with code 1.
 */
import { homedir, tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { MODEL_SERVER } from '@contract/modelServer';
import { isAssistantRequest } from '@contract/testMode';
import { isWebAddress } from '@core/text/addressToUrl';
import { readModelSettings } from '@services/assistant/modelSettings';
import { backEndsInThread } from '@services/backEnds/thread';
import { restrictAccess } from './account/access';
import { serveAccountData } from './account/accountData';
import { removeBrowserTraces } from './account/deletedAccounts';
import { serveSignIn } from './account/signIn';
import { waitForWrites } from './account/writeGuard';
import { serveContentStatus } from './contentStatus';
import { startDesktop } from './desktop/desktop';
import { showMessage } from './desktop/dialogs';
import { openOutside } from './desktop/openOutside';
import { claimProfile } from './desktop/singleInstance';
import { moveToTrash } from './desktop/systemTrash';
import { unlessGone } from './desktop/unlessGone';
import { giveFileAccess } from './fileAccess';
import { serveLibrarySearch } from './library/serveLibrarySearch';
import { log, setLogFolder } from './log';
import { guardStreams, installUncaughtHandler } from './logSafety';
import { serveModels } from './modelServer';
import { isNightModeStored } from './nightMode';
import { serveNotes } from './noteFiles';
import { migrateWithTimeout } from './oldStorage/migrate';
import { serveOldItems } from './oldStorage/serveOldItems';
import { serveOwnBackEnds } from './ownBackEnds';
import { applicationVersion, servePages } from './pageChannels';
import { servePrinting } from './printing';
import { ensureWritable, resolveProfile, usualProfileFolder } from './profile';
import { packagedSettings, readSettings } from './settings';
import { serveStore } from './storeChannels';
import { testModeRefusal } from './testMode';
import { keepUnsavedWork } from './unsavedWork';
import { isInstalled } from './updates/feed';
import { firstPage, homeOf } from './updates/installation';
import { serveUpdates } from './updates/serveUpdates';
import { serveWebViewer } from './webViewer/serveWebViewer';
import { readTestSites } from './webViewer/testSites';
import { createWindows, MAIN_SIZE, type Windows } from './windows';

const project = fileURLToPath(new URL('../..', import.meta.url));
/**
 * The real environment is spread last, so it overrides a packaged setting of the same name.
 */
const environment = { ...packagedSettings(project), ...process.env };
/** With this exit code the launcher of an installed program starts the newest version. */
const START_AGAIN = 75;
/**
 * Stays undefined until the services are set up, so callbacks registered before then use `?.` and
 * must cope with having no windows.
 */
let windows: Windows | undefined;

guardStreams(process);
installUncaughtHandler(process, { onOther: (error) => reportUncaught(error) });

const settings = readSettings(environment);
const profile = resolveProfile(environment);
const notesFolder = join(profile.documents, 'Notes');
const testMode = environment.QM_TEST_MODE === '1';
// Comes before the profile is checked for writing, claimed or migrated, so a refused test run ends
// without reaching those steps.
if (testMode) refuseUnsafeTest();
const contentFolder =
  (testMode && environment.QM_TEST_CONTENT) || join(project, 'build', 'content');

await ensureWritable(profile.folder).catch(stop);
setLogFolder(profile.folder);
const version = applicationVersion(join(project, 'package.json'));
const drawn = firstPage(homeOf(project), version);
const pages = servePages(version, (passage) => windows?.present(passage));

/**
 * While there are no windows yet, the callback answers true.
 */
const isFirst = await claimProfile(profile.folder, () => windows?.showMain() ?? true);
// Leaving here keeps a second process from migrating or opening a profile that another one holds.
if (!isFirst) process.exit(0);

if (isInstalled(project)) {
  await migrateWithTimeout(profile.folder, (line) => {
    console.log(line);
    log.info(line);
  });
}
// Awaited before the desktop starts on the same profile. A failure is logged and does not stop the
// start.
await removeBrowserTraces(profile.folder).catch(logTraces);
const storeFolder = join(profile.folder, 'qm-store');
const isNight = isNightModeStored(storeFolder);
const desktop = await startDesktop({
  profile: profile.folder,
  pageFolder: join(project, 'build', environment.QM_TEST_PAGE === '1' ? 'test-page' : 'page'),
  contentFolder,
  folders: { profile: profile.folder, notes: notesFolder },
  settings,
  ...MAIN_SIZE,
  isDark: isNight,
  devPort: environment.QM_DEV_PORT,
  inspectPort: testMode ? environment.QM_INSPECT_PORT : undefined,
  mayRequest: testMode ? isAllowedInTest : undefined,
  followLink(url) {
    // `main` is false for an address that is not a web address and undefined without a main
    // window; in both cases the link is opened outside.
    const main = isWebAddress(url) && windows?.main();
    if (main) main.send('viewer-external-link', { url });
    else openOutside(url);
  },
  onLastWindowClosed() {
    // On macOS a program commonly stays open without windows, so closing the last one does not
    // quit it there.
    if (process.platform !== 'darwin') desktop.quit();
  },
  // An end with an error skips the waiting and keeping of work that `exit` does.
  onEnd: (error) => (error ? stop(error) : exit()),
  // The arrow puts off reading `unsavedWork`, which is created further down because it needs the
  // desktop itself.
  onUnsaved: (records) => unsavedWork.add(records),
}).catch(stop);
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
  process.on(signal, () => desktop.quit({ force: true }));
}

// The browser is starting meanwhile.
const store = serveStore(storeFolder, desktop);
// A test run leaves nothing outside its own folder.
const copies = testMode ? [profile.documents] : [profile.documents, homedir(), tmpdir()];
const unsavedWork = keepUnsavedWork(store, desktop, { store: storeFolder, copies });
const webViewer = serveWebViewer({
  profile: profile.folder,
  scripts: new URL('.', import.meta.url),
  main: () => windows?.main(),
  testSites: testMode ? readTestSites(environment.QM_TEST_SITES) : undefined,
});
const hasWork = serveAccountData(
  { store: storeFolder, notes: notesFolder },
  store,
  desktop,
  async () => {
    pages.forgetPassage();
    // Or whoever signs in next would be signed in to the last one's sites.
    await webViewer.forgetSites();
  },
);
const backEnds = backEndsInThread(new URL('backEndWorker.js', import.meta.url), {
  contentFolder,
  model: readModelSettings(environment, testMode),
});
serveOwnBackEnds(backEnds);
const service = settings.accountService;
/**
 * Needs `hasWork` from the account data and the back ends, and is itself needed by
 * `restrictAccess`, so these steps cannot change places.
 */
const signIn = serveSignIn({ profile: profile.folder, service, hasWork, testMode, backEnds });
const account = restrictAccess(store, signIn);
const checkPath = giveFileAccess(profile, account, store);
serveOldItems(profile.folder, account);
servePrinting(desktop);
serveContentStatus(contentFolder, desktop);
serveLibrarySearch(new URL('searchWorker.js', import.meta.url), {
  contentFolder,
  contentStore: environment.QM_CONTENT_BASE && settings.contentBase,
});
// A test run asks no live model, only one of its own.
serveModels(environment.QM_MODEL_SERVER ?? (testMode ? null : MODEL_SERVER));
// A test run is given no way to the system's trash.
serveNotes(checkPath, desktop, testMode ? undefined : moveToTrash);
// From here on the callbacks registered above find the windows.
windows = createWindows(desktop, {
  testMode,
  isNight,
  onMain: webViewer.watchMainWindow,
  onMainGone: pages.rememberCrash,
});
const updates = serveUpdates({
  program: project,
  version,
  downloads: join(profile.folder, 'updates'),
  firstPage: drawn,
  isOff: environment.QM_NO_UPDATE === '1',
  async showMessage(message) {
    const main = windows?.main();
    // Throwing tells the caller that the message was not shown, where a plain return would look
    // like an answer.
    if (!main) throw new Error('no window is open');
    return showMessage(main, { ...message, afterTyping: true });
  },
  async restart() {
    // Set before quitting, because a successful quit may end the process before the next line
    // runs; `exit` passes no code of its own and so keeps this one.
    process.exitCode = START_AGAIN;
    // When the quit does not go through, the code goes back to 0, or a later ordinary quit would
    // make the launcher start the program again.
    if (!(await desktop.quit())) process.exitCode = 0;
  },
});
await windows.openMain();
const main = windows.main();
// Waits for the window to load before telling of copies, and `once` keeps later loads from
// repeating it.
main?.once('loaded', () => unlessGone(unsavedWork.tellOfCopies(main)));
updates.start();

async function exit(): Promise<void> {
  // Pending writes and the web viewer are finished before the last attempt to keep unsaved work,
  // whose result decides whether browser traces may be removed.
  await Promise.all([waitForWrites(), webViewer.close()]);
  // What the disk refuses stands in the browser's storage alone.
  if (await unsavedWork.keepAtEnd()) await removeBrowserTraces(profile.folder).catch(logTraces);
  process.exit();
}

function logTraces(error: Error): void {
  log.error("[account] a deleted account's traces remain", error.stack);
}

/**
 * The return type `never` lets `.catch(stop)` leave the awaited type as it was, so the code after
 * it needs no check for a missing value.
 */
function stop(error: Error): never {
  console.error(error.message);
  process.exit(1);
}

/**
 * Reads `settings` and `environment`, so it may be called only after both are set. A refusal exits
 * with code 2, apart from the 1 of `stop`.
 */
function refuseUnsafeTest(): void {
  const folder = environment.QM_USER_DATA ?? '';
  const usual = usualProfileFolder(environment);
  const refusal = testModeRefusal(folder, usual, settings.accountsClosedToTests);
  if (!refusal) return;
  console.error(refusal);
  process.exit(2);
}

/**
 * Cancels only requests that count as the assistant's for the configured back-end hosts; other
 * addresses pass.
 */
function isAllowedInTest(address: string): boolean {
  if (!isAssistantRequest(address, settings.backEndHosts)) return true;
  console.error(`[test mode] AI request cancelled: ${address}`);
  return false;
}

function reportUncaught(error: unknown): void {
  // Anything can be thrown, so a value that is not an Error is turned into text. Before the
  // windows exist, the error goes to the log alone.
  const text = error instanceof Error ? (error.stack ?? error.message) : String(error);
  log.error('[main] uncaught', text);
  windows?.showError('An error occurred in the main process', `Uncaught Exception:\n${text}`);
}

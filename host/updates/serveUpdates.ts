/*
 * Decides when an installed program looks for a release, fetches it and offers a restart. A check
 * reads the signed feed, compares versions and may start an update in the background, whose
 * outcome the `update-downloaded` channel reports. Timed checks and those that a user asks for
 * take the same path, but `isAsked` lets the latter retry a known version and hear of network
 * failures. Development and test builds get only a handler that says why there are no updates.
 */
import type { MessageBoxOptions } from '@contract/dialogs';
import type { UpdateCheckResult } from '@contract/updates';
import { handle } from '../desktop/channels';
import { unlessGone } from '../desktop/unlessGone';
import { log } from '../log';
import {
  isInstalled,
  isNewer,
  OutOfReach,
  type Release,
  readFeed,
  readUpdateSettings,
  type UpdateSettings,
} from './feed';
import { install } from './install';
import {
  failedVersion,
  homeOf,
  installedVersion,
  isWritable,
  removeOldVersions,
  versionThatJustFailed,
} from './installation';

const SECOND_CHECK_MS = 5 * 60_000;
/**
 * Counted from the second check, so checks come at 0:00, 0:05, 6:05, 12:05 and so on.
 */
const CHECK_EVERY_MS = 6 * 60 * 60_000;
/**
 * The index of "Restart now" among the buttons in `offerRestart`; the two must change together.
 */
const RESTART = 0;
const FAILED = 'Update could not be installed';
const WORK_IS_SAFE =
  'Your notes and study work are safe — they are stored separately from the program.';

interface Options {
  /** The running program's own folder. */
  program: string;
  /**
   * The running version. `installedVersion` can already be a newer one that waits for a restart.
   */
  version: string;
  /** Keeps a download that broke off. */
  downloads: string;
  /** Resolves once this version has drawn its first page. */
  firstPage: Promise<void>;
  /** `QM_NO_UPDATE` */
  isOff: boolean;
  /** Gives the number of the button that was pressed; fails where no window can show it. */
  showMessage: (message: MessageBoxOptions) => Promise<number>;
  /** Quits and starts again, unless the user would rather stay. */
  restart: () => Promise<void>;
}

/** Keeps an installed program up to date. Started once the main window is open. */
export function serveUpdates(options: Options): { start(): void } {
  const { program, isOff } = options;
  // The settings may be read only after `isInstalled`, which tests for the very file that holds
  // them.
  if (isInstalled(program) && !isOff) return createUpdater(readUpdateSettings(program), options);
  const reason = isInstalled(program)
    ? 'test build (QM_NO_UPDATE=1) — updates off'
    : 'dev build — no update feed';
  handle('update-check', () => ({ ok: false, reason }));
  return {
    start() {
      if (isOff) console.log('[autoUpdater] off: QM_NO_UPDATE=1 (test build)');
    },
  };
}

function createUpdater(settings: UpdateSettings, options: Options) {
  const { program, version, downloads, firstPage, showMessage, restart } = options;
  const home = homeOf(program);
  // Stays true while the restart dialog is open, so a check in the meantime starts neither a
  // second download nor a second dialog.
  let isUpdating = false;
  /** Of the latest release that was found. */
  let downloaded = Promise.resolve(false);

  async function check({ isAsked = false } = {}): Promise<UpdateCheckResult> {
    // Asked anew at each check, before any network traffic, because `install` has to write into
    // this folder.
    if (!(await isWritable(home))) {
      print('off: this user may not change the program');
      return { ok: false, reason: 'whoever installed this copy updates it' };
    }
    try {
      print('checking for update...');
      const release = await readFeed(settings);
      const available = isNewer(release.version, version);
      if (available) print('UPDATE AVAILABLE', release.version);
      else print('no update; current is latest', version);
      // Whoever chose "Later" is asked again only when he looks for updates himself, and what did
      // not start here is tried again only then.
      const known = [installedVersion(home), failedVersion(home)];
      // Not awaited, so the answer goes out while the download runs. By then `downloaded` already
      // holds the new promise, since `update` sets it before its first `await`. With 1.0.0 running
      // and 1.1.0 waiting in `current`, a timed check still answers `available: true` but asks
      // nothing.
      if (available && (isAsked || !known.includes(release.version))) update(release, isAsked);
      return { ok: true, current: version, remote: release.version, available };
    } catch (error) {
      // Leaves out `isAsked` because whoever asked gets the reason in the answer; a bad signature
      // still opens a dialog.
      report(error as Error);
      return { ok: false, reason: (error as Error).message };
    }
  }

  /** Goes on in the background until the user has replied. */
  async function update(release: Release, isAsked: boolean): Promise<void> {
    if (isUpdating) return;
    isUpdating = true;
    const updating = download(release);
    // Settles when the download ends, without waiting for the reply to the dialog, and turns a
    // failure into false so that the channel's caller gets no rejection.
    downloaded = updating.then(
      () => true,
      () => false,
    );
    // The catch takes failures of the download and of the restart alike, so the flag below is
    // cleared after either.
    await updating
      .then(() => offerRestart(release.version))
      .catch((error: Error) => report(error, isAsked));
    isUpdating = false;
  }

  async function download(release: Release): Promise<void> {
    // After "Later" the version is already in place: a user who looks again gets the dialog at
    // once, with no second download.
    if (installedVersion(home) === release.version) return;
    // `running` is what `switchTo` records in `previous`, the version to go back to, unless one is
    // named there already.
    const installation = { home, running: version, downloads };
    await install(release, settings.feed, installation, printProgress());
    print('UPDATE DOWNLOADED', release.version);
  }

  async function offerRestart(newVersion: string): Promise<void> {
    const text = [
      `Quillmeridian ${newVersion} is ready to install.`,
      'Restarting takes a few seconds. Your notes and study work are not affected.',
    ].join('\n\n');
    const buttons = ['Restart now', 'Later'];
    // If the dialog fails, `print` makes `pressed` undefined, which counts as "Later": the
    // installed version waits for the next start.
    const pressed = await showMessage({ title: 'Update ready', text, buttons }).catch(
      (error: Error) => print('prompt failed', error.message),
    );
    if (pressed === RESTART) await restart();
  }

  /** Who asked has read that it is being downloaded. */
  function report(error: Error, isAsked = false): void {
    printError(error);
    // The error is logged in either case; only the dialog is left out.
    if (error instanceof OutOfReach && !isAsked) return;
    warn(
      'Quillmeridian could not finish installing the update.',
      WORK_IS_SAFE,
      `If Quillmeridian will not start, download and run the installer again from:\n${settings.downloadPage}`,
    );
  }

  function warn(...paragraphs: string[]): void {
    const text = paragraphs.join('\n\n');
    // Not awaited, so `afterFirstPage` goes on to clear old versions while the message is still
    // open.
    unlessGone(showMessage({ title: FAILED, text, buttons: ['OK'] }));
  }

  // Has to wait for the first page: `removeOldVersions` deletes `previous`, and without it the
  // launcher has no version to go back to.
  async function afterFirstPage(): Promise<void> {
    const failed = versionThatJustFailed(home);
    if (failed) {
      log.error(`[autoUpdater] ${failed} did not start`);
      warn(
        `Quillmeridian ${failed} did not start on this computer, so ${version} is open again.`,
        WORK_IS_SAFE,
      );
    }
    // Comes after the failure has been read and told, and is skipped where the user may not delete
    // anything.
    if (await isWritable(home)) await removeOldVersions(home, version);
  }

  handle('update-check', () => check({ isAsked: true }));
  handle('update-downloaded', () => downloaded);
  return {
    start() {
      log.info('[autoUpdater] logger attached, app version', version);
      firstPage.then(afterFirstPage).catch(printError);
      // Does not wait for the first page; `switchTo` allows for a running version that is still on
      // trial.
      check();
      setTimeout(() => {
        check();
        // The timer passes no argument, so `isAsked` keeps its default of false.
        setInterval(check, CHECK_EVERY_MS);
      }, SECOND_CHECK_MS);
    },
  };
}

function print(...parts: unknown[]): void {
  console.log('[autoUpdater]', ...parts);
  log.info('[autoUpdater]', ...parts);
}

function printError({ stack }: Error): void {
  console.error('[autoUpdater] ERROR', stack);
  log.error('[autoUpdater] ERROR', stack);
}

function printProgress(): (percent: number) => void {
  // Kept per download. Progress comes with each chunk, so 41, 41, 42 prints two lines instead of
  // three.
  let last = 0;
  return (percent) => {
    if (percent > last) console.log(`[autoUpdater] downloading ${percent}%`);
    last = percent;
  };
}

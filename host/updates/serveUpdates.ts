import { join } from 'node:path';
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
import { install, installedVersion, removeOldVersions } from './install';

const SECOND_CHECK_MS = 5 * 60_000;
const CHECK_EVERY_MS = 6 * 60 * 60_000;
const RESTART = 0;

interface Options {
  /** The running program's own folder. */
  program: string;
  version: string;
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
  const { program, version, showMessage, restart } = options;
  const home = join(program, '..', '..');
  let isUpdating = false;

  async function check({ isAsked = false } = {}): Promise<UpdateCheckResult> {
    try {
      print('checking for update...');
      const release = await readFeed(settings);
      const available = isNewer(release.version, version);
      if (available) print('UPDATE AVAILABLE', release.version);
      else print('no update; current is latest', version);
      // Whoever chose "Later" is asked again only when he looks for updates himself.
      if (available && (isAsked || installedVersion(home) !== release.version)) update(release);
      return { ok: true, current: version, remote: release.version, available };
    } catch (error) {
      report(error as Error);
      return { ok: false, reason: (error as Error).message };
    }
  }

  /** Goes on in the background until the user has replied. */
  async function update(release: Release): Promise<void> {
    if (isUpdating) return;
    isUpdating = true;
    try {
      if (installedVersion(home) !== release.version) {
        await install(release, settings.feed, home, printProgress());
        print('UPDATE DOWNLOADED', release.version);
      }
      await offerRestart(release.version);
    } catch (error) {
      report(error as Error);
    }
    isUpdating = false;
  }

  async function offerRestart(newVersion: string): Promise<void> {
    const text = [
      `Quillmeridian ${newVersion} is ready to install.`,
      'Restarting takes a few seconds. Your notes and study work are not affected.',
    ].join('\n\n');
    const buttons = ['Restart now', 'Later'];
    const pressed = await showMessage({ title: 'Update ready', text, buttons }).catch(
      (error: Error) => print('prompt failed', error.message),
    );
    if (pressed === RESTART) await restart();
  }

  function report(error: Error): void {
    printError(error);
    if (error instanceof OutOfReach) return;
    const text = [
      'Quillmeridian could not finish installing the update.',
      'Your notes and study work are safe — they are stored separately from the program.',
      `If Quillmeridian will not start, download and run the installer again from:\n${settings.downloadPage}`,
    ].join('\n\n');
    const title = 'Update could not be installed';
    unlessGone(showMessage({ title, text, buttons: ['OK'] }));
  }

  handle('update-check', () => check({ isAsked: true }));
  return {
    start() {
      log.info('[autoUpdater] logger attached, app version', version);
      // This version has opened its window, and needs no older one to fall back on.
      removeOldVersions(home, version)
        .catch(printError)
        .then(() => check());
      setTimeout(() => {
        check();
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
  let last = 0;
  return (percent) => {
    if (percent > last) console.log(`[autoUpdater] downloading ${percent}%`);
    last = percent;
  };
}

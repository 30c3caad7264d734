import { once } from 'node:events';
import type { PresentationPassage } from '@contract/passage';
import type { AppWindow, Size } from './desktop/appWindow';
import { on } from './desktop/channels';
import type { Desktop, WindowOptions } from './desktop/desktop';
import { showMessage } from './desktop/dialogs';
import { unlessGone } from './desktop/unlessGone';
import { fitToScreen, fitted } from './fitToScreen';
import { log } from './log';
import { applicationMenus } from './menu';
import { pageBackground } from './nightMode';
import { reloadAfterCrash } from './reloadAfterCrash';

export const MAIN_SIZE = { width: 1400, height: 900 };
const PRESENTATION_SIZE = { width: 1280, height: 800 };
/** The presentation view's own background, shown before its page draws. */
const PRESENTATION_BACKGROUND = { r: 42, g: 10, b: 74, a: 1 };

export interface Windows {
  main(): AppWindow | undefined;
  /** Sends to the presentation window, when there is one. */
  present(passage: PresentationPassage): void;
  openMain(): Promise<void>;
  /** Brings the main window to the front, opening one when there is none. False while all are closing. */
  showMain(): boolean;
  showError(title: string, text: string): void;
}

export function createWindows(
  desktop: Desktop,
  options: {
    testMode: boolean;
    isNight: boolean;
    onMain: (window: AppWindow) => void;
    onMainGone: (reason: string) => void;
  },
): Windows {
  let { isNight } = options;
  let main: AppWindow | undefined;
  let openingMain: Promise<void> | undefined;
  let presentation: Promise<AppWindow> | undefined;
  const studyWindows = new Set<AppWindow>();
  const menus = applicationMenus({
    openStudyWindow,
    openPresentationWindow,
    quit: () => desktop.quit(),
  });

  on('night-mode-changed', async (isOn, from) => {
    isNight = isOn;
    if (from !== (await presentation)) unlessGone(from.setBackground(pageBackground(isOn)));
  });

  /** A second start may ask for it while it still opens. */
  function openMain(): Promise<void> {
    openingMain ??= openNewMain().finally(() => {
      openingMain = undefined;
    });
    return openingMain;
  }

  async function openNewMain(): Promise<void> {
    const window = await openWindow({
      path: '/',
      isMain: true,
      ...MAIN_SIZE,
      menus,
      startScript: options.testMode ? 'globalThis.__QM_TEST_MODE = true' : undefined,
    });
    serveMain(window);
    // Not sooner: a question to the window would hold up its first page.
    const placed = once(window, 'ready').then(async () => {
      await fitToScreen(window, { centre: true });
      if (process.platform === 'win32') await window.setState('maximized');
    });
    window.once('loaded', () => placed.then(() => fitToScreen(window)));
  }

  function serveMain(window: AppWindow): void {
    main = window;
    options.onMain(window);
    window.once('closed', () => {
      if (main === window) main = undefined;
      replaceMain();
    });
    window.on('unresponsive', () => log.warn('[renderer] unresponsive'));
    window.on('app-command', (command) => window.send('app-command', command));
    reloadAfterCrash(window, options.onMainGone);
  }

  /** Only a main window syncs, keeps its tabs and shows outside pages: the newest study window does. */
  function replaceMain(): void {
    const heir = [...studyWindows].at(-1);
    if (main || !heir || desktop.isQuitting) return;
    studyWindows.delete(heir);
    heir.becomeMain();
    serveMain(heir);
  }

  async function openStudyWindow(): Promise<void> {
    const window = await openWindow({ path: '/', ...MAIN_SIZE, menus });
    studyWindows.add(window);
    window.once('closed', () => studyWindows.delete(window));
    replaceMain();
    await resize(window, MAIN_SIZE);
  }

  /** There is one at most, even when it is asked for again while it opens. */
  async function openPresentationWindow(): Promise<void> {
    if (presentation) return bringToFront(await presentation);
    const path = '/?view=presentation';
    const forget = () => {
      presentation = undefined;
    };
    presentation = openWindow({ path, ...PRESENTATION_SIZE, background: PRESENTATION_BACKGROUND });
    presentation.catch(forget);
    const window = await presentation;
    window.once('closed', forget);
    await resize(window, PRESENTATION_SIZE);
  }

  async function openWindow(window: WindowOptions): Promise<AppWindow> {
    const opened = await desktop.openWindow({ background: pageBackground(isNight), ...window });
    // The first keystroke then reaches a text field.
    opened.on('loaded', () => bringToFront(opened));
    return opened;
  }

  return {
    main: () => main,
    present: (passage) => presentation?.then((window) => window.send('passage-update', passage)),
    openMain,
    showMain() {
      if (desktop.isQuitting) return false;
      if (main?.isCrashed) unlessGone(main.reload());
      unlessGone(main ? bringToFront(main) : openMain());
      return true;
    },
    showError(title, text) {
      if (main) unlessGone(showMessage(main, { title, text, buttons: ['OK'] }));
      else console.error(`${title}\n${text}`);
    },
  };
}

/** The browser opens a further window at the last one's size, whatever it was asked for. */
async function resize(window: AppWindow, size: Size): Promise<void> {
  const [bounds, { workArea }] = await Promise.all([window.bounds(), window.display()]);
  await window.setBounds(fitted({ ...bounds, ...size }, workArea));
}

async function bringToFront(window: AppWindow): Promise<void> {
  try {
    if ((await window.state()) === 'minimized') await window.setState('normal');
    await window.focus();
  } catch {
    // The window has closed meanwhile.
  }
}

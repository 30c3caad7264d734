import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { AppWindow } from './appWindow';
import { launchBrowser } from './browser';
import { atOneTimeAddress } from './oneTimeAddress';
import { attachTargets, type Target } from './targets';
import { unlessGone } from './unlessGone';

export const SHEET_SIZE = { width: 900, height: 1200 };

/** Fonts settle, and the document's own scripts finish drawing. */
const SETTLING_MS = 700;
const HAND_OFF_MS = 2000;
const LONGEST_PDF_MS = 120_000;

const WHOLLY_LOADED = `new Promise((loaded) =>
  document.readyState === 'complete' ? loaded() : addEventListener('load', () => loaded()))`;

/** Backgrounds are printed, and the browser keeps its date and address out of the margins. */
const AS_ON_SCREEN = `<style>
  html { print-color-adjust: exact }
  @page { @top-left { content: '' } @bottom-left { content: '' } }
</style>`;

/** Unless the document names another paper. */
const LETTER = {
  paperWidth: 8.5,
  paperHeight: 11,
  printBackground: true,
  preferCSSPageSize: true,
};

/** Drawn by a browser of its own without a window, which shares nothing with the application's. */
export async function renderPdf(program: string, html: string): Promise<Buffer> {
  const folder = await mkdtemp(join(tmpdir(), 'quillmeridian-print-'));
  const options = { program, folder, headless: true, ...SHEET_SIZE };
  const browser = launchBrowser(options, 'data:,');
  const ended = once(browser.process, 'exit');
  // A document whose script never ends must not keep its caller waiting for ever.
  const timeout = setTimeout(() => browser.process.kill('SIGKILL'), LONGEST_PDF_MS);
  try {
    const failed = ended.then(() => Promise.reject(new Error('the browser has closed')));
    const sheet = new AppWindow(await Promise.race([attachTargets(browser.connection)(), failed]));
    await load(sheet, html);
    const { data } = await sheet.command('Page.printToPDF', LETTER);
    return Buffer.from(data, 'base64');
  } finally {
    unlessGone(browser.connection.send('Browser.close'));
    await ended.finally(() => clearTimeout(timeout));
    await rm(folder, { recursive: true, force: true, maxRetries: 5 });
  }
}

/** Ends when the dialog has closed; the browser does not tell whether anything was printed. */
export async function printWithDialog(target: Target, html: string): Promise<void> {
  const sheet = new AppWindow(target);
  const closed = once(sheet, 'closed');
  const print = async () => {
    await load(sheet, html);
    await sheet.run(`document.head.insertAdjacentHTML('afterbegin', \`${AS_ON_SCREEN}\`); print()`);
  };
  try {
    await Promise.race([print(), closed]);
  } finally {
    unlessGone(sheet.setState('minimized'));
    setTimeout(() => unlessGone(sheet.close()), HAND_OFF_MS);
  }
}

async function load(sheet: AppWindow, html: string): Promise<void> {
  await atOneTimeAddress(html, async (url) => {
    await sheet.command('Runtime.runIfWaitingForDebugger');
    const { errorText } = await sheet.command('Page.navigate', { url });
    if (errorText) throw new Error(errorText);
    await sheet.command('Runtime.evaluate', { expression: WHOLLY_LOADED, awaitPromise: true });
  });
  await sleep(SETTLING_MS);
}

/*
 * Tests what the desktop program adds around the page: its windows, crashes and second starts, the
 * profile folder, keys, commands and the log. Most tests drive a launched application through its
 * pages and its log. Others start the host process directly, either beside a running one on the
 * same profile or on a folder that it cannot use. The helper crash brings down the renderer of one
 * page for the tests about dead windows.
 */
import { once } from 'node:events';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import type { Page } from 'playwright-core';
import { startHost } from './application';
import { eventually, expect, test } from './fixture';
import { TEST_ACCOUNT } from './signedIn';
import { signInByHand } from './signInByHand';
import { openPreferences } from './sync';

const PRESENTATION_KEYS = 'ControlOrMeta+Shift+P';

test('the main window opens in the middle of the screen', async ({ launch }) => {
  // Without a fixed viewport the page has the size that the window really has.
  const { page } = await launch({ viewport: null });
  // Zero when the margins on both sides are equal: a window 1200 wide at x = 360 on a screen of
  // 1920 gives 1920 − 1200 − 720 = 0.
  const offCentre = () => [
    screen.availWidth - outerWidth - 2 * screenX,
    screen.availHeight - outerHeight - 2 * screenY,
  ];
  await eventually(() => page.evaluate(offCentre)).toEqual([0, 0]);
});

test('the presentation window has a title of its own, and Escape closes it', async ({ app }) => {
  const presentation = await app.openWindow(PRESENTATION_KEYS);
  await eventually(() => presentation.title()).toBe('Quillmeridian — Presentation');
  // Listened for before the key is pressed, as the window may be gone by the time press returns.
  // For the same reason a failure of press is ignored, and the close event is the proof.
  const closed = presentation.waitForEvent('close');
  await presentation.keyboard.press('Escape').catch(() => {});
  await closed;
});

test("the next account meets neither the last one's passage nor its address", async ({
  launch,
}) => {
  const app = await launch();
  const { page } = app;
  await page.evaluate(() => {
    quillmeridianHost?.send('passage-changed', { reference: 'Job 3', translation: '', verses: [] });
  });
  const study = await app.openWindow();
  // Session storage belongs to a single window, so the study window has to be looked at for
  // itself.
  const tabsOfStudy = () => study.evaluate(() => JSON.stringify(sessionStorage));
  await study.locator('[data-qm-nav="NOTES"]').click();
  await eventually(tabsOfStudy).toContain(TEST_ACCOUNT);
  const presentation = await app.openWindow(PRESENTATION_KEYS);
  await presentation.getByRole('heading', { name: 'Job 3' }).waitFor();
  await openPreferences(page);
  await page.getByText(/^Kept on this computer/).waitFor();

  // Signing out loads the page again. The wait begins before the click, or a quick load could be
  // missed.
  await Promise.all([
    page.waitForEvent('load'),
    page.getByRole('button', { name: 'Sign out' }).click(),
  ]);
  await signInByHand(page, 'ben@example.org');
  await page.locator('.qm-main').waitFor();
  await presentation.getByText('Waiting for a passage').waitFor();
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain(TEST_ACCOUNT);
  // Reading fails while the window is loading. The fallback contains the address, so such a moment
  // counts as not yet clean and is tried again.
  await eventually(() => tabsOfStudy().catch(() => TEST_ACCOUNT)).not.toContain(TEST_ACCOUNT);
  expect(await presentation.getByRole('heading').count()).toBe(0);
});

test('a window opens although the first one is dead', async ({ launch }) => {
  const app = await launch();
  await app.openWindow();
  await app.crashPage();
  const pages = app.pages();
  const isMain = (page: Page) => page.evaluate(() => quillmeridianHost?.isMainWindow);
  // The order of the pages is not relied on: the first is asked whether it is the main window, and
  // if not, the two change places.
  const [main, study] = (await isMain(pages[0] as Page)) ? pages : pages.reverse();
  // A second crash within a minute is not reloaded.
  await crash(main as Page);
  // The wait for the new page starts before the key is pressed, so the window cannot open
  // unnoticed.
  const [opened] = await Promise.all([app.nextPage(), study?.keyboard.press('ControlOrMeta+N')]);
  await opened.locator('.qm-main').waitFor();
});

test('a second start loads a main window again that has stayed down', async ({ launch }) => {
  const app = await launch();
  // crashPage gives back a page that is up again after the first crash, and the second crash
  // leaves it down.
  await crash(await app.crashPage());
  // The length is one more than the number of launches in the log, which does no harm, as it is
  // compared with itself later.
  const starts = () => app.log().split('reason=launch').length;
  // Both crashes must be in the log before the second start, or the program might not know yet
  // that its window is dead.
  await eventually(() => app.log().match(/\[renderer\] gone/g)).toHaveLength(2);
  const before = starts();
  // The same profile as the running program, which makes this a second start of it.
  startHost({ QM_TEST_MODE: '1', QM_USER_DATA: app.profile });
  await eventually(starts).toBeGreaterThan(before);
});

test.for(['', 'browser'])(
  'a profile folder that cannot be written is named (%s)',
  async (below, { newFolder }) => {
    // A file in the folder's place stops even a user who may write everywhere.
    const profile = join(newFolder(), 'profile');
    // With “browser” the profile is a proper folder and the file stands in place of the folder
    // below it. With the empty name the profile itself is the file.
    if (below) mkdirSync(profile);
    writeFileSync(join(profile, below), '');
    const host = startHost({ QM_TEST_MODE: '1', QM_USER_DATA: profile });
    // Both waits begin at once, because an exit that came before its listener would never be seen.
    // The exit event gives the code and the signal, and the inner brackets take the first.
    const [errors, [code]] = await Promise.all([
      host.stderr && text(host.stderr),
      once(host, 'exit'),
    ]);
    expect(errors).toContain(`cannot write to the folder ${join(profile, below)} (`);
    expect(code).toBe(1);
  },
);

test("Shift+Escape is kept from the browser's task manager", async ({ page }) => {
  const pressed = await page.evaluateHandle(() => {
    // The events stay in the page and are read through the handle after the key press, when all
    // listeners have had their turn. The last one is Escape, since Shift goes down first.
    const events: Event[] = [];
    addEventListener('keydown', (event) => events.push(event));
    return events;
  });
  await page.keyboard.press('Shift+Escape');
  expect(await pressed.evaluate((events) => events.at(-1)?.defaultPrevented)).toBe(true);
});

test('a listener gets no app-command from before its time', async ({ page }) => {
  const received = await page.evaluate(() => {
    // Stands in for the host by dispatching the same kind of event in the page.
    const deliver = (message: string) => {
      const detail = { channel: 'app-command', message };
      dispatchEvent(new CustomEvent('quillmeridian-host', { detail }));
    };
    const commands: string[] = [];
    deliver('browser-backward');
    // Registered between the two commands. A listener that was also given stored messages would
    // receive both.
    quillmeridianHost?.on('app-command', (command) => commands.push(command));
    deliver('browser-forward');
    return commands;
  });
  expect(received).toEqual(['browser-forward']);
});

test('the log has errors as errors, and nothing else', async ({ launch }) => {
  const app = await launch({ signedIn: false });
  await app.page.getByLabel('Email address').waitFor();
  await app.page.evaluate(async () => {
    const box = document.body.appendChild(document.createElement('div'));
    // Each notice makes the box a pixel taller, which calls for another notice. The browser
    // reports such a loop as an error event on the window, and the log must not show it as an
    // error.
    const observer = new ResizeObserver(() => {
      box.style.height = `${box.offsetHeight + 1}px`;
    });
    observer.observe(box);
    await new Promise((resolve) => addEventListener('error', resolve));
    observer.disconnect();
    // From a timer, so it is reported outside the function that evaluate is waiting for.
    setTimeout(() => reportError(new Error('a real one')));
  });
  await eventually(app.log).toContain('[info] [renderer] HomeNav');
  await eventually(() => app.log().match(/\[error\].*/g)).toEqual([
    expect.stringContaining('a real one'),
  ]);
});

async function crash(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const crashed = page.waitForEvent('crash');
  // A crashed page may never answer, so the reply is not awaited and its failure is ignored. The
  // crash event, listened for beforehand, tells when it is done.
  session.send('Page.crash').catch(() => {});
  await crashed;
}

/*
 * Opens every screen in a real window and gathers what goes wrong, rather than stopping at the
 * first fault. One test goes through several profiles, widths and both colour modes, with helper
 * functions injected into the page; another runs axe over each screen; the last measures how much
 * of a low window the text gets. Functions handed to evaluate run in the page, so they can use
 * only its globals and their own arguments.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { mayBeMissing } from '@content/checks/hasContent';
import { marks } from '@contract/marks';
import type { ModuleKey } from '@contract/navigation';
import axeCore from 'axe-core';
import type { setNightMode } from '@/kit/nightMode';
import { allScreens } from './allScreens';
import { WIDE } from './application';
import { eventually, expect, test } from './fixture';
import { injectModule } from './injectModule';
import { largeProfileFiles, type ProfileFile, writeFiles } from './largeProfile';
import type { findLookFaults } from './look/findLookFaults';
import { openScreen } from './navigation';
import { oddProfileFiles, SOUND_NAME } from './oddProfile';
import { settled } from './settled';

/**
 * These exist in the page, not in the test process: the first two are injected and axe comes from
 * its source text. The imports give their types.
 */
declare global {
  var switchNight: typeof setNightMode;
  var lookFaults: typeof findLookFaults;
  var axe: typeof axeCore;
}

const screens = Object.entries(allScreens) as [ModuleKey, object][];

// Each row gives a name, the files written before the launch and the widths to try. The large
// profile gets one case per width, so each starts from a fresh folder.
test.for<[string, ProfileFile[], number[]]>([
  ['a new profile', [], [390]],
  ...[1400, 768, 390].map((width): [string, ProfileFile[], number[]] => [
    `a large profile, ${width} px wide,`,
    largeProfileFiles(),
    [width],
  ]),
  ['a profile with odd records', oddProfileFiles(), [1400]],
])(
  'on %s every screen works, and fits by day and by night',
  async ([, files, widths], { launch, newFolder }) => {
    const profile = newFolder();
    writeFiles(profile, files);
    const { page } = await launch({ profile });
    await injectModule(page, 'src/kit/nightMode.ts', 'setNightMode', 'switchNight');
    await injectModule(page, 'e2e/look/findLookFaults.ts', 'findLookFaults', 'lookFaults');
    const faults: string[] = [];
    let place = '';
    // The place is read when a fault arrives, so a late one carries the name of whatever is being
    // tested by then.
    const report = (fault: string) => faults.push(`${place}: ${fault}`);
    page.on('pageerror', ({ message }) => report(message));
    page.on('console', (message) => {
      if (message.type() === 'error' && !mayBeMissing(message.location().url))
        report(message.text());
    });
    page.on('response', (response) => {
      if (response.status() >= 400 && !mayBeMissing(response.url()))
        report(`${response.status()} ${response.url()}`);
    });
    page.on('requestfailed', (request) => {
      const reason = request.failure()?.errorText;
      // A screen may give up what it no longer needs.
      if (reason !== 'net::ERR_ABORTED') report(`${reason} ${request.url()}`);
    });

    // Starts narrow, where the menu button has to appear, before any screen is opened.
    await page.setViewportSize({ ...WIDE, width: 390 });
    await page.getByRole('button', { name: 'Open menu' }).waitFor();

    for (const [module, data] of screens) {
      place = module;
      await openScreen(page, module, data);
      for (const width of widths) {
        await page.setViewportSize({ ...WIDE, width });
        await page.evaluate(settled);
        // Day comes last, so the check for cut text below and the next screen both start in day
        // mode.
        for (const isNight of [true, false]) {
          place = `${module}, ${width} px, ${isNight ? 'night' : 'day'}`;
          await page.evaluate((isNight) => switchNight(isNight), isNight);
          for (const failure of await page.evaluate(findFailures)) report(failure);
        }
        const cut = await page.evaluate(() => lookFaults(['cut']));
        for (const { kind, element, text } of cut) report(`${kind}: ${element} "${text}"`);
      }
    }
    expect(faults).toEqual([]);
    // Opening the screens must not cost any sound record that lay beside odd ones: each file that
    // held this name at the start must still hold it on disk.
    const lost = files.filter(
      ([path, text]) =>
        text.includes(SOUND_NAME) &&
        !readFileSync(join(profile, path), 'utf8').includes(SOUND_NAME),
    );
    expect(lost).toEqual([]);
  },
);

test('no screen has a serious fault for assistive technology', async ({ page }) => {
  await page.evaluate(axeCore.source);
  // Stops movement, so that axe does not judge a half-faded state.
  await page.addStyleTag({
    content: '* { animation: none !important; transition: none !important }',
  });
  const hiddenTabs = page.locator(`[role=tab][aria-selected=false]:has([${marks.dockTab}])`);
  const faults: string[] = [];
  for (const [module, data] of screens) {
    await openScreen(page, module, data);
    // The check reads the whole page, so no hidden tab is left in it.
    while ((await hiddenTabs.count()) > 0) await hiddenTabs.first().press('Delete');
    await page.evaluate(settled);
    const found = await page.evaluate(findBarriers);
    faults.push(...found.map((fault) => `${module}: ${fault}`));
  }
  expect(faults).toEqual([]);
});

async function findBarriers(): Promise<string[]> {
  // What is too pale to read, look.test.ts finds by night too.
  const rules = { 'color-contrast': { enabled: false } };
  const { violations } = await axe.run({ resultTypes: ['violations'], rules });
  // Lesser impacts are dropped, and each element counts by itself: one rule broken by three
  // elements gives three faults.
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id} in ${html}`));
}

/** Whether the screen in front has failed, or a record has broken out of it. */
function findFailures(): string[] {
  const failures: string[] = [];
  if (document.querySelector('[data-testid="app-error"], [data-testid="panel-error"]'))
    failures.push('shows an error');
  if (document.querySelector('b[style*="fixed"]')) failures.push('a record covers the window');
  return failures;
}

test.for<ModuleKey>([
  'BIBLE TEXTS',
  'VERSE STUDY',
  'ORIGINAL LANGUAGES',
  'HEBREW OT',
  'SIDE BY SIDE',
  'HEBREW LEXICON',
  'WORD STUDY',
])('in a low window half of it is for the text: %s', async (key, { page }) => {
  // At this height the text needs more than 225 of the 450 pixels.
  await page.setViewportSize({ width: 700, height: 450 });
  await openScreen(page, key, allScreens[key]);
  const share = () =>
    page.locator('[aria-hidden=false] > [data-qm-tab-host]').evaluate((screen) => {
      // Counts only elements that can scroll and whose content is taller than they are, so the
      // text must be long enough to overflow.
      const scrolling = [screen, ...screen.querySelectorAll('*')].filter(
        (it) =>
          it.scrollHeight > it.clientHeight && /auto|scroll/.test(getComputedStyle(it).overflowY),
      );
      // The 0 covers a screen where nothing scrolls yet, for the maximum of no numbers is
      // -Infinity. A tallest area of 300 pixels gives 300 / 450, about 0.67.
      return Math.max(0, ...scrolling.map((it) => it.clientHeight)) / innerHeight;
    });
  await eventually(share).toBeGreaterThan(0.5);
});

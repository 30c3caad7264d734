import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { mayBeMissing } from '@content/checks/hasContent';
import { marks } from '@contract/marks';
import type { ModuleKey } from '@contract/navigation';
import axeCore from 'axe-core';
import type { setNightMode } from '@/kit/nightMode';
import { allScreens } from './allScreens';
import { WIDE } from './application';
import { expect, test } from './fixture';
import { injectModule } from './injectModule';
import { largeProfileFiles, type ProfileFile, writeFiles } from './largeProfile';
import { openScreen } from './navigation';
import { oddProfileFiles, SOUND_NAME } from './oddProfile';

declare global {
  var switchNight: typeof setNightMode;
  var axe: typeof axeCore;
}

/** What `color-contrast` finds too pale, and why it stays so. */
const PALE_ON_PURPOSE = {
  '[data-qm-word], li.qm-noinvert': 'Each part of speech has its colour.',
  '[data-collection]': 'A collection without books is faded.',
  '[data-kind] > [aria-hidden]': 'The hint in an empty block is not yet text.',
};

const screens = Object.entries(allScreens) as [ModuleKey, object][];
const WIDTHS = [1400, 768, 390];
/** Some screens go on counting what they index. */
const MOST_ROUNDS = 20;

test.for<[string, ProfileFile[], number[]]>([
  ['a new profile', [], WIDTHS],
  ['a large profile', largeProfileFiles(), WIDTHS],
  ['a profile with odd records', oddProfileFiles(), [1400]],
])(
  'on %s every screen works, and fits by day and by night',
  async ([, files, widths], { launch, newFolder }) => {
    const profile = newFolder();
    writeFiles(profile, files);
    const { page } = await launch({ profile });
    await injectModule(page, 'src/kit/nightMode.ts', 'setNightMode', 'switchNight');
    const faults: string[] = [];
    let place = '';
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

    // What was the sidebar becomes a drawer that stands open.
    await page.setViewportSize({ ...WIDE, width: 390 });
    await page.getByRole('button', { name: 'Close menu' }).click();

    for (const [module, data] of screens) {
      place = module;
      await openScreen(page, module, data);
      for (const width of widths) {
        await page.setViewportSize({ ...WIDE, width });
        await page.evaluate(settled, MOST_ROUNDS);
        for (const isNight of [true, false]) {
          place = `${module}, ${width} px, ${isNight ? 'night' : 'day'}`;
          for (const fault of await page.evaluate(findFaults, isNight)) report(fault);
        }
      }
    }
    expect(faults).toEqual([]);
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
  await page.addStyleTag({
    content: '* { animation: none !important; transition: none !important }',
  });
  const hiddenTabs = page.locator(`[role=tab][aria-selected=false]:has([${marks.dockTab}])`);
  const faults: string[] = [];
  for (const [module, data] of screens) {
    await openScreen(page, module, data);
    // The check reads the whole page, so no hidden tab is left in it.
    while ((await hiddenTabs.count()) > 0) await hiddenTabs.first().press('Delete');
    await page.evaluate(settled, MOST_ROUNDS);
    const found = await page.evaluate(findBarriers, Object.keys(PALE_ON_PURPOSE).join());
    faults.push(...found.map((fault) => `${module}: ${fault}`));
  }
  expect(faults).toEqual([]);
});

async function findBarriers(pale: string): Promise<string[]> {
  const { violations } = await axe.run({ resultTypes: ['violations'] });
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ target, html }) => ({ id, target, html })))
    .filter(({ id, target }) => {
      const element = document.querySelector(String(target.at(-1)));
      return id !== 'color-contrast' || !element?.closest(pale);
    })
    .map(({ id, html }) => `${id} in ${html}`);
}

/** The screen in front has loaded, and stands still. */
async function settled(mostRounds: number): Promise<void> {
  const screen = () => document.querySelector('[aria-hidden=false] > [data-qm-tab-host]');
  const isLoading = () => /^\s*Loading/.test(screen()?.textContent ?? 'Loading');
  let hasChanged = true;
  const observer = new MutationObserver(() => {
    hasChanged = true;
  });
  observer.observe(document, { subtree: true, childList: true });
  for (let round = 0; isLoading() || (hasChanged && round < mostRounds); round += 1) {
    hasChanged = false;
    for (let frame = 0; frame < 3; frame += 1) await new Promise(requestAnimationFrame);
  }
  observer.disconnect();
}

/** An error screen, and what stands or leads beyond the sides of the screen in front. */
async function findFaults(isNight: boolean): Promise<string[]> {
  switchNight(isNight);
  await new Promise(requestAnimationFrame);
  const screen = document.querySelector('[aria-hidden=false] > [data-qm-tab-host]');
  if (!screen) return ['shows no screen'];
  const faults: string[] = [];
  if (document.querySelector('[data-testid="app-error"], [data-testid="panel-error"]'))
    faults.push('shows an error');
  if (document.querySelector('b[style*="fixed"]')) faults.push('a record covers the window');
  if (document.documentElement.scrollWidth > innerWidth) faults.push('the window scrolls sideways');

  const area = screen.getBoundingClientRect();
  const scrolls = (it: Element) => /auto|scroll/.test(getComputedStyle(it).overflowX);
  for (const it of screen.querySelectorAll('*')) {
    const { left, right, width, height } = it.getBoundingClientRect();
    const isLarge = width > 0.6 * area.width && height > 0.4 * area.height;
    if (isLarge && it.scrollWidth > it.clientWidth + 1 && scrolls(it))
      faults.push(`scrolls sideways: ${it.className}`);
    const isOutside = width > 1 && (right > area.right + 1 || left < area.left - 1);
    if (!isOutside || !it.matches('a, button, input, select, textarea, h1, h2, h3, p')) continue;
    let parent = it.parentElement;
    while (parent && parent !== screen && !scrolls(parent)) parent = parent.parentElement;
    if (parent === screen && it.checkVisibility({ visibilityProperty: true }))
      faults.push(`out of reach: ${it.textContent || it.className}`);
  }
  return faults;
}

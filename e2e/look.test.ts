/*
 * Opens each screen in turn and measures it at many widths and text sizes, by day and by night,
 * then once more with each of its menus and dialogs open. The checks run inside the page, where
 * two modules are injected under global names; the faults they return are gathered here in one
 * report. A test fails only at its end, so one run shows all that it found for that screen.
 */
import type { ModuleKey } from '@contract/navigation';
import type { setNightMode } from '@/kit/nightMode';
import { allScreens } from './allScreens';
import { WIDE } from './application';
import { expect, test } from './fixture';
import { injectModule } from './injectModule';
import type { findLookFaults, LookCheck } from './look/findLookFaults';
import { LookReport } from './look/LookReport';
import { openScreen } from './navigation';
import { settled } from './settled';

declare global {
  var switchNight: typeof setNightMode;
  var lookFaults: typeof findLookFaults;
}

const screens = Object.entries(allScreens) as [ModuleKey, object][];
/** Of four panes side by side in a window of 1100. */
const PANE = 207;
const ALL_CHECKS: LookCheck[] = ['font', 'cut', 'rows', 'overlap', 'target', 'contrast', 'shadow'];
/** In which screens have another layout. */
const VIEWS: { width: number; textSize?: 'large'; checks: LookCheck[] }[] = [
  { width: 1400, checks: ALL_CHECKS },
  { width: 390, checks: ALL_CHECKS },
  { width: PANE, checks: ALL_CHECKS },
  ...[1400, 900, 768, 390, PANE].map((width) => ({
    width,
    textSize: 'large' as const,
    checks: ['cut' as const, 'rows' as const],
  })),
];
/** Buttons that open a dialog or a field's list; those that open a menu say so themselves. */
const OPENS_DIALOG = /^(\+ New|New Plan|New Document|New list|How to use this|Open)$/;

// The two modules must be in the page before the first look, which calls them by their global
// names.
test.for(screens)('%s and the others look like one program', async ([module, data], { page }) => {
  await injectModule(page, 'src/kit/nightMode.ts', 'setNightMode', 'switchNight');
  await injectModule(page, 'e2e/look/findLookFaults.ts', 'findLookFaults', 'lookFaults');
  // Without animations nothing is measured halfway through a movement.
  await page.addStyleTag({
    content: `* { animation: none !important; transition: none !important }
      .qm-main.narrow-pane { flex: none; width: ${PANE}px }`,
  });
  const report = new LookReport();
  // Only contrast and shadow are measured again at night; a view with just cut and rows returns
  // early. Day is restored at the end, because the next view starts with its day checks.
  const look = async (view: string, checks: LookCheck[]) => {
    report.add(module, view, await page.evaluate((checks) => lookFaults(checks), checks));
    const ofColors = checks.filter((check) => check === 'contrast' || check === 'shadow');
    if (ofColors.length === 0) return;
    await page.evaluate(() => switchNight(true));
    const atNight = await page.evaluate((checks) => lookFaults(checks), ofColors);
    report.add(module, `${view} night`, atNight);
    await page.evaluate(() => switchNight(false));
  };

  await openScreen(page, module, data);
  for (const { width, textSize = '', checks } of VIEWS) {
    // For a pane the window stays wide and the class set by arrange narrows the main area alone to
    // 207, so rules that ask for the window's width still see a wide one.
    await page.setViewportSize({ ...WIDE, width: width === PANE ? WIDE.width : width });
    await page.evaluate(arrange, { textSize, isPane: width === PANE });
    await page.evaluate(settled);
    await look(`${width} ${textSize}`.trim(), checks);
  }

  // The last view was a narrow pane with large text, so all three settings are put back before
  // anything is opened.
  await page.setViewportSize(WIDE);
  await page.evaluate(arrange, { textSize: '', isPane: false });
  await page.evaluate(settled);
  const screen = page.locator('[aria-hidden=false] > [data-qm-tab-host]');
  const openers = screen
    .locator('[aria-haspopup]:enabled')
    .or(screen.getByRole('button', { name: OPENS_DIALOG }));
  // The list is made once, but each entry is looked up again by its position when used. What one
  // button opened must therefore be gone before the next is pressed.
  for (const opener of await openers.filter({ visible: true }).all()) {
    const name = (await opener.getAttribute('aria-label')) ?? (await opener.textContent());
    await opener.click();
    await page.evaluate(settled);
    // A field's list lies over the fields below it.
    await look(`with "${name}" open`, name === 'Open' ? ['font', 'contrast'] : ALL_CHECKS);
    await page.keyboard.press('Escape');
    // Hidden dialogs that stay in the document are filtered out, so they do not hold up the wait.
    await page.locator('.MuiModal-root').filter({ visible: true }).waitFor({ state: 'detached' });
  }
  // Compared as one text, so that a failure prints every line of the report.
  expect(report.lines().join('\n')).toBe('');
});

/**
 * Sent to the page as source text, so it may use only its argument and what the page itself has.
 */
function arrange({ textSize, isPane }: { textSize: string; isPane: boolean }): void {
  document.documentElement.dataset.fontSize = textSize;
  document.querySelector('.qm-main')?.classList.toggle('narrow-pane', isPane);
}

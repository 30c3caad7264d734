/*
 * Acts out pages that follow one another, to check how the next one explains the end of the last.
 * A page begins with a fresh import of the module, is hidden or ended by events, and leaves its
 * record in localStorage for the one after. The clock is fake, so the times in that record can be
 * stated exactly. The last tests hide the splash screen through a stubbed phoneShell.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const HOUR = 60 * 60 * 1000;

let isHidden: boolean;

beforeEach(() => {
  isHidden = false;
  localStorage.clear();
  vi.useFakeTimers({ now: new Date('2024-05-06T07:00:00.000Z') });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(document, 'hidden', 'get').mockImplementation(() => isHidden);
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

function openPage() {
  // Without the reset the import would give the same module again, with isStarted still true, and
  // startLifecycle would return null whatever the record says.
  vi.resetModules();
  isHidden = false;
  return import('./appLifecycle');
}

function hidePage() {
  isHidden = true;
  document.dispatchEvent(new Event('visibilitychange'));
}

/** What the browser does when a page is closed or reloaded. */
function endPage() {
  // The order matters: pagehide records the page as active and removes the visibilitychange
  // listener, so the hiding that follows can't turn the record back to hidden.
  window.dispatchEvent(Object.assign(new Event('pagehide'), { persisted: false }));
  hidePage();
}

const logged = () => JSON.parse(localStorage.getItem('qm_homenav_log') ?? '[]');

test('a page that was reloaded in full view has nothing to explain', async () => {
  expect((await openPage()).startLifecycle('NOTES')).toBeNull();
  endPage();
  expect((await openPage()).startLifecycle('NOTES')).toBeNull();
  expect(logged()).toEqual([]);
});

test('a page that was closed while hidden has nothing to explain either', async () => {
  (await openPage()).startLifecycle('NOTES');
  hidePage();
  endPage();
  expect((await openPage()).startLifecycle('NOTES')).toBeNull();
});

test('a page that ended while hidden is explained once', async () => {
  const first = await openPage();
  first.startLifecycle();
  first.setLifecycleScreen('NOTES');
  hidePage();
  // With no pagehide the record stays hidden. Its ts is from 07:00, when the page was hidden, and
  // the hour that passes here must not show in hiddenAt.
  vi.advanceTimersByTime(HOUR);

  const second = await openPage();
  const detail = 'hidden-then-reloaded screen=NOTES hiddenAt=2024-05-06T07:00:00.000Z';
  const breadcrumb = { reason: 'webview-killed', detail, screen: 'NOTES' };
  expect(second.startLifecycle()).toEqual(breadcrumb);
  expect(second.startLifecycle()).toBeNull();
  const line = `[HomeNav] reason=webview-killed from=app detail=${detail}`;
  expect(logged()).toEqual([expect.stringContaining(line)]);
  expect(JSON.parse(localStorage.getItem('qm_lifecycle') ?? '')).toMatchObject({
    phase: 'active',
    screen: 'NOTES',
  });
});

test.each([
  [5, 'resumed-after-reload'],
  [7, 'webview-killed'],
])('%s hours after leaving for an outside screen the reason is %s', async (hours, reason) => {
  const first = await openPage();
  first.startLifecycle();
  // The name is cut to 160 letters. Hiding the page then changes only the phase and ts, so ext and
  // extAt are still there for the next start, which compares 5 or 7 hours with the limit of 6.
  first.markExternalScreen('x'.repeat(200));
  hidePage();
  vi.advanceTimersByTime(hours * HOUR);
  const breadcrumb = (await openPage()).startLifecycle();
  expect(breadcrumb?.reason).toBe(reason);
  if (hours < 6) {
    expect(breadcrumb?.detail).toBe(`came back from external ${'x'.repeat(160)} screen=home`);
  }
});

test('the splash screen is hidden once, and only in the phone app', async () => {
  const hide = vi.fn().mockResolvedValue(undefined);
  const { hidePhoneSplash } = await openPage();
  // Outside the phone app the call returns before it counts as the one attempt, so the next call
  // can still succeed.
  expect(await hidePhoneSplash()).toBe(false);
  vi.stubGlobal('phoneShell', { isNativePlatform: () => true, splash: { hide } });
  expect(await hidePhoneSplash()).toBe(true);
  expect(await hidePhoneSplash()).toBe(false);
  expect(hide).toHaveBeenCalledExactlyOnceWith({ fadeOutDuration: 200 });
});

test.each([
  ['a splash screen that fails', { splash: { hide: () => Promise.reject(new Error()) } }],
  ['no splash screen', {}],
])('%s is no success', async (_, shell) => {
  vi.stubGlobal('phoneShell', { isNativePlatform: () => true, ...shell });
  expect(await (await openPage()).hidePhoneSplash()).toBe(false);
});

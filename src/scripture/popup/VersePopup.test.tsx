/*
 * Drives the verse pop-up as a page would, by calling showPopup through the provider and then
 * pressing the buttons that appear. What it asks of other screens is observed as page events, and
 * what it shows is read from the document. The tests cover unreadable references, the choice of
 * version, hand-over to other screens, and the timing of closing, replacing and failing.
 */
import { hasContent } from '@content/checks/hasContent';
import { on, type PageEvent } from '@contract/events';
import { act, cleanup, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { setOpenableScreens } from '@/kit/openable';
import { kvStore } from '@/store/kvStore';
// Loaded ahead, so that the first test does not spend its time on it.
import './openPopup';
import { useVersePopup, type VersePopupControls } from './useVersePopup';
import { VersePopupProvider } from './VersePopupProvider';

/**
 * Set anew before each test. The provider builds its controls once, so this object stays valid
 * through the renders that follow.
 */
let controls: VersePopupControls | null;

/**
 * The async act waits for showPopup to finish and for React to apply the result, so a test can
 * look at the pop-up on the next line.
 */
const show: VersePopupControls['showPopup'] = (...request) =>
  act(async () => controls?.showPopup(...request));
/**
 * Uses a query that gives null when nothing is found, because several tests assert that the pop-up
 * is gone.
 */
const popup = () => screen.queryByTestId('verse-popup');
const click = (name: string | RegExp) =>
  act(async () => screen.getByRole('button', { name }).click());
const body = () => screen.getByTestId('verse-popup-body').textContent;

/**
 * The function that on returns ends the listening, and onTestFinished runs it, so no listener
 * outlives its test.
 */
function spyOnEvent(event: PageEvent) {
  const listener = vi.fn();
  onTestFinished(on(event, listener));
  return listener;
}

beforeEach(() => {
  // The chosen version is kept in storage, so a KJV picked in one test would otherwise decide the
  // version of the next.
  localStorage.clear();
  setOpenableScreens(() => true);
  // The hook is rendered inside the provider, which also draws the pop-up itself, so one render
  // supplies both the controls and the dialog.
  controls = renderHook(useVersePopup, { wrapper: VersePopupProvider }).result.current;
  for (const level of ['log', 'warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation(() => {});
});

afterEach(() => {
  cleanup();
  // One test installs fake timers and does not put the real ones back itself.
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('a reference that cannot be read is reported, and leaves the open pop-up as it is', async () => {
  const told = spyOnEvent('qm-link-toast');
  await show('John', 11, 35);
  // Chapter 0 is refused before a request number is taken, so the pop-up on John 11:35 remains the
  // newest and is left alone.
  await show('Genesis', 0, 1);
  expect(told).toHaveBeenCalledWith({ message: 'That reference could not be read: Genesis 0:1.' });
  expect(body()).toBe('35 Jesus wept.');
});

test('a version chosen in the pop-up outlasts it, ahead of the preferred one', async () => {
  // This preferred version has no text to load here, which gives the error state first and then
  // lets the choice of KJV show its effect.
  kvStore.setJSON('qm_bible_preferences', { preferredTranslation: 'anderson' });
  await show('Genesis', 1, 1);
  expect(body()).toContain('Could not load verse text.');
  expect(screen.getByRole('button', { name: '+ Sheet' })).toHaveProperty('disabled', true);

  await click('KJV');
  expect(body()).toContain('In the beginning');
  await show('Genesis', 1, 3);
  expect(body()).toContain('Let there be light');
  expect(kvStore.getItem('qm_popup_translation')).toBe('KJV');
});

test('"+ Sheet" hands over the passage in numbers and on one line', async () => {
  const asked = spyOnEvent('qm-add-to-sheet');
  // The range end '7' is shorter than the verse 16 it follows and is read as 17, so the item
  // covers 16-17. The texts '5' and '16' must arrive as numbers.
  await show('1 Thessalonians', '5', '16', null, '7');
  await click('+ Sheet');
  expect(asked).toHaveBeenCalledWith({
    item: {
      kind: 'verse',
      ref: '1 Thessalonians 5:16-17',
      book: '1 Thessalonians',
      chapter: 5,
      verse: 16,
      rangeEnd: 17,
      commaVerse: null,
      translation: 'KJV',
      text: '16 Rejoice evermore. 17 Pray without ceasing.',
    },
  });
  expect(popup()).toBeNull();
});

// John and Joel press the same button and must reach different readers, which shows that the
// testament decides. Chapter and verse go in as text and come out as the numbers 2 and 3.
test.each([
  ['John', 'Open interlinear', 'ORIGINAL LANGUAGES'],
  ['Joel', 'Open interlinear', 'HEBREW OT'],
  ['Joel', 'Open in Bible', 'BIBLE TEXTS'],
])('on %s, "%s" opens %s with the studied word', async (book, button, module) => {
  const opened = spyOnEvent('openScripture');
  const highlight = { strong: 'G26' };
  await show(book, '2', '3', null, null, null, { highlight });
  await click(button);
  expect(opened.mock.calls).toMatchObject([[{ module, book, chapter: 2, verse: 3, highlight }]]);
  expect(popup()).toBeNull();
});

test('a whole chapter has no Greek, and no button leads to a screen that is not there', async () => {
  // The Greek reader is left openable on purpose: its button must be absent because there is no
  // verse, not because the screen is missing.
  setOpenableScreens((key) => key === 'ORIGINAL LANGUAGES');
  await show('Jude', 1, null);
  expect(screen.queryByText(/Greek|Sheet|Bible ↗/)).toBeNull();
  expect(body()).toMatch(/^1 Jude, .*25 To the only wise God/);
});

test('a press outside closes it a moment later, unless it opens another passage', async () => {
  await show('John', 11, 35);
  // Only the timeout functions are faked, so promises still settle and the pop-up can load while
  // the clock is held.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const press = (target: Element) => fireEvent.mouseDown(target);
  const later = () => act(() => void vi.advanceTimersByTime(150));

  // A press inside the card must not close it, even after the delay has passed.
  press(screen.getByText('Jesus wept.'));
  later();
  expect(popup()).not.toBeNull();
  press(document.body);
  await act(async () => {
    // showPopup raises the request number before its first await. The delayed close of the old
    // pop-up therefore finds itself outdated when the 150 ms run out, and the new passage is
    // drawn.
    const replacing = controls?.showPopup('John', 11, 36);
    vi.advanceTimersByTime(150);
    await replacing;
  });
  expect(body()).toContain('Behold how he loved him');
  press(document.body);
  later();
  expect(popup()).toBeNull();
});

test('a pop-up that was closed while it loaded stays closed', async () => {
  await act(async () => {
    const loading = controls?.showPopup('John', 3, 16);
    // Hiding raises the request number as well, so the load that finishes afterwards is no longer
    // the newest and draws nothing.
    controls?.hidePopup();
    await loading;
  });
  expect(popup()).toBeNull();
});

test('a pop-up that cannot be drawn says so and closes; the next one is drawn', async () => {
  const told = spyOnEvent('qm-link-toast');
  // The cast puts an object where a string belongs. React throws when it is asked to draw an
  // object as text, which stands for any failure while drawing.
  const highlight = { strong: 'G26', lemma: {} as string };
  await show('John', 3, 16, null, null, null, { highlight });
  expect(told).toHaveBeenCalledExactlyOnceWith({ message: 'That verse could not be shown.' });
  expect(popup()).toBeNull();
  await show('John', 11, 35);
  expect(body()).toBe('35 Jesus wept.');
});

// Needs the real Greek data, so it is skipped where that content is not present.
test.runIf(hasContent('/data/greekNT/'))(
  '"PIN" hands the clicked word to Word Study and closes only its card',
  async () => {
    const pinned = spyOnEvent('qm-pin-word');
    await show('John', 11, 35);
    await click(/^Greek/);
    // The Greek words arrive after the switch, so the test waits for the code of the verse's verb
    // before it clicks on it.
    await waitFor(() => screen.getByText('V-AAI-3S'));
    await click(/V-AAI-3S/);
    await click('PIN');
    expect(pinned.mock.calls).toMatchObject([[{ word: { s: 'G1145' }, currentRef: 'John 11:35' }]]);
    // Exactly one dialog is left and it is the pop-up, so the word card has closed and nothing
    // else has.
    expect(screen.getAllByRole('dialog')).toEqual([popup()]);
  },
);

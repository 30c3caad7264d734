/*
 * Checks immersive mode on a small page that is built anew for each test, with fake timers in
 * place of real waiting. The watch starts before each test and stops after it, which also takes
 * the class off the document element, where the tests read the mode.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { EXIT_ID, watchForImmersion } from './immersive';

const find = (selector: string) => document.querySelector(selector) as HTMLElement;
const isImmersive = () => document.documentElement.classList.contains('qm-immersive');
const settle = () => vi.advanceTimersByTime(600);
let stop: () => void;

vi.useFakeTimers();

beforeEach(() => {
  document.body.innerHTML = `<header></header><main class="qm-main">
    <p><a><b></b></a><i data-qm-tap></i></p><div class="qm-module-toolbar"></div></main>`;
  stop = watchForImmersion();
  // The settling deadline outlives a test, and leaving the mode at the end of the last one sets it
  // 600 ms ahead. Without this step the next test's scrolling could be ignored.
  settle();
});

afterEach(() => stop());

function scrollThrough(...offsets: number[]): boolean {
  for (const offset of offsets) {
    // The wheel event makes the scroll that follows count as the reader's own.
    find('main').dispatchEvent(new Event('wheel', { bubbles: true }));
    find('main').scrollTop = offset;
    find('main').dispatchEvent(new Event('scroll'));
  }
  return isImmersive();
}

// The first offset only sets the starting point, so 500 alone does nothing. From 200, 230 is
// exactly 30 further and not enough, while 231 is. An offset of 160 is still too near the top, 161
// is not. In the last row the turns move the anchor to 225 and then to 220, and 245 is only 25
// beyond it.
test.each([
  [[500], false],
  [[200, 230], false],
  [[200, 215, 231], true],
  [[0, 160], false],
  [[0, 160, 161], true],
  [[200, 225, 220, 245], false],
])('scrolling through %j hides the frame: %s', (offsets, expected) => {
  expect(scrollThrough(...offsets)).toBe(expected);
});

test('scrolling back shows the frame, but not while the page still settles', () => {
  // Reaching 400 hides the frame and starts the settling time, in which the way back to 300 merely
  // moves the anchor there. From 300, 270 is then exactly 30 back and too little, and 269 is
  // enough.
  expect(scrollThrough(200, 400, 300)).toBe(true);
  settle();
  expect(scrollThrough(270)).toBe(true);
  expect(scrollThrough(269)).toBe(false);
});

test('the frame stays where the page itself scrolls', () => {
  scrollThrough(200);
  // After this pause the earlier wheel event no longer vouches for a scroll, so the jump to 900 is
  // not taken for the reader's.
  vi.advanceTimersByTime(2000);
  find('main').scrollTop = 900;
  find('main').dispatchEvent(new Event('scroll'));
  expect(isImmersive()).toBe(false);
});

test('the frame stays while an editor is open', () => {
  find('p').setAttribute('contenteditable', 'true');
  expect(scrollThrough(200, 400)).toBe(false);
});

test('the way out keeps off the controls, in whatever corner they come to stand', () => {
  document.body.insertAdjacentHTML('beforeend', `<button id="${EXIT_ID}"></button><select>`);
  const exit = find(`#${EXIT_ID}`);
  let taken: (string | undefined)[] = [];
  // The corner on trial is written to the button before it is measured, so this stub can answer
  // according to that corner.
  document.elementsFromPoint = () =>
    taken.includes(exit.dataset.corner) ? [exit, find('select')] : [exit, find('b')];
  exit.getBoundingClientRect = () => new DOMRect(0, 0, 60, 26);
  // The boxes overlap by 30 × 26, half of the select's area and well over the fifth that counts as
  // covered.
  find('select').getBoundingClientRect = () => new DOMRect(30, 0, 60, 26);
  // The `b` lies inside this link, and an inline control counts as running text, so it leaves a
  // corner free.
  find('a').style.display = 'inline';
  const cornerAfter = (change: string, ...corners: string[]) => {
    taken = corners;
    find('p').dispatchEvent(new Event(change, { bubbles: true }));
    vi.advanceTimersByTime(20);
    return exit.dataset.corner;
  };
  // This tap turns the mode on; outside it the button is not placed at all.
  find('p').click();
  expect(cornerAfter('scrollend')).toBe('top');
  expect(cornerAfter('focusin', 'top')).toBe('bottom');
  expect(cornerAfter('transitionend', 'top', 'bottom', 'left')).toBe('none');
  expect(cornerAfter('scrollend', 'top', 'bottom')).toBe('left');
  expect(cornerAfter('scrollend')).toBe('top');
});

test('only a tap on empty space flips the mode, and it ends with the watch', () => {
  // The `b` is inside a link, the `i` carries the tap mark, the header lies outside `.qm-main`,
  // and the toolbar is excluded by its class.
  for (const control of ['b', 'i', 'header', '.qm-module-toolbar']) {
    find(control).click();
    expect(isImmersive()).toBe(false);
  }
  find('p').click();
  expect(isImmersive()).toBe(true);
  stop();
  expect(isImmersive()).toBe(false);
});

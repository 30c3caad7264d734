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
  settle();
});

afterEach(() => stop());

function scrollThrough(...offsets: number[]): boolean {
  for (const offset of offsets) {
    find('main').dispatchEvent(new Event('wheel', { bubbles: true }));
    find('main').scrollTop = offset;
    find('main').dispatchEvent(new Event('scroll'));
  }
  return isImmersive();
}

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
  expect(scrollThrough(200, 400, 300)).toBe(true);
  settle();
  expect(scrollThrough(270)).toBe(true);
  expect(scrollThrough(269)).toBe(false);
});

test('the frame stays where the page itself scrolls', () => {
  scrollThrough(200);
  vi.advanceTimersByTime(2000);
  find('main').scrollTop = 900;
  find('main').dispatchEvent(new Event('scroll'));
  expect(isImmersive()).toBe(false);
});

test('the frame stays while an editor is open', () => {
  find('p').setAttribute('contenteditable', 'true');
  expect(scrollThrough(200, 400)).toBe(false);
});

test('the way out keeps off a control that does not scroll away', () => {
  find('main').insertAdjacentHTML('afterend', `<button id="${EXIT_ID}"></button>`);
  const exit = find(`#${EXIT_ID}`);
  document.elementsFromPoint = () => [exit, find('b')];
  find('p').click();
  expect(exit.hasAttribute('data-low')).toBe(true);
  find('p').click();
  settle();
  expect(scrollThrough(200, 400)).toBe(true);
  expect(exit.hasAttribute('data-low')).toBe(false);

  // A tap has opened a panel, whose close button stands there.
  document.elementsFromPoint = () => [exit, find('header button')];
  find('header').innerHTML = '<button></button>';
  find('b').click();
  vi.advanceTimersByTime(20);
  expect(exit.hasAttribute('data-low')).toBe(true);
});

test('only a tap on empty space flips the mode, and it ends with the watch', () => {
  for (const control of ['b', 'i', 'header', '.qm-module-toolbar']) {
    find(control).click();
    expect(isImmersive()).toBe(false);
  }
  find('p').click();
  expect(isImmersive()).toBe(true);
  stop();
  expect(isImmersive()).toBe(false);
});

/*
 * Checks who has the focus after a passage has asked for it, and how Tab and Shift+Tab then lead
 * between the passage and the button back to the results.
 */
import { marks } from '@contract/marks';
import { expect, test } from 'vitest';
import { focusPassage } from './focusPassage';

/**
 * Called after focusPassage, it has its callbacks run behind those of focusPassage in the same
 * frames, so the focus is settled when it resolves.
 */
const twoFrames = () =>
  new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)));

test.each([
  ['a button that led to the passage', 'chapter', 'passage'],
  ['a name in the passage, reached while it was still coming', 'name', 'name'],
  ['a field in which one writes', 'search', 'search'],
  ['an empty one that got the focus back with its screen', 'empty', 'passage'],
])('from %s', async (_, from, to) => {
  document.body.innerHTML = `<div ${marks.tabContainer}>
    <button id="chapter"></button><input id="search" value="Ru"><input id="empty">
    <p id="passage"><span id="name" tabindex="0"></span></p></div>`;
  const find = (id: string) => document.getElementById(id) as HTMLElement;
  focusPassage(find('passage'));
  // Focused only after the request, which still counts, as focusPassage looks at the active
  // element two frames later.
  find(from).focus();
  await twoFrames();
  expect(document.activeElement?.id).toBe(to);
});

test('Shift+Tab leads from a passage back to what was found, and Tab to the passage again', async () => {
  document.body.innerHTML = `<div ${marks.tabContainer} tabindex="-1">
    <nav ${marks.passageSteps}><button>Back to results</button></nav>
    <button>Verse 1</button><p>Verse 2</p></div>`;
  const [screen, back, passage] = ['div', 'button', 'p'].map(
    (name) => document.querySelector(name) as HTMLElement,
  );
  screen?.focus();
  focusPassage(passage as HTMLElement);
  await twoFrames();
  for (const [shiftKey, next] of [
    [true, back],
    [false, passage],
    [true, back],
  ] as const) {
    // A dispatched key event moves no focus by itself, so what moves here is the work of the
    // listeners. The third round shows that the way back works more than once.
    const tab = new KeyboardEvent('keydown', { key: 'Tab', shiftKey, bubbles: true });
    document.activeElement?.dispatchEvent(tab);
    expect(document.activeElement).toBe(next);
  }
});

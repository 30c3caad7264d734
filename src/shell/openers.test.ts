/*
 * Plays the way from a list to a note and back with two rows of the same title, so that title,
 * position and the order of presses all count.
 */
import { marks } from '@contract/marks';
import { expect, test } from 'vitest';
import { followPress } from './openers';

/**
 * The changing text stands in its own element after the title, so a row keeps its first text while
 * the rest differs.
 */
const list = (changed: string) =>
  ['Ruth', 'Esther', 'Esther']
    .map((title) => `<li class="qm-row"><a href="#">${title}<i>${changed}</i></a></li>`)
    .join('');

test('what leads back from a note leads to its row in the list, and not to what leads back from the next', () => {
  document.body.innerHTML = `<div ${marks.tabContainer}></div>`;
  const screen = document.body.firstElementChild as Element;
  const press = (at: number) => followPress(screen.querySelectorAll('a')[at] as Element);
  const show = (html: string) => {
    screen.innerHTML = html;
    return [...screen.querySelectorAll('a')];
  };
  const note = '<a href="#">Back to notes</a>';

  // The tab has opened with a note.
  show(note);
  press(0);
  // Row 2 is the second Esther, index 1 of its name. Coming back and pressing row 0 must drop that
  // entry, or the second round would find Esther.
  for (const at of [2, 0]) {
    show(list('Today'));
    const findAfterOpening = press(at);
    show(note);
    expect(findAfterOpening()).toBeUndefined();
    const findOpener = press(0);
    const rows = show(list('Just now'));
    expect(rows.indexOf(findOpener() as HTMLAnchorElement)).toBe(at);
  }
});

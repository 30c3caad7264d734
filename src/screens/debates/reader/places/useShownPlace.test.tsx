/*
 * Checks what is reported at the end of a scroll, with made-up boxes in place of a real layout: a
 * view 120 high and three paragraphs of 100 each.
 */
import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useTopParagraph } from './useShownPlace';

test.each([
  ['above the text', 400, [null, 0]],
  ['within a paragraph', -150, [1, 0.5]],
  ['below the text', -900, [2, 1]],
])('a reader who is %s is at the right paragraph', (_, textTop, place) => {
  document.body.innerHTML = `<div style="overflow-y: auto">
    ${[0, 1, 2].map((index) => `<p data-debate-para="${index}"></p>`).join('')}</div>`;
  const view = document.body.firstElementChild as HTMLElement;
  Object.defineProperty(view, 'clientHeight', { value: 120 });
  view.getBoundingClientRect = () => new DOMRect(0, 0, 600, 120);
  // With the text at -150, paragraph 1 runs from -50 to 50, so half of it is above the view.
  for (const [index, paragraph] of view.querySelectorAll('p').entries()) {
    paragraph.getBoundingClientRect = () => new DOMRect(0, textTop + index * 100, 600, 100);
  }
  const onRead = vi.fn();
  renderHook(() => useTopParagraph({ current: view }, onRead));
  view.dispatchEvent(new Event('scrollend'));
  expect(onRead.mock.lastCall).toEqual(place);
});

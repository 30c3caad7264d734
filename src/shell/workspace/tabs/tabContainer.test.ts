/*
 * Checks that a tab shown late leaves the focus alone, first after a newer request and then after
 * a press in another tab.
 */
import { expect, test } from 'vitest';
import { TabContainer } from './tabContainer';

function newContainer(tabId: string): TabContainer {
  const container = new TabContainer(tabId, []);
  document.body.append(container.element);
  return container;
}

/**
 * Focus requests are settled in an animation frame, and this one is queued behind them.
 */
const nextFrame = () => new Promise(requestAnimationFrame);

test('a tab that shows late takes the focus neither from a later one nor from where the user is', async () => {
  const [slow, later] = [newContainer('slow'), newContainer('later')];
  slow.requestFocus();
  later.requestFocus();
  later.show(true);
  await nextFrame();
  slow.show(true);
  await nextFrame();
  expect(document.activeElement).toBe(later.element);

  slow.show(false);
  slow.requestFocus();
  // The press cancels the waiting request, so showing `slow` does not renew it.
  later.element.dispatchEvent(new Event('pointerdown'));
  slow.show(true);
  await nextFrame();
  expect(document.activeElement).toBe(later.element);
});

/*
 * Checks the order and joining of events in `createInputQueue`, with a fake sender whose replies
 * the test holds back.
 */
import type { ViewerInput } from '@contract/webViewer';
import { expect, test } from 'vitest';
import { createInputQueue } from './inputQueue';

const keys = { altKey: false, ctrlKey: false, metaKey: false, shiftKey: false };
const at = (x: number) => ({ x, y: 0, button: 0, buttons: 0, clickCount: 0, ...keys });
const move = (x: number): ViewerInput => ({ type: 'mousemove', ...at(x) });
const wheel = (deltaY: number): ViewerInput => ({
  type: 'wheel',
  x: 0,
  y: 0,
  deltaX: 0,
  deltaY,
  ...keys,
});

test('while a batch is on its way, the rest waits in order, and moves join', async () => {
  const batches: string[] = [];
  const replies: (() => void)[] = [];
  const push = createInputQueue((events) => {
    // Wheel events have an `x` too, so `deltaY` is looked for first: `wheel(5)` becomes `wheel5`.
    const texts = events.map(
      (it) => it.type + ('deltaY' in it ? it.deltaY : 'x' in it ? it.x : ''),
    );
    batches.push(texts.join(' '));
    return new Promise<void>((resolve) => replies.push(resolve));
  });
  // The first move leaves at once and alone. Behind it, moves 2 and 3 become 3, and the wheel
  // turns 5 + 7 = 12; the press keeps move 4 apart.
  for (const event of [move(1), move(2), move(3), wheel(5), wheel(7)]) push(event);
  push({ type: 'mousedown', ...at(3) });
  push(move(4));
  expect(batches).toEqual(['mousemove1']);
  replies[0]?.();
  await expect
    .poll(() => batches)
    .toEqual(['mousemove1', 'mousemove3 wheel12 mousedown3 mousemove4']);
});

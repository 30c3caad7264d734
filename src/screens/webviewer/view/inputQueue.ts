import type { ViewerInput } from '@contract/webViewer';
import { failedTo } from '@/utils/errorReports';

/**
 * Sends what the user does in a page, in its order. While one batch is on its way, moves of the
 * mouse and turns of its wheel join into one, so that a busy page does not lag behind the hand.
 */
export function createInputQueue(send: (events: ViewerInput[]) => Promise<unknown>) {
  let waiting: ViewerInput[] = [];
  let isSending = false;

  async function sendAll(): Promise<void> {
    isSending = true;
    while (waiting.length > 0) {
      const events = waiting;
      waiting = [];
      // A view that has gone takes no more input.
      await send(events).catch(failedTo('pass the input on to the page'));
    }
    isSending = false;
  }

  return (event: ViewerInput): void => {
    const joined = join(waiting.at(-1), event);
    if (joined) waiting[waiting.length - 1] = joined;
    else waiting.push(event);
    if (!isSending) sendAll();
  };
}

function join(last: ViewerInput | undefined, next: ViewerInput): ViewerInput | null {
  if (last?.type === 'mousemove' && next.type === 'mousemove') return next;
  if (last?.type !== 'wheel' || next.type !== 'wheel') return null;
  if (last.ctrlKey !== next.ctrlKey || last.shiftKey !== next.shiftKey) return null;
  return { ...next, deltaX: last.deltaX + next.deltaX, deltaY: last.deltaY + next.deltaY };
}

import { report } from './reports';

let last = '';

/** Reports the cursor and the tooltip that the browser would show, which a headless one does not. */
export function watchCursor(): void {
  // The mouse came from another frame, whose cursor is still shown.
  window.addEventListener('mouseover', ({ relatedTarget }) => {
    if (!relatedTarget) last = '';
  });
  window.addEventListener(
    'mousemove',
    (event) => {
      const cursor = cursorAt(event);
      const tooltip = tooltipAt(event);
      const text = `${cursor} ${tooltip}`;
      if (text !== last) report({ type: 'cursor', cursor, tooltip });
      last = text;
    },
    { capture: true, passive: true },
  );
}

function tooltipAt(event: MouseEvent): string {
  const [target] = event.composedPath();
  const titled = target instanceof Element ? target.closest('[title]') : null;
  return titled?.getAttribute('title') ?? '';
}

function cursorAt(event: MouseEvent): string {
  const [target] = event.composedPath();
  if (!(target instanceof Element)) return 'default';
  const { cursor, userSelect } = getComputedStyle(target);
  // Pictures come first, and the keyword that stands for them last.
  const keyword = cursor.split(',').at(-1)?.trim() ?? '';
  if (keyword !== 'auto') return keyword;
  return userSelect !== 'none' && isOverText(event) ? 'text' : 'default';
}

function isOverText({ clientX, clientY }: MouseEvent): boolean {
  const position = document.caretPositionFromPoint(clientX, clientY);
  if (!(position?.offsetNode instanceof Text)) return false;
  const letters = document.createRange();
  letters.setStart(position.offsetNode, Math.max(0, position.offset - 1));
  letters.setEnd(position.offsetNode, Math.min(position.offsetNode.length, position.offset + 1));
  return [...letters.getClientRects()].some(
    ({ left, right, top, bottom }) =>
      left <= clientX && clientX <= right && top <= clientY && clientY <= bottom,
  );
}

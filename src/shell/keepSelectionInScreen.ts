import { marks } from '@contract/marks';
import { closestElement } from '@/utils/closestElement';

const SCREEN = `[${marks.tabContainer}]`;

/**
 * Keeps a selection within one screen, until the returned function is called. Across several, as
 * Ctrl+A and a drag over the panes would have it, it also holds the hidden tabs between them, and
 * Chromium lays out all their text again for every frame.
 */
export function keepSelectionInScreen(): () => void {
  document.addEventListener('selectionchange', clip);
  return () => document.removeEventListener('selectionchange', clip);
}

function clip(): void {
  const selection = getSelection();
  if (!selection?.anchorNode || !selection.focusNode || selection.isCollapsed) return;
  const { anchorNode, focusNode } = selection;
  const [start, end] = [screenAround(anchorNode), screenAround(focusNode)];
  if (start || end ? start === end : !holdsScreen(selection)) return;

  const active = screenAround(document.activeElement);
  if (!active) selection.removeAllRanges();
  else if (start !== active) selection.selectAllChildren(active);
  else {
    const goesOn = anchorNode.compareDocumentPosition(focusNode) & Node.DOCUMENT_POSITION_FOLLOWING;
    selection.extend(start, goesOn ? start.childNodes.length : 0);
  }
}

function screenAround(node: Node | null): Element | null | undefined {
  return closestElement(node)?.closest(SCREEN);
}

function holdsScreen(selection: Selection): boolean {
  return [...document.querySelectorAll(SCREEN)].some((screen) => selection.containsNode(screen));
}

/** The element that an event or the end of a selection is at: either may have a text within it. */
export function closestElement(node: EventTarget | null | undefined): Element | null {
  if (node instanceof Element) return node;
  return node instanceof Node ? node.parentElement : null;
}

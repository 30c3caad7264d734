export const TAB_STOPS =
  ':is(a[href], button, input, textarea, summary):not(:disabled, [tabindex="-1"]), [tabindex="0"]';

/** Tab goes round in a card that lies over the page, and not on to what the card hides. */
export function keepTabInside(card: HTMLElement, event: KeyboardEvent): void {
  if (event.key !== 'Tab' || event.defaultPrevented) return;
  const stops = [...card.querySelectorAll<HTMLElement>(TAB_STOPS)].filter((it) =>
    it.checkVisibility({ visibilityProperty: true }),
  );
  const [first, last] = [stops[0], stops.at(-1)];
  const focused = event.target as Element;
  // What has the focus may only have been scrolled, and be no stop itself.
  const side = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING;
  const isAtEdge = !stops.some((it) => focused.compareDocumentPosition(it) & side);
  if (!isAtEdge) return;
  event.preventDefault();
  (event.shiftKey ? last : first)?.focus();
}

import { element } from './element';
import { styleSheet } from './styleSheet';

/** What happens in the frame is not the page's: its focus traps and shortcuts must not act on it. */
const STOPPED_EVENTS = ['focusin', 'focusout', 'keydown', 'keyup', 'mousedown', 'click'];

/** An element whose content the page can neither extendTo nor restyle. */
export function createShadowRoot(): { container: HTMLElement; root: ShadowRoot } {
  const container = element('div');
  const root = container.attachShadow({ mode: 'closed' });
  root.adoptedStyleSheets = [styleSheet];
  for (const type of STOPPED_EVENTS)
    root.addEventListener(type, (event) => event.stopPropagation());
  return { container, root };
}

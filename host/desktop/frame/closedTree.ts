import { element } from './element';
import { look } from './look';

/** What happens in the frame is not the page's: its focus traps and shortcuts must not act on it. */
const keptInside = ['focusin', 'focusout', 'keydown', 'keyup', 'mousedown', 'click'];

/** An element whose content the page can neither reach nor restyle. */
export function closedTree(): { host: HTMLElement; root: ShadowRoot } {
  const host = element('div');
  const root = host.attachShadow({ mode: 'closed' });
  root.adoptedStyleSheets = [look];
  for (const type of keptInside) root.addEventListener(type, (event) => event.stopPropagation());
  return { host, root };
}

/*
 * Builds the elements of one menu, a title button and a list in a popover, but neither puts them
 * into the page nor listens to them. Being manual, the popover opens and closes only when code
 * says so.
 */
import { type Menu, type MenuItem, shortcutText } from '../menu';
import { element } from './element';

export interface DrawnMenu {
  title: HTMLElement;
  list: HTMLElement;
  items: HTMLElement[];
}

export function drawMenu({ label, items }: Menu, onMac: boolean): DrawnMenu {
  const title = element(
    'button',
    { role: 'menuitem', tabindex: '-1', 'aria-haspopup': 'menu', 'aria-expanded': 'false' },
    label,
  );
  const list = element('div', { role: 'menu', popover: 'manual', 'aria-label': label });
  list.append(...items.map((item) => drawItem(item, onMac)));
  // Separators are no buttons and so are left out: the positions here may differ from those in the
  // menu's own items.
  return { title, list, items: [...list.querySelectorAll('button')] };
}

function drawItem(item: MenuItem, onMac: boolean): HTMLElement {
  if (item === 'separator') return element('hr');
  const { id, label, shortcut } = item;
  const drawn = element('button', { id, role: 'menuitem', tabindex: '-1' }, label);
  if (shortcut) drawn.append(element('kbd', {}, shortcutText(shortcut, onMac)));
  return drawn;
}

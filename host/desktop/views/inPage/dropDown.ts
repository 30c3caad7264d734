/*
 * Opens the host's list in place of the browser's own popup for a select, by mouse or keyboard,
 * and writes the choice back to the element. Both listeners run in the capture phase, ahead of the
 * page's handlers further down.
 */
import { announceChange, placeOf } from './fields';
import { closeList, showList } from './lists';

export function watchDropDowns(): void {
  window.addEventListener(
    'mousedown',
    (event) => {
      const list = dropDownOf(event);
      // Any press closes an open list, wherever it lands.
      closeList();
      if (!list || event.button !== 0) return;
      event.preventDefault();
      // Preventing the default also stops the press from giving focus.
      list.focus();
      show(list);
    },
    true,
  );
  window.addEventListener(
    'keydown',
    (event) => {
      const list = dropDownOf(event);
      const opens = event.key === ' ' || (event.altKey && /^Arrow(Up|Down)$/.test(event.key));
      if (!list || !opens) return;
      event.preventDefault();
      show(list);
    },
    true,
  );
}

function dropDownOf(event: Event): HTMLSelectElement | undefined {
  const [target] = event.composedPath();
  const list = target instanceof Element && target.closest('select');
  // Lists with several visible rows are left alone, as are events made by scripts.
  if (!list || !event.isTrusted || list.disabled || list.multiple || list.size > 1)
    return undefined;
  // This kind is drawn in the page.
  return getComputedStyle(list).appearance === 'base-select' ? undefined : list;
}

function show(list: HTMLSelectElement): void {
  // Disabled options stay in, so that positions match `selectedIndex`: with the third chosen,
  // index 2 comes back.
  const options = [...list.options].map((option) => {
    const group = option.closest('optgroup');
    const disabled = option.disabled || (group?.disabled ?? false);
    return { label: option.label, group: group?.label ?? '', disabled };
  });
  const { selectedIndex: selected } = list;
  showList({ rect: placeOf(list), options, selected, isSuggestion: false }, (index) => {
    // The page may have removed the option while the list was open.
    if (index === list.selectedIndex || !list.options[index]) return;
    list.selectedIndex = index;
    // Setting the index from a script fires no event by itself.
    announceChange(list);
  });
}

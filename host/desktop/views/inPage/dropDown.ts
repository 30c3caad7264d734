import { report } from './reports';

/** The drop-down list that the workbench shows in place of the browser's own, which has no picture. */
let open: HTMLSelectElement | undefined;

export function watchDropDowns(): void {
  window.addEventListener(
    'mousedown',
    (event) => {
      const list = dropDownOf(event);
      if (open) close();
      if (!list || event.button !== 0) return;
      event.preventDefault();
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
  if (!list || !event.isTrusted || list.disabled || list.multiple || list.size > 1)
    return undefined;
  // This kind is drawn in the page.
  return getComputedStyle(list).appearance === 'base-select' ? undefined : list;
}

function show(list: HTMLSelectElement): void {
  open = list;
  const { x, y, width, height } = list.getBoundingClientRect();
  const options = [...list.options].map((option) => {
    const group = option.closest('optgroup');
    const disabled = option.disabled || (group?.disabled ?? false);
    return { label: option.label, group: group?.label ?? '', disabled };
  });
  const rect = { x, y, width, height };
  report({ type: 'select', list: { rect, options, selected: list.selectedIndex } });
}

function close(): void {
  open = undefined;
  report({ type: 'select', list: null });
}

/** null leaves the list as it was. */
export function chooseOption(index: number | null): void {
  const list = open;
  open = undefined;
  if (!list || index === null || index === list.selectedIndex || !list.options[index]) return;
  list.selectedIndex = index;
  list.dispatchEvent(new Event('input', { bubbles: true, composed: true }));
  list.dispatchEvent(new Event('change', { bubbles: true }));
}

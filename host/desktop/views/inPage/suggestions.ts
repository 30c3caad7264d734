import { announceChange, placeOf } from './fields';
import { closeList, showList } from './lists';

const KINDS = ['text', 'search', 'url', 'tel', 'email'];
const MOST_OPTIONS = 100;

/** The text field whose `datalist` is shown, with the options that fit the text. */
let open: { field: HTMLInputElement; options: HTMLOptionElement[] } | undefined;
/** Some sites fill the list while the user is typing. */
let changes: MutationObserver | undefined;

export function watchSuggestions(): void {
  for (const type of ['click', 'input']) {
    window.addEventListener(
      type,
      (event) => {
        const field = fieldOf(event);
        if (!field?.list) return;
        show(field);
        changes?.disconnect();
        changes = new MutationObserver(() => show(field));
        changes.observe(field.list, { childList: true, subtree: true });
      },
      true,
    );
  }
  window.addEventListener(
    'blur',
    () => {
      changes?.disconnect();
      close();
    },
    true,
  );
  window.addEventListener('scroll', ({ target }) => target !== open?.field && close(), true);
}

function fieldOf(event: Event): HTMLInputElement | undefined {
  const [target] = event.composedPath();
  if (!event.isTrusted || !(target instanceof HTMLInputElement)) return undefined;
  return KINDS.includes(target.type) && !target.readOnly ? target : undefined;
}

function show(field: HTMLInputElement): void {
  const typed = field.value.toLowerCase();
  const options = [...(field.list?.options ?? [])]
    .filter(({ value, label }) => `${value}\n${label}`.toLowerCase().includes(typed))
    .slice(0, MOST_OPTIONS);
  if (options.every(({ value }) => value === field.value)) {
    close();
    return;
  }
  open = { field, options };
  const shown = options.map(({ value, label, disabled }) => ({
    label: label && label !== value ? `${value} · ${label}` : value,
    group: '',
    disabled,
  }));
  showList({ rect: placeOf(field), options: shown, selected: -1, isSuggestion: true }, choose);
}

function choose(index: number): void {
  const { field, options } = open ?? {};
  close();
  const option = options?.[index];
  if (!field || !option || option.disabled) return;
  field.value = option.value;
  announceChange(field);
}

function close(): void {
  if (open) closeList();
  open = undefined;
}

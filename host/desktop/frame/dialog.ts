import { element } from './element';
import { createShadowRoot } from './shadowRoot';

let openDialogs = 0;

export function isDialogOpen(): boolean {
  return openDialogs > 0;
}

/** Shows a modal dialog that `fill` fills; closing it without a result gives `dismissed`. */
export function showDialog<T>(
  title: string,
  dismissed: T,
  fill: (form: HTMLFormElement, close: (value: T) => void) => void,
): Promise<T> {
  const { container, root } = createShadowRoot();
  const form = element('form', {}, element('h1', { id: 'title' }, title));
  const dialog = element('dialog', { 'aria-labelledby': 'title' }, form);
  form.addEventListener('submit', (event) => event.preventDefault());
  // A held Enter key must not run on into the next dialog.
  dialog.addEventListener('keydown', (event) => {
    if (event.key === 'Enter' && event.repeat) event.preventDefault();
  });
  root.append(dialog);
  // Outside the body, whose children the page's own modal layers hide from screen readers.
  document.documentElement.append(container);

  return new Promise((resolve) => {
    fill(form, (value) => {
      resolve(value);
      dialog.close();
    });
    dialog.addEventListener('close', () => {
      openDialogs--;
      container.remove();
      resolve(dismissed);
    });
    openDialogs++;
    dialog.showModal();
  });
}

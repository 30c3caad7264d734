import { closedTree } from './closedTree';
import { element } from './element';

let openDialogs = 0;

export function dialogIsOpen(): boolean {
  return openDialogs > 0;
}

/** Asks in a modal dialog that `fill` fills; closing it without an answer gives `unanswered`. */
export function askInDialog<T>(
  title: string,
  unanswered: T,
  fill: (form: HTMLFormElement, answer: (value: T) => void) => void,
): Promise<T> {
  const { host, root } = closedTree();
  const form = element('form', {}, element('h1', { id: 'title' }, title));
  const dialog = element('dialog', { 'aria-labelledby': 'title' }, form);
  form.addEventListener('submit', (event) => event.preventDefault());
  // A held Enter key must not run on into the next question.
  dialog.addEventListener('keydown', (event) => {
    if (event.key === 'Enter' && event.repeat) event.preventDefault();
  });
  root.append(dialog);
  // Outside the body, whose children the page's own modal layers hide from screen readers.
  document.documentElement.append(host);

  return new Promise((resolve) => {
    fill(form, (value) => {
      resolve(value);
      dialog.close();
    });
    dialog.addEventListener('close', () => {
      openDialogs--;
      host.remove();
      resolve(unanswered);
    });
    openDialogs++;
    dialog.showModal();
  });
}

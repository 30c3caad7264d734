import type { MessageBoxOptions } from '@contract/dialogs';
import { showDialog } from './dialog';
import { button, element } from './element';
import { typingPause } from './typingPause';

/** Gives the number of the pressed button; `defaultButton` is the one that Enter presses at first. */
export async function showMessage(options: MessageBoxOptions, defaultButton = 0): Promise<number> {
  const { title, text, buttons, afterTyping } = options;
  if (afterTyping) await typingPause();
  return showDialog(title, buttons.length - 1, (form, close) => {
    const made = buttons.map((label, number) =>
      button(
        label,
        () => close(number),
        number === defaultButton ? { class: 'primary', autofocus: '' } : {},
      ),
    );
    form.append(
      element('p', { class: 'message' }, text),
      element('div', { class: 'actions' }, ...made),
    );
  });
}

import type { MessageQuestion } from '@contract/dialogs';
import { askInDialog } from './askInDialog';
import { button, element } from './element';

/** Answers the number of the pressed button; `preset` is the one that Enter presses at first. */
export function showMessage(question: MessageQuestion, preset = 0): Promise<number> {
  const { title, text, buttons } = question;
  return askInDialog(title, buttons.length - 1, (form, answer) => {
    const made = buttons.map((label, number) =>
      button(
        label,
        () => answer(number),
        number === preset ? { class: 'primary', autofocus: '' } : {},
      ),
    );
    form.append(
      element('p', { class: 'message' }, text),
      element('div', { class: 'actions' }, ...made),
    );
  });
}

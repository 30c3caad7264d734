import { askInDialog } from './askInDialog';
import { button, element } from './element';
import { cleanFileName } from './fileNames';

/** The name for a new folder; empty when the user thought better of it. */
export function askFolderName(): Promise<string> {
  return askInDialog('New folder', '', (form, answer) => {
    const name = element('input', { 'aria-label': 'Name', autofocus: '', value: 'New folder' });
    name.select();
    form.addEventListener('submit', () => {
      const cleaned = cleanFileName(name.value);
      if (cleaned) answer(cleaned);
    });
    form.append(
      name,
      element(
        'div',
        { class: 'actions' },
        button('Cancel', () => answer('')),
        element('button', { class: 'primary' }, 'Create'),
      ),
    );
  });
}

/*
 * Asks for a folder name in a small dialog and gives it back cleaned; making the folder is left to
 * the caller.
 */
import { showDialog } from './dialog';
import { button, element } from './element';
import { cleanFileName } from './fileNames';

/** The name for a new folder; empty when the user thought better of it. */
export function promptFolderName(): Promise<string> {
  return showDialog('New folder', '', (form, close) => {
    const name = element('input', { 'aria-label': 'Name', autofocus: '', value: 'New folder' });
    name.select();
    form.addEventListener('submit', () => {
      // A name such as “???” cleans to nothing. The dialog then isn't closed, because an empty
      // result would read as a dismissal.
      const cleaned = cleanFileName(name.value);
      if (cleaned) close(cleaned);
    });
    form.append(
      name,
      element(
        'div',
        { class: 'actions' },
        button('Cancel', () => close('')),
        element('button', { class: 'primary' }, 'Create'),
      ),
    );
  });
}

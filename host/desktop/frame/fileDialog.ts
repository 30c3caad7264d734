/*
 * Asks for paths to open or to save in, with showDialog around a shared folder browser. When
 * opening, what is selected in the browser is the answer, so submitting only forwards to it or
 * closes with a folder. When saving, the text field is the answer: readPath splits it into a
 * folder and a name, locate tells what is there, and the dialog closes once the target is free or
 * mayReplace has agreed.
 */
import type { OpenDialogOptions, SaveDialogOptions } from '@contract/dialogs';
import { showDialog } from './dialog';
import { button, element } from './element';
import { cleanFileName, freeFileName, stemLength, withExtension } from './fileNames';
import { folderBrowser } from './folderBrowser';
import type { Folders } from './folders';
import { showMessage } from './messageBox';

/** Gives absolute paths; none when the user dismissed the dialog. */
export function chooseFiles(options: OpenDialogOptions, folders: Folders): Promise<string[]> {
  const onlyFolders = options.choose === 'folder';
  return showDialog<string[]>(options.title, [], (form, close) => {
    const confirm = element('button', { class: 'primary' }, onlyFolders ? 'Choose folder' : 'Open');
    const browser = folderBrowser(folders, {
      startIn: options.startIn,
      filters: onlyFolders ? [] : options.filters,
      onlyFolders,
      many: options.choose === 'files',
      onSelect: (selected) => {
        // A folder dialog can be confirmed with nothing selected, since submitting then takes the
        // folder that is open.
        confirm.disabled = !onlyFolders && selected.length === 0;
      },
      onOpenFiles: (files) => close(files.map(({ path }) => path)),
    });
    browser.list.element.autofocus = true;
    form.addEventListener('submit', () => {
      // The selected row goes before the open folder. Both are missing until a first folder has
      // been read, and submitting then closes nothing.
      const folder = browser.list.selected()[0] ?? browser.folder();
      if (!onlyFolders) browser.open();
      else if (folder) close([folder.path]);
    });
    const cancel = button('Cancel', () => close([]));
    form.append(
      browser.element,
      element('div', { class: 'actions' }, browser.filterField, cancel, confirm),
    );
  });
}

/** Gives an absolute path that may be written, or null when the user dismissed the dialog. */
export function chooseSavePath(
  options: SaveDialogOptions,
  folders: Folders,
): Promise<string | null> {
  const { title, suggestedName, startIn, filters = [] } = options;
  return showDialog<string | null>(title, null, (form, close) => {
    const name = element('input', { id: 'name', autofocus: '', spellcheck: 'false' });
    // The browser does not exist yet, so the first filter stands in for the chosen one: “Sermon”
    // becomes “Sermon.pdf” when that filter is for pdf.
    const suggested = withExtension(cleanFileName(suggestedName), filters, filters[0]);
    // The last name the dialog itself put in the field. While the field still equals it, a change
    // of folder may replace it.
    let offered = '';
    const browser = folderBrowser(folders, {
      startIn,
      filters,
      // A selected folder leaves the name alone, so a typed name survives walking through folders.
      onSelect: ([selected]) => {
        if (selected && !selected.isFolder) name.value = selected.name;
      },
      // Until the user names the file. A second backup of one day stands beside the first.
      onFolder: ({ entries }) => name.value === offered && offer(freeFileName(suggested, entries)),
      onOpenFiles: save,
    });

    // Runs on submit and when a file is opened in the list. The files passed then are ignored, as
    // onSelect has already put the name in the field.
    async function save() {
      const shown = browser.folder();
      if (!shown) return name.focus();
      const typed = await readPath(name.value, shown.path, folders);
      if (!typed) return browser.showError(`The folder of “${name.value}” isn’t there.`);
      // A listed name is used as it stands. Cleaning would turn an existing “a:b.pdf” into
      // “a-b.pdf” and save beside the file that was picked.
      const isListed = browser.shown().some((entry) => entry.name === name.value);
      const fileName = isListed
        ? name.value
        : withExtension(cleanFileName(typed.name), filters, browser.filter());
      // An empty name beside another folder means that only a folder was typed, so the dialog goes
      // there and stays open.
      if (!fileName && typed.folder !== shown.path) return void browser.openFolder(typed.folder);
      if (!fileName) return name.focus();
      // A rejection becomes undefined and ends in the error below. Of the kinds, a folder is
      // entered, null is free to write, and a file needs consent.
      const target = await folders.locate(typed.folder, fileName).catch(() => undefined);
      if (!target) browser.showError(`“${fileName}” can’t be saved here.`);
      else if (target.kind === 'folder') browser.openFolder(target.path);
      else if (target.kind === null || (await mayReplace(fileName))) close(target.path);
    }

    // Field and `offered` change together, or onFolder would take the offer for the user's own
    // text. Only the stem is selected, so typing over it keeps the extension.
    function offer(fileName: string): void {
      offered = fileName;
      name.value = fileName;
      name.setSelectionRange(0, stemLength(fileName));
    }

    offer(suggested);
    // Typing drops the selection; otherwise submitting would enter a selected folder instead of
    // saving under the typed name.
    name.addEventListener('input', browser.list.clear);
    form.addEventListener('submit', () => {
      if (browser.list.selected()[0]?.isFolder) browser.open();
      else save();
    });
    const cancel = button('Cancel', () => close(null));
    const confirm = element('button', { class: 'primary' }, options.button ?? 'Save');
    form.append(
      browser.element,
      element('div', { class: 'field' }, element('label', { for: 'name' }, 'File name'), name),
      element('div', { class: 'actions' }, browser.filterField, cancel, confirm),
    );
  });
}

/** What was typed for a name may be a path; a slash in any other name is only a letter of it. */
async function readPath(typed: string, folder: string, folders: Folders) {
  const locate = (path: string) => folders.locate(folder, path).catch(() => undefined);
  // “notes/Sermon.pdf” splits at its last slash into “notes/” and “Sermon.pdf”. Without a slash
  // nothing matches and the text is a plain name.
  const [, parent, name = ''] = /^\s*(.*[/\\])([^/\\]*)$/.exec(typed) ?? [];
  if (!parent) return { folder, name: typed };
  // The whole text is tried before its parent, so a typed path to an existing folder leads into it
  // rather than naming a file.
  const whole = await locate(typed.trim());
  if (whole?.kind === 'folder') return { folder: whole.path, name: '' };
  const found = await locate(parent);
  if (found?.kind === 'folder') return { folder: found.path, name };
  return /^(?:~?\/|\\\\|[a-z]:)/i.test(parent) ? null : { folder, name: typed };
}

async function mayReplace(name: string): Promise<boolean> {
  const text = `“${name}” is already in this folder. Replacing it loses what it holds now.`;
  const buttons = ['Replace', 'Cancel'];
  // Button 1, Cancel, is the default, so Enter pressed at once does not replace the file.
  return (await showMessage({ title: 'Replace the file?', text, buttons }, 1)) === 0;
}

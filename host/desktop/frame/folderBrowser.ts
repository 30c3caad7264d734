/*
 * Builds the pane in which the user walks through folders, and gives its caller the parts and
 * functions to steer it. Each change of folder goes through openFolder, which asks the host, keeps
 * the answer in `folder` and has show draw it. A new filter or order only calls show, on the
 * entries already held. The first folder is looked for in the background, so the pane is returned
 * before `folder` has a value.
 */
import type { FileFilter } from '@contract/dialogs';
import { button, element } from './element';
import { type EntryList, entryList } from './entryList';
import type { Folder, FolderEntry, Folders, QuickFolder } from './folders';
import { promptFolderName } from './newFolder';
import { visibleEntries } from './visibleEntries';

interface BrowserOptions {
  startIn?: string;
  filters?: FileFilter[];
  /** Leaves the files out. */
  onlyFolders?: boolean;
  many?: boolean;
  onSelect: (selected: FolderEntry[]) => void;
  /**
   * Called after the list shows the new folder, and not for a visit that failed or was overtaken.
   */
  onFolder?: (folder: Folder) => void;
  /**
   * Gets at least one entry, and no folders among them.
   */
  onOpenFiles: (files: FolderEntry[]) => void;
}

interface FolderBrowser {
  element: HTMLElement;
  /** Which kinds of file are shown. */
  filterField: HTMLElement;
  /**
   * Undefined when no filters were given.
   */
  filter(): FileFilter | undefined;
  list: EntryList;
  /**
   * Undefined until a first folder has been read.
   */
  folder(): Folder | undefined;
  /**
   * The entries left by the filter and in the order shown; those in `folder()` are unfiltered.
   */
  shown(): FolderEntry[];
  /** Goes into the selected folder or opens the selected files. */
  open(): void;
  /**
   * False when the folder can't be read. True also when a later visit overtook this one.
   */
  openFolder(path: string): Promise<boolean>;
  /** Shows why something could not be done. */
  showError(text: string): void;
}

/** Where the user was last, for the next dialog. */
let lastFolder: string | undefined;

export function folderBrowser(folders: Folders, options: BrowserOptions): FolderBrowser {
  const { startIn, filters = [], onlyFolders = false, many = false } = options;
  let folder: Folder | undefined;
  let descending = false;
  // Numbers the calls of openFolder, so that an answer can tell whether it is still wanted.
  let newestVisit = 0;

  const list = entryList({ many, onSelect: () => options.onSelect(list.selected()), onOpen: open });
  const up = button('↑', goUp, { 'aria-label': 'Up one folder', title: 'Up one folder' });
  const path = element('input', { class: 'path', 'aria-label': 'Folder', spellcheck: 'false' });
  const newFolder = button('New folder', makeFolder);
  const quickFolders = element('nav', { 'aria-label': 'Places' });
  const sort = button('Name', reverseOrder, { class: 'sort' });
  const notice = element('p', { class: 'notice', role: 'status' });
  const filterField = element('select', { 'aria-label': 'Kind of file' });
  filterField.append(...filters.map(({ name }, at) => element('option', { value: `${at}` }, name)));
  filterField.hidden = filters.length === 0;
  // With no options selectedIndex is -1, which gives undefined and so no filter.
  const filter = () => filters[filterField.selectedIndex];

  function shown(): FolderEntry[] {
    return visibleEntries(folder?.entries ?? [], { filter: filter(), onlyFolders, descending });
  }

  function show(startPath?: string) {
    const entries = shown();
    list.show(entries, startPath);
    sort.dataset.order = descending ? 'descending' : 'ascending';
    // Also wipes an earlier error, so an error has to be shown after the list is drawn.
    notice.textContent = entries.length > 0 ? '' : emptyText(onlyFolders, filter());
  }

  async function openFolder(to: string): Promise<boolean> {
    const visit = ++newestVisit;
    list.element.ariaBusy = 'true';
    const found = await folders.list(to).catch(() => undefined);
    // If visits 4 and 5 are under way and 5 answers first, 4 is dropped here. It leaves the busy
    // mark to the newer visit, and the true keeps start from trying further folders.
    if (visit !== newestVisit) return true;
    list.element.ariaBusy = 'false';
    if (!found) {
      showError(
        `“${to}” can’t be opened. It may be gone, or you may not have the right to read it.`,
      );
      return false;
    }
    // Read before `folder` is replaced: going up from /a/b hands /a/b to the list as the entry to
    // start at.
    const cameFrom = folder?.path;
    folder = found;
    lastFolder = found.path;
    showPath();
    up.disabled = found.parent === null;
    for (const link of quickFolders.children) {
      link.ariaCurrent = String(link.getAttribute('data-path') === found.path);
    }
    show(cameFrom);
    options.onFolder?.(found);
    return true;
  }

  function showPath() {
    // Puts the real path back over text that was typed but not entered, and scrolls to its end.
    path.value = folder?.path ?? '';
    path.scrollLeft = path.scrollWidth;
  }

  function goUp() {
    if (folder?.parent) openFolder(folder.parent);
  }

  // Files go before folders: in a mixed selection the folders are skipped. With folders alone, the
  // first one is entered.
  function open() {
    const selected = list.selected();
    const files = selected.filter(({ isFolder }) => !isFolder);
    if (files.length > 0) options.onOpenFiles(files);
    else if (selected[0]) openFolder(selected[0].path);
  }

  function reverseOrder() {
    descending = !descending;
    show(list.selected()[0]?.path);
  }

  async function makeFolder() {
    // A dismissed prompt gives an empty name, which ends here without an error.
    const name = folder && (await promptFolderName());
    if (!folder || !name) return;
    const made = await folders.make(folder.path, name).catch(() => undefined);
    if (made) await openFolder(made);
    else
      showError(`The folder “${name}” can’t be made here. There may be one by that name already.`);
  }

  function showError(text: string) {
    notice.textContent = text;
  }

  function drawQuickFolder({ name, path }: QuickFolder): HTMLElement {
    return button(name, () => openFolder(path), { 'data-path': path });
  }

  async function start() {
    const known = await folders.quickFolders().catch(() => []);
    quickFolders.append(...known.map(drawQuickFolder));
    // Tries the wished folder, then the last one used, then the usual ones, and stops at the first
    // that opens. A folder deleted since is passed over.
    for (const each of [startIn, lastFolder, ...known.map(({ path }) => path)]) {
      if (each && (await openFolder(each))) return;
    }
  }

  path.addEventListener('blur', showPath);
  path.addEventListener('keydown', async (event) => {
    if (event.key !== 'Enter') return;
    // Enter would otherwise submit the form around the field and confirm the dialog.
    event.preventDefault();
    if (await openFolder(path.value)) list.element.focus();
  });
  list.element.addEventListener('keydown', (event) => {
    if (event.key === 'Backspace') goUp();
  });
  // The wrapper keeps the event from arriving as show's startPath.
  filterField.addEventListener('change', () => show());
  start();

  const head = element(
    'div',
    { class: 'head' },
    sort,
    element('span', { class: 'date' }, 'Changed'),
  );
  const browser = element(
    'div',
    { class: 'browser' },
    element('div', { class: 'where' }, up, path, newFolder),
    quickFolders,
    element('div', { class: 'list' }, head, list.element, notice),
  );
  return {
    element: browser,
    filterField,
    filter,
    list,
    // A function, because `folder` is replaced at each visit and a plain property would stay
    // undefined.
    folder: () => folder,
    shown,
    open,
    openFolder,
    showError,
  };
}

function emptyText(onlyFolders: boolean, filter?: FileFilter): string {
  if (onlyFolders) return 'No folders in here.';
  return filter ? `Nothing of the kind “${filter.name}” in here.` : 'This folder is empty.';
}

/** All that one Notes tab holds and does, apart from drawing it. */
import { on } from '@contract/events';
import { createContext, useContext } from 'react';
import { createEditor, isDirty } from '@/shared/editor/notes/editor';
import { keepDraftAsNote, readFile } from '@/shared/editor/notes/noteFile';
import { draftPaths, onDraftsChanged, readDrafts } from '@/store/notes/drafts';
import { isSyncPath, toSyncPath } from '@/store/notes/noteNames';
import { chosenNotesFolder, notesFolderPath, notesStore } from '@/store/notes/notesStore';
import { storedValue } from '@/store/storedValue';
import { createAutosave } from '@/utils/autosave';
import { failedTo } from '@/utils/errorReports';
import { createObservable } from '@/utils/observable';
import { createNoteList } from './noteList';

const CHANGES_DELAY_MS = 200;

const lastOpen = storedValue('qm_notes_last_open', { fallback: '' });

interface ViewState {
  warning: string;
  tagFilter: readonly string[];
  /** The paths that the user has opened, and the place of the open one among them. */
  history: readonly string[];
  historyPos: number;
  /** Rises when the editor is to take the focus. */
  focusRequests: number;
  /** From the choice of a note until its editor has the focus, and what was typed meanwhile. */
  isOpening: boolean;
  typedEarly: string;
  /** Where the note was opened at: another object each time. */
  heading: { text: string } | null;
}

export type Notebook = ReturnType<typeof createNotebook>;

export const NotebookContext = createContext<Notebook | null>(null);

export function useNotebook(): Notebook {
  return useContext(NotebookContext) as Notebook;
}

export function createNotebook() {
  const view = createObservable<ViewState>({
    warning: '',
    tagFilter: [],
    history: [],
    historyPos: -1,
    focusRequests: 0,
    isOpening: false,
    typedEarly: '',
    heading: null,
  });
  const warn = (warning: string) => view.set({ warning });
  const editor = createEditor(warn);
  const list = createNoteList(warn);
  /** An account that leaves waits for it. */
  const closing = createAutosave<void>({ id: 'closed-note', save: editor.saveFirst });

  async function open(path: string, { joinsHistory = true, heading = '' } = {}): Promise<boolean> {
    // What was said about one note is not about the next.
    if (path !== editor.state.get().path) warn('');
    view.set({ isOpening: true });
    if (!(await editor.open(path))) {
      view.set({ isOpening: false, typedEarly: '' });
      return false;
    }
    const { history, historyPos, focusRequests } = view.get();
    const visited = history.slice(0, historyPos + 1);
    if (visited.at(-1) !== path) visited.push(path);
    if (joinsHistory) view.set({ history: visited, historyPos: visited.length - 1 });
    view.set({ focusRequests: focusRequests + 1, heading: heading ? { text: heading } : null });
    return true;
  }

  /**
   * A note that the sync has yet to bring is opened when it comes. One that another device names is
   * found by its path below the notes folder. The returned function gives up.
   */
  function openWhenListed(path: string, relativePath?: unknown): () => void {
    const stop = list.state.subscribe(openIfListed);
    function openIfListed(): void {
      const files = list.state.get().files ?? [];
      const note =
        files.find(({ fullPath }) => fullPath === path) ??
        files.find((file) => file.relativePath === relativePath);
      if (!note) return;
      stop();
      open(note.fullPath, { joinsHistory: false });
    }
    openIfListed();
    return stop;
  }

  async function step(direction: -1 | 1): Promise<void> {
    const historyPos = view.get().historyPos + direction;
    const path = view.get().history[historyPos];
    if (path && (await open(path, { joinsHistory: false }))) view.set({ historyPos });
  }

  /** False when the note could not be made, and the user has been told why. */
  async function create(title: string, subFolder = '', body?: string): Promise<boolean> {
    view.set({ isOpening: true });
    await editor.saveFirst();
    const created = await notesStore.createNote(notesFolderPath(), title, subFolder);
    if (!created.ok) return giveUp(created.error);
    const { note } = created;
    const text = body && (await notesStore.readNote(note.fullPath)) + body;
    const written = text ? await notesStore.writeNote(note.fullPath, text) : created;
    if (!written.ok) return giveUp(written.error);
    list.update([note.fullPath]);
    return open(note.fullPath, { joinsHistory: false });

    function giveUp(reason: string): false {
      view.set({ isOpening: false, typedEarly: '' });
      warn(`Could not create the note "${title || 'Untitled'}": ${reason}`);
      return false;
    }
  }

  /** An empty path is the default folder. */
  async function changeFolder(path: string): Promise<void> {
    warn('');
    await editor.close();
    if (path && path !== notesStore.getDefaultNotesFolder()) chosenNotesFolder.set(path);
    else chosenNotesFolder.remove();
  }

  async function chooseFolder(): Promise<void> {
    const question = {
      title: 'Choose Notes Folder',
      choose: 'folder',
      startIn: notesFolderPath(),
    } as const;
    const chosen = quillmeridianHost?.invoke('choose-files', question);
    const [path] = (await chosen?.catch(failedTo('choose a notes folder', []))) ?? [];
    if (path) await changeFolder(path);
  }

  function toggleTag(tag: string): void {
    const { tagFilter } = view.get();
    const others = tagFilter.filter((it) => it !== tag);
    view.set({ tagFilter: others.length < tagFilter.length ? others : [...others, tag] });
  }

  async function openFolder(): Promise<void> {
    view.set({ tagFilter: [], history: [], historyPos: -1 });
    if (await list.openFolder()) await recoverDrafts();
  }

  /** The drafts of notes that were deleted or moved elsewhere. */
  async function recoverDrafts(): Promise<void> {
    for (const path of draftPaths().filter(isInFolder)) {
      const file = await readFile(path);
      const isGone = 'failure' in file && file.failure === 'missing';
      if (!isGone || path === editor.state.get().path) continue;
      for (const draft of readDrafts(path)) {
        const copy = await keepDraftAsNote(path, draft);
        if (copy) warn(`A note with unsaved edits is gone. They are kept as "${copy.title}".`);
      }
    }
  }

  /** Without a note to open, the last one is; one that is gone is no failure. */
  async function start(hasRequest: boolean): Promise<void> {
    const opening = openFolder();
    const path = lastOpen.get();
    if (!hasRequest && isInFolder(path) && 'text' in (await readFile(path))) {
      if (!editor.state.get().path) await editor.open(path);
    }
    await opening;
  }

  /** The sync, the searches and other programs read the note's file, not its draft. */
  function saveFile(): Promise<void> | undefined {
    return isDirty(editor.state.get()) ? editor.saveFirst() : undefined;
  }

  /** For as long as the screen is mounted. */
  function connect(): () => void {
    window.addEventListener('blur', saveFile);
    const stops = [
      on('qm-save-request', ({ waitFor }) => {
        const saving = saveFile();
        if (saving) waitFor(saving);
      }),
      chosenNotesFolder.subscribe(() => editor.close().then(openFolder)),
      editor.state.subscribe(() => {
        const { path } = editor.state.get();
        if (path && path !== lastOpen.get()) lastOpen.set(path);
      }),
      on('qm-note-mutated', (mutation) => {
        const { path, oldPath, deleted } = mutation;
        editor.follow(mutation);
        if (oldPath || deleted) reviseHistory(oldPath ?? path, deleted ? [] : [path]);
      }),
    ];
    return () => {
      editor.flushDraft();
      for (const stop of stops) stop();
      window.removeEventListener('blur', saveFile);
      closing.schedule();
      closing.close();
    };
  }

  function reviseHistory(path: string, replacement: string[]): void {
    const revise = (paths: readonly string[]) =>
      paths.flatMap((it) => (it === path ? replacement : it));
    const { history, historyPos } = view.get();
    view.set({
      history: revise(history),
      historyPos: revise(history.slice(0, historyPos + 1)).length - 1,
    });
  }

  function refresh(): Promise<unknown> {
    return Promise.all([editor.reload(), list.refresh()]);
  }

  /** For as long as the tab is on view. */
  function followChanges(): () => void {
    const changed = new Set<string>();
    let timer: ReturnType<typeof setTimeout> | undefined;
    function apply(): void {
      if (changed.has(editor.state.get().path ?? '')) editor.reload();
      list.update([...changed]);
      changed.clear();
    }
    const stop = on('qm-note-mutated', ({ path, oldPath }) => {
      changed.add(path).add(oldPath ?? path);
      clearTimeout(timer);
      timer = setTimeout(apply, CHANGES_DELAY_MS);
    });
    const stopFollowing = onDraftsChanged(editor.followDraft);
    // Another program may have changed the files meanwhile.
    window.addEventListener('focus', refresh);
    return () => {
      stop();
      stopFollowing();
      clearTimeout(timer);
      // The screen that a link has led to shows the notes that link to it.
      if (changed.size > 0) apply();
      window.removeEventListener('focus', refresh);
    };
  }

  return {
    view,
    editor,
    list,
    warn,
    open,
    openWhenListed,
    step,
    create,
    changeFolder,
    chooseFolder,
    toggleTag,
    refresh,
    start,
    connect,
    followChanges,
  };
}

function isInFolder(path: string): boolean {
  return isSyncPath(toSyncPath(path, notesFolderPath()));
}

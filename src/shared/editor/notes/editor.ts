/**
 * The note that is open. Whatever is typed goes into a draft within a moment, and into the file at
 * Save and on every way to another note. All editors of a note share the draft, in whatever tab or
 * window. Steps that wait for the disk run one after the other.
 */
import { isFailure, type NoteMutation, type NoteStamp } from '@contract/notes';
import { oneAtATime } from '@core/oneAtATime';
import { isDamagedText } from '@core/text/isDamagedText';
import { forgetTextHistory, renameTextHistory } from '@/kit/textUndo';
import { readSession } from '@/store/account/session';
import type { NoteResult } from '@/store/notes/createNotesStore';
import { type Draft, dropDraft, moveDrafts, readDrafts, writeDraft } from '@/store/notes/drafts';
import { noteTitleFromPath } from '@/store/notes/noteNames';
import { isOwnWrite } from '@/store/notes/noteQueue';
import { isNotesFolderSynced, notesFolderPath, notesStore } from '@/store/notes/notesStore';
import { linkRenamer, renameLinksInNotes } from '@/store/noteText/renameLinks';
import { hashOf } from '@/store/sync/noteBases';
import { mergeText } from '@/store/textMerge';
import { createAutosave } from '@/utils/autosave';
import { createObservable } from '@/utils/observable';
import { createTrashKeeper, WRITTEN_OVER } from './lostText';
import {
  draftPage,
  isSamePage,
  joinPages,
  type Page,
  readFile,
  settleDrafts,
  subFolderOf,
  toFile,
  toPage,
  writeFile,
} from './noteFile';

const SAVED_SHOWN_MS = 2000;
const EMPTIED =
  'Your other devices keep the text of a note that is emptied here. To remove it there too, delete the note.';

export interface EditorState extends Page {
  /** Null while the list is shown. */
  path: string | null;
  /** The file as it was last read or written, and the page that it holds. */
  base: string;
  saved: Page;
  /** Counts the times that the text was replaced, and not typed. */
  revision: number;
  /** "Saved", "Error: …" or empty. */
  status: string;
}

export type Editor = ReturnType<typeof createEditor>;

export function isDirty(state: EditorState): boolean {
  return state.path !== null && !isSamePage(state, state.saved);
}

export function createEditor(warn: (message: string) => void) {
  const empty = toPage('');
  const state = createObservable<EditorState>({
    ...empty,
    path: null,
    base: '',
    saved: empty,
    revision: 0,
    status: '',
  });
  /** What this editor last read or wrote, in the draft or in the file: the rest is its own. */
  let shared: Page = empty;
  let lastDraft: Draft | undefined;
  const trashIfLost = createTrashKeeper();
  const enqueue = oneAtATime();
  let statusTimer: ReturnType<typeof setTimeout> | undefined;

  const draft = createAutosave<void>({
    id: 'note-draft',
    save: () => storeDraft(),
  });

  function storeDraft(): void {
    followDraft();
    const { path, text, format, base } = state.get();
    if (!path) return;
    if (isDirty(state.get()) || !isSamePage(state.get(), shared)) {
      const own = { content: text, format, at: Date.now(), base: hashOf(base) };
      writeDraft(path, own, lastDraft);
      lastDraft = own;
      shared = { text, format };
    } else if (lastDraft) {
      dropDraft(path, lastDraft);
      lastDraft = undefined;
    }
    // When other editors have read it.
    if (lastDraft && !isDirty(state.get())) draft.schedule();
  }

  /** Takes over what another editor of the note has written. */
  function followDraft(): void {
    const { path, base, revision } = state.get();
    const newest = path && readDrafts(path).find((it) => it.base === hashOf(base));
    if (!newest) return;
    const theirs = draftPage(newest, base);
    const { text, format } = joinPages(state.get(), theirs, shared);
    lastDraft = newest;
    shared = theirs;
    if (!isSamePage(state.get(), { text, format }))
      state.set({ text, format, revision: revision + 1 });
  }

  function edit(changes: Partial<Page>): void {
    const { status } = state.get();
    state.set({ ...changes, status: status === 'Saved' ? '' : status });
    draft.schedule();
  }

  function show(path: string | null, base: string, unsaved?: Draft): void {
    draft.flush();
    lastDraft = unsaved;
    shared = unsaved ? draftPage(unsaved, base) : toPage(base);
    const revision = state.get().revision + 1;
    state.set({ ...shared, path, base, saved: toPage(base), revision, status: '' });
  }

  async function save(): Promise<NoteResult> {
    const { path, text, format, base } = state.get();
    if (!path) return { ok: true };
    const result = await writeFile(path, { text, format }, base);
    clearTimeout(statusTimer);
    if (result.ok) {
      takeFile(result.file, result.saved, { text, format });
      state.set({ status: 'Saved' });
      statusTimer = setTimeout(() => state.set({ status: '' }), SAVED_SHOWN_MS);
      if (result.copy)
        warn(`This note had changed meanwhile. That version is kept as "${result.copy.title}".`);
      const isEmptied = !text.trim() && toPage(base).text.trim();
      if (isEmptied && readSession() && isNotesFolderSynced()) warn(EMPTIED);
    } else state.set({ status: `Error: ${result.error || 'unknown'}` });
    draft.cancel();
    if (isDirty(state.get())) storeDraft();
    // Nothing is lost when the draft of what the file holds stays for a moment more.
    else draft.schedule();
    const typed = toFile({ text, format }, base);
    const place = [noteTitleFromPath(path), subFolderOf(path)] as const;
    if (result.ok && (await trashIfLost(base, typed, ...place))) warn(WRITTEN_OVER);
    return result;
  }

  /** What has been typed since `before` stays. */
  function takeFile(file: string, saved: Page, before: Page): void {
    const { text, format } = joinPages(state.get(), saved, before);
    const revision = state.get().revision + (text === state.get().text ? 0 : 1);
    shared = saved;
    state.set({ base: file, saved, text, format, revision });
  }

  /** Also saves what is typed while it waits. A failure leaves the draft, and says so. */
  async function saveFirst(): Promise<void> {
    while (isDirty(state.get())) {
      if ((await save()).ok) continue;
      const { path, status } = state.get();
      warn(
        `"${noteTitleFromPath(path ?? '')}" was not saved; your changes are kept for when you open it again. ${status}`,
      );
      return;
    }
  }

  async function open(path: string): Promise<boolean> {
    await saveFirst();
    if (path === state.get().path) return true;
    const file = await readFile(path);
    if (isFailure(file)) {
      warn(`Could not open "${noteTitleFromPath(path)}": ${file.message}`);
      return false;
    }
    const unsaved = await draftToRestore(path, file);
    await saveFirst();
    show(path, file.text, unsaved);
    storeDraft();
    return true;
  }

  async function draftToRestore(path: string, file: { text: string; modified: number }) {
    const { current, copies } = await settleDrafts(path, file);
    const titles = copies.map(({ title }) => `"${title}"`).join(' and ');
    if (titles) warn(`This note has changed since your unsaved edits. They are kept as ${titles}.`);
    return current;
  }

  /** Takes over a change made elsewhere, unless there are unsaved ones here. */
  async function reload(): Promise<void> {
    const { path } = state.get();
    if (!path) return;
    const file = await readFile(path);
    const { base } = state.get();
    if (isFailure(file)) {
      if (file.failure !== 'missing' || isDirty(state.get())) return;
      show(null, '');
      warn(
        `"${noteTitleFromPath(path)}" was closed: it was deleted or moved elsewhere. The trash may have it.`,
      );
    } else if (file.text !== base && hasLostWords(path, file) && state.get().text.trim()) {
      await writeAgain(path, file.text);
    } else if (!isDirty(state.get())) {
      if (file.text !== base) show(path, file.text);
      followDraft();
    } else if (file.text !== base && isSamePage(toPage(file.text), shared)) {
      // Another editor has saved the draft.
      takeFile(file.text, shared, shared);
      storeDraft();
    }
  }

  /** Where the sync has been quicker, `restoreWords` follows. */
  async function writeAgain(path: string, damaged: string): Promise<void> {
    state.set({ saved: empty });
    const { text, format, base } = state.get();
    const page = { text, format };
    const file = toFile(page, base);
    const written = await notesStore.writeNote(path, file, { expected: damaged });
    if (written.ok) takeFile(file, page, page);
    storeDraft();
  }

  /** The file was damaged, and now lacks what was saved here since the last sync. */
  async function restoreWords(path: string, hasNews: boolean): Promise<void> {
    const file = await readFile(path);
    const { text } = state.get();
    if (path !== state.get().path || isFailure(file) || !text.trim()) return;
    const saved = toPage(file.text);
    const joined = hasNews ? mergeText('text', text, saved.text).text : text;
    shared = saved;
    state.set({ base: file.text, saved, text: joined, revision: state.get().revision + 1 });
    if (isDirty(state.get())) await save();
  }

  /** What must not wait until the note is next on view. */
  async function follow({ path, oldPath, damage }: NoteMutation): Promise<void> {
    // No file holds the words here any more, and so none may replace them.
    if (damage === 'found' && path === state.get().path) state.set({ saved: empty });
    await enqueue(async () => {
      if (oldPath) await followRename(oldPath, path);
      if (damage?.startsWith('mended')) await restoreWords(path, damage === 'mended with news');
    });
  }

  /** The links in the open text follow too, as they do in its file. */
  async function followRename(from: string, to: string): Promise<void> {
    moveDrafts(from, to);
    renameTextHistory(from, to);
    if (state.get().path === from) state.set({ path: to });
    if (!state.get().path) return;
    const renameLinks = await linkRenamer(from, to);
    const { path, base, text, revision } = state.get();
    if (!path) return;
    const renamed = { base: renameLinks(base, path), text: renameLinks(text, path) };
    if (renamed.base === base && renamed.text === text) return;
    shared = { ...shared, text: renameLinks(shared.text, path) };
    state.set({ ...renamed, saved: toPage(renamed.base), revision: revision + 1 });
    storeDraft();
  }

  async function rename(path: string, title: string) {
    const result = await notesStore.renameNote(path, title);
    if (!result.ok || result.unchanged) return result;
    await followRename(path, result.fullPath);
    const failed = await renameLinksInNotes(path, result.fullPath);
    const titles = failed.map((it) => `"${it}"`).join(', ');
    if (titles)
      warn(`The links to "${noteTitleFromPath(path)}" could not be changed in ${titles}.`);
    return result;
  }

  async function remove(
    path: string,
    isPermanent: boolean,
  ): Promise<NoteResult<{ trashedTo?: string }>> {
    if (path === state.get().path) await saveFirst();
    const saved = isPermanent ? null : await saveDraftOf(path);
    if (saved?.ok === false) return saved;
    const result = await (isPermanent
      ? notesStore.deletePermanent(path)
      : notesStore.deleteToTrash(path, notesFolderPath()));
    if (!result.ok) return result;
    if (path === state.get().path) show(null, '');
    forgetTextHistory(path);
    for (const left of readDrafts(path)) dropDraft(path, left);
    return result;
  }

  /** A note that comes back from the trash has its last words. */
  async function saveDraftOf(path: string): Promise<NoteResult> {
    const file = await readFile(path);
    const unsaved = !isFailure(file) && (await draftToRestore(path, file));
    if (!unsaved) return { ok: true };
    return writeFile(path, draftPage(unsaved, file.text), file.text);
  }

  async function close(): Promise<void> {
    await saveFirst();
    show(null, '');
  }

  return {
    state,
    edit,
    flushDraft: draft.flush,
    followDraft,
    open: (path: string) => enqueue(() => open(path)),
    close: () => enqueue(close),
    /** A clean note takes over a newer file, and is not written over it. */
    save: () => enqueue(() => reload().then(save)),
    saveFirst: () => enqueue(saveFirst),
    reload: () => enqueue(reload),
    rename: (path: string, title: string) => enqueue(() => rename(path, title)),
    follow,
    remove: (path: string, isPermanent: boolean) => enqueue(() => remove(path, isPermanent)),
  };
}

/** Damaged, or emptied by another program, as a broken save does it. */
function hasLostWords(path: string, file: NoteStamp & { text: string }): boolean {
  return isDamagedText(file.text) || (!file.text.trim() && !isOwnWrite(path, file));
}

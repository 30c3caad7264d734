import { on } from '@contract/events';
import { isFailure, type NoteMutation } from '@contract/notes';
import {
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { createEditor, isDirty } from '@/shared/editor/notes/editor';
import { readFile } from '@/shared/editor/notes/noteFile';
import type { NoteResult } from '@/store/notes/createNotesStore';
import { onDraftsChanged } from '@/store/notes/drafts';
import { useAutosave } from '@/utils/useAutosave';

export interface OpenNoteFile {
  path: string;
  text: string;
  status: 'opening' | 'open' | 'gone' | 'unreadable';
  /** What the user must know: how the last save went, or why there is no text. */
  message: string;
  edit(text: string): void;
  /** False when something typed could not be saved. */
  save(): Promise<boolean>;
}

/**
 * One note, saved while it is typed; what is typed before it is open is added to its end. A note
 * without a path is still being made. It follows a new name, a deletion, and changes made elsewhere;
 * what can't be saved stays in a draft, and is there when the note is next opened.
 */
export function useNoteFile(notePath: string | undefined): OpenNoteFile {
  const [warning, setWarning] = useState('');
  const [editor] = useState(() => createEditor(setWarning));
  const [status, setStatus] = useState<OpenNoteFile['status']>('opening');
  const [hasSaved, setSaved] = useState(false);
  const [typedEarly, setTypedEarly] = useState('');
  /** Where the note was before it was gone. It may have got a new name, or come back. */
  const lostPath = useRef<string>(undefined);
  const note = useSyncExternalStore(editor.state.subscribe, editor.state.get);
  const autosave = useAutosave<void>({
    id: `verse-note:${notePath}`,
    save,
  });

  async function save(): Promise<NoteResult> {
    const { path } = editor.state.get();
    if (!path || !isDirty(editor.state.get())) return { ok: true };
    if (await isMissing(path)) {
      letGo();
      return { ok: true };
    }
    const result = await editor.save();
    setSaved(result.ok);
    return result;
  }

  /** The last words stay in a draft, of which the Notes screen makes a note. */
  function letGo(): void {
    lostPath.current = editor.state.get().path ?? undefined;
    editor.flushDraft();
    editor.state.set({ path: null });
    setStatus('gone');
  }

  const openFile = useEffectEvent(async (path: string) => {
    const isOpen = await editor.open(path);
    if (isOpen) setStatus('open');
    else setStatus((await isMissing(path)) ? 'gone' : 'unreadable');
    // A draft from last time is saved as if it had just been typed.
    if (isDirty(editor.state.get())) autosave.schedule();
  });

  const followChange = useEffectEvent(async (mutation: NoteMutation) => {
    const { path, oldPath, deleted } = mutation;
    await editor.follow(mutation);
    const isBack = !deleted && [path, oldPath].includes(lostPath.current ?? '');
    if (isBack) {
      lostPath.current = undefined;
      openFile(path);
    } else if (path !== editor.state.get().path) return;
    else if (deleted) letGo();
    else editor.reload();
  });

  useEffect(() => {
    if (notePath) openFile(notePath);
  }, [notePath]);

  function edit(text: string): void {
    setWarning('');
    setSaved(false);
    editor.edit({ text });
    autosave.schedule();
  }

  const addTypedEarly = useEffectEvent(() => {
    if (typedEarly) edit(editor.state.get().text + typedEarly);
    setTypedEarly('');
  });
  // Before the next key.
  useLayoutEffect(() => {
    if (status === 'open') addTypedEarly();
  }, [status]);

  useEffect(() => {
    const reload = () => void editor.reload();
    const stops = [on('qm-note-mutated', followChange), onDraftsChanged(editor.followDraft)];
    // Another program may have changed the file meanwhile.
    window.addEventListener('focus', reload);
    document.addEventListener('visibilitychange', reload);
    return () => {
      for (const stop of stops) stop();
      window.removeEventListener('focus', reload);
      document.removeEventListener('visibilitychange', reload);
    };
  }, [editor]);

  function messageNow(): string {
    if (autosave.status.state === 'failed') return `Not saved: ${autosave.status.error}`;
    if (warning) return warning;
    return hasSaved && autosave.status.state === 'saved' ? 'Saved' : '';
  }

  return {
    path: note.path ?? notePath ?? '',
    // For a moment the note is open, and does not have it yet.
    text: status === 'opening' ? typedEarly : note.text + typedEarly,
    status: status === 'open' && !note.path ? 'gone' : status,
    message: messageNow(),
    edit: status === 'opening' ? setTypedEarly : edit,
    save: async () => (status === 'opening' && typedEarly ? false : autosave.flush()),
  };
}

async function isMissing(path: string): Promise<boolean> {
  const file = await readFile(path);
  return isFailure(file) && file.failure === 'missing';
}

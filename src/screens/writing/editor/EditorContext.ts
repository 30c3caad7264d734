/*
 * Hands one editor down to the components below a provider and lets each draw again for just the
 * part of the document it reads. The three document hooks go through useEditor, so they throw
 * where no provider is above. useDoc and useDocAfterPause follow the session's state, while
 * useBlock listens through the editor's watchBlock for a single id.
 */
import { createContext, use, useCallback, useEffect, useState, useSyncExternalStore } from 'react';
import type { WritingBlock, WritingDoc } from '@/shared/documents/writing/document';
import { useSelected } from '@/utils/observable';
import { findBlock } from './blocks';
import type { Editor } from './createEditor';

export const EditorContext = createContext<Editor | null>(null);

export function useEditor(): Editor {
  const editor = use(EditorContext);
  if (!editor) throw new Error('This is drawn inside Start Writing only');
  return editor;
}

/** Draws again only when what is selected of the document is another value. */
export function useDoc<Value>(select: (doc: WritingDoc) => Value): Value {
  return useSelected(useEditor().session.state, ({ open }) => select(open.doc));
}

export function useBlock(id: string): WritingBlock | undefined {
  const { session, watchBlock } = useEditor();
  // React subscribes anew whenever it is given another function, so this one stays the same until
  // the id or watchBlock changes.
  const watch = useCallback((draw: () => void) => watchBlock(id, draw), [watchBlock, id]);
  return useSyncExternalStore(watch, () => findBlock(session.state.get().open.doc, id));
}

/** The document as it was when it last stayed the same for a while. */
export function useDocAfterPause(pause: number): WritingDoc {
  const { state } = useEditor().session;
  const [doc, setDoc] = useState(() => state.get().open.doc);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let latest = state.get().open.doc;
    const followLater = () => {
      const { doc } = state.get().open;
      // A state change that leaves the same doc object does not start the wait again.
      if (doc === latest) return;
      latest = doc;
      clearTimeout(timer);
      // With a pause of 500, edits at 0 and 300 ms give one draw at 800, with the later doc.
      timer = setTimeout(() => setDoc(latest), pause);
    };
    const stop = state.subscribe(followLater);
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [state, pause]);
  return doc;
}

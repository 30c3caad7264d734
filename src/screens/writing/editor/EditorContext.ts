import { createContext, use, useEffect, useState } from 'react';
import type { WritingDoc } from '@/shared/documents/writing/document';
import { useSelected } from '@/utils/observable';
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

/** The document as it was when it last stayed the same for a while. */
export function useDocAfterPause(pause: number): WritingDoc {
  const { state } = useEditor().session;
  const [doc, setDoc] = useState(() => state.get().open.doc);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let latest = state.get().open.doc;
    const followLater = () => {
      const { doc } = state.get().open;
      if (doc === latest) return;
      latest = doc;
      clearTimeout(timer);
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

import { createContext, use } from 'react';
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

/*
 * Turns a tap on a link in a note into a move to a note, a heading, a tag, a Bible passage or a
 * library book. Moves between notes go through the notebook and stay out of its history. Before
 * another screen opens, the open note is saved first. The handlers keep their identity for as long
 * as the notebook is the same one.
 */
import { useMemo } from 'react';
import { openScreen } from '@/kit/openScreen';
import { getPreferredVersion } from '@/scripture/preferences';
import { type NoteFile, splitPath } from '@/store/notes/noteNames';
import { notesFolderPath } from '@/store/notes/notesStore';
import { headingInLink, titleInLink } from '@/store/noteText/findNote';
import type { NoteRef } from '@/store/noteText/noteRefs';
import type { Notebook } from './notebook';

export type LinkActions = ReturnType<typeof useLinkActions>;

/** Where the links of a note lead. */
export function useLinkActions(notebook: Notebook) {
  return useMemo(() => {
    async function openHeading(heading: string): Promise<void> {
      const { path } = notebook.editor.state.get();
      if (path) await notebook.open(path, { joinsHistory: false, heading });
    }

    return {
      openHeading,
      async openNote(link: string, note: NoteFile | null): Promise<void> {
        const title = titleInLink(link);
        // A link with a heading but no title stays in the open note; with no note open it does
        // nothing.
        if (!note && !title) return openHeading(headingInLink(link));
        // At the start, links are drawn before the notes are listed.
        const known = note ?? (await notebook.list.find(link));
        const heading = headingInLink(link, known);
        // "Romans/Outline" names a note in a folder, as other programs would make it.
        const { folder, name } = splitPath(title.replace(/^[./]*\/|\/+$|\.md$/gi, ''));
        // A link to no known note creates it: "/Romans/Outline.md" loses its leading slash and its
        // ending, which leaves "Romans/Outline".
        if (known) await notebook.open(known.fullPath, { joinsHistory: false, heading });
        else await notebook.create(name, folder);
      },
      /** From the notes folder on. */
      async openPath(path: string, heading = ''): Promise<void> {
        const note = await notebook.list.find(path);
        // Unlike openNote, a path that finds nothing creates no note.
        if (note) await notebook.open(note.fullPath, { joinsHistory: false, heading });
        else notebook.warn(`There is no note "${path.slice(1)}" in ${notesFolderPath()}`);
      },
      async openTag(tag: string): Promise<void> {
        // The editor closes before the filter changes. A second tap on the same tag takes it off
        // again.
        await notebook.editor.close();
        notebook.toggleTag(tag);
      },
      async openPassage({ book, chapter, verse }: NoteRef): Promise<void> {
        await notebook.editor.saveFirst();
        const translation = getPreferredVersion();
        // A reference to a whole chapter opens at verse 1.
        const data = { book, chapter, verse: verse ?? 1, translation, fromNotes: true };
        openScreen('BIBLE TEXTS', { ...data, _ts: Date.now() });
      },
      async openBook({ id }: { id: string | number }): Promise<void> {
        await notebook.editor.saveFirst();
        openScreen('LIBRARY', { openBookId: id, fromNotes: true, _ts: Date.now() });
      },
    };
  }, [notebook]);
}

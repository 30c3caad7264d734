import { emit } from '@contract/events';
import type { NoteResult } from '@/store/notes/createNotesStore';
import { noteTitleFromPath } from '@/store/notes/noteNames';
import { notesFolderPath, notesStore } from '@/store/notes/notesStore';

/** From the trash. Beside a note of its name it gets another one. */
export async function restoreNote(path: string, title: string): Promise<NoteResult> {
  const result = await notesStore.restoreFromTrash(path, notesFolderPath());
  const name = result.ok ? noteTitleFromPath(result.fullPath) : title;
  if (name !== title) emit('qm-link-toast', { message: `“${title}” is back as “${name}”` });
  return result;
}

import { emit } from '@contract/events';
import { pictureAddress } from '@/shared/editor/pictures';
import { sanitizeNoteTitle, splitPath, toSyncPath } from '@/store/notes/noteNames';
import { addPicture, numberPictures } from '@/store/notes/notePictures';
import { notesFolderPath } from '@/store/notes/notesStore';
import { failedTo } from '@/utils/errorReports';

/** Puts a picture beside the note, as other programs do, and gives the text that shows it there. */
export async function keepPicture(file: File, notePath: string | null): Promise<string | null> {
  const address = await pictureAddress(file);
  const [, type] = /^data:image\/(\w+)/.exec(address ?? '') ?? [];
  const { folder } = splitPath(toSyncPath(notePath ?? '', notesFolderPath()));
  // Of these, a link would end its name.
  const title = sanitizeNoteTitle(file.name.replace(/\.\w+$|[#^[\]]/g, '')) || 'Picture';
  const name = `${title}.${type}`;
  const numbers = new Map<string, number>();
  const isKept = await addPicture(folder + name, address, numbers).then(
    () => numbers.size > 0,
    failedTo('keep the picture', false),
  );
  if (isKept) return numberPictures(`![[${name}]]`, folder, numbers);
  emit('qm-link-toast', { message: 'That picture could not be kept.' });
  return null;
}

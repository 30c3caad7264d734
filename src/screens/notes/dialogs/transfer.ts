/** Moving notes by hand. Each step gives the message that tells how it went. */
import { plural } from '@core/text/plural';
import { saveFile } from '@/kit/saveFile';
import { readShownPictures } from '@/store/notes/notePictures';
import { importNotesFromJson, type NotesExport } from '@/store/notes/notesExport';
import { copyToClipboard } from '@/utils/clipboard';

export interface ExportedNotes {
  /**
   * JSON of a NotesExport. The clipboard gets it unchanged, but saveExport parses it, so invalid
   * JSON makes that call reject.
   */
  text: string;
  count: number;
}

/** The file also has the pictures, which are too long for the clipboard. */
export async function saveExport({ text, count }: ExportedNotes): Promise<string> {
  // The first ten characters of the ISO time are the date in UTC, which near midnight can differ
  // from the user's own date.
  const name = `quillmeridian-notes-${new Date().toISOString().slice(0, 10)}.json`;
  const notes: NotesExport = JSON.parse(text);
  const pictures = await readShownPictures(notes.notes);
  const result = await saveFile({
    name,
    content: JSON.stringify({ ...notes, pictures }, null, 2),
    type: 'application/json',
    title: 'Export Notes',
  });
  // Both other outcomes return here first, so whatever is left below counts as saved.
  if (result.status === 'canceled') return 'Export canceled.';
  if (result.status === 'failed') return `Export failed: ${result.error || 'unknown error'}`;
  const exported = `Exported ${plural(count, 'note')}`;
  // Without a path there is no place to name, so the message tells what to do with the file
  // instead.
  return result.path
    ? `${exported} to:\n${result.path}`
    : `${exported} to a file. Move it to your other device and use Import there.`;
}

export async function copyExport({ text }: ExportedNotes): Promise<string> {
  return (await copyToClipboard(text))
    ? 'Copied to clipboard. Paste it into a note or message, send it to your other device, then use Import there.'
    : 'Could not copy automatically. On desktop you can use Export/Import from file instead.';
}

/**
 * A refused import comes back as ok: false with a message to show, not as an exception.
 */
export async function importText(json: string): Promise<{ ok: boolean; message: string }> {
  const result = await importNotesFromJson(json);
  if (!result.ok) return { ok: false, message: result.error || 'Import failed.' };
  const { imported, marginAdded, libraryAdded, highlightsAdded, picturesAdded, failed, isBackup } =
    result;
  // The number of notes is listed even at 0, while the other entries become false at 0 and are
  // filtered out below. With 3 notes, 0 Bible notes and 2 highlights, only the notes and the
  // highlights are named.
  const counts = [
    plural(imported, 'note'),
    marginAdded > 0 && plural(marginAdded, 'Bible note'),
    libraryAdded > 0 && plural(libraryAdded, 'library note'),
    highlightsAdded > 0 && plural(highlightsAdded, 'highlight'),
    picturesAdded > 0 && plural(picturesAdded, 'picture'),
  ];
  const rest = isBackup
    ? ' This file is a whole backup: “Restore from a backup” on the Account screen brings the rest.'
    : '';
  const skipped = failed > 0 ? ` (${failed} skipped)` : '';
  return {
    ok: true,
    message: `Imported ${counts.filter(Boolean).join(', ')}${skipped}. Nothing was overwritten.${rest}`,
  };
}

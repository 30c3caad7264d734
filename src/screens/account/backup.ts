import { isAccountDataKey } from '@contract/accountData';
import { type SaveResult, saveFile } from '@/kit/saveFile';
import { kvStore } from '@/store/kvStore';
import { exportAllNotes } from '@/store/notes/notesExport';

/** What the user is told of a copy; nothing when they thought better of it. */
export type Report = string;

/** The notes and highlights, in the form that the Notes screen imports. */
export async function exportNotes(): Promise<Report> {
  const { notes, left } = await readNotes();
  const highlights = kvStore.getJSON<unknown>('qm_highlights', {});
  return save('notes', { ...notes, highlights }, left);
}

/**
 * The same with the text of every record of the account, also of those that a merge set aside and
 * of damaged ones.
 */
export async function backUp(): Promise<Report> {
  const { notes, left } = await readNotes();
  const keys = kvStore.keys().filter(isAccountDataKey).sort();
  const records = Object.fromEntries(keys.map((key) => [key, kvStore.getItem(key)]));
  return save('backup', { ...notes, records }, left);
}

async function readNotes() {
  const left: string[] = [];
  const notes = await exportAllNotes((title) => left.push(`“${title}”`));
  return { notes, left };
}

async function save(kind: string, content: object, left: string[]): Promise<Report> {
  const result = await saveFile({
    name: `quillmeridian-${kind}-${new Date().toISOString().slice(0, 10)}.json`,
    content: JSON.stringify(content, null, 2),
    type: 'application/json',
    title: kind === 'backup' ? 'Back up your data' : 'Export notes & highlights',
  });
  const unread = left.length > 0 ? ` These notes could not be read: ${left.join(', ')}.` : '';
  return report(result) && report(result) + unread;
}

function report(result: SaveResult): Report {
  if (result.status === 'canceled') return '';
  if (result.status === 'failed') return `The copy could not be saved: ${result.error}`;
  return result.path ? `Saved to ${result.path}.` : 'Saved.';
}

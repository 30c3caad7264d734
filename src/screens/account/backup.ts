/*
 * Writes the user's work to a JSON file and takes a backup in again. Both exports go through
 * `save`, which gathers the content, names the file and saves it; `restore` hands a chosen file to
 * the store and puts the outcome into words. Progress goes to `tell` on the way, and the closing
 * text is the return value, so the caller deals only in strings.
 */
import { rowOf } from '@contract/storedKeys';
import { type SaveResult, saveFile } from '@/kit/saveFile';
import { makeBackup, type Restored, restoreBackup } from '@/store/backup/backup';
import { writeJsonFile } from '@/store/backup/jsonFile';
import { highlightStore } from '@/store/highlights';
import { exportAllNotes } from '@/store/notes/notesExport';

/**
 * The counts of a restore are looked up by label, so this must be the same label that they use.
 */
const SET_ASIDE = rowOf('qm_set_aside:')?.label ?? '';

const BOTH_KEPT =
  'Where a text here differs from the one in the backup, you have both now: one in its place, and the other as a copy or set aside.';

/** What the user is told of a copy; nothing when they thought better of it. */
export type Report = string;
type Tell = (report: Report) => void;

/** The notes and highlights, in the form that the Notes screen imports. */
export function exportNotes(tell: Tell): Promise<Report> {
  // The highlights join the notes' own fields in a single object.
  return save('notes', tell, async (onUnreadable) => {
    const notes = await exportAllNotes(onUnreadable);
    return writeJsonFile({ ...notes, highlights: highlightStore.read() });
  });
}

export function backUp(tell: Tell): Promise<Report> {
  return save('backup', tell, makeBackup);
}

async function save(
  kind: 'notes' | 'backup',
  tell: Tell,
  gather: (onUnreadable: (title: string) => void) => Promise<Blob>,
): Promise<Report> {
  // A note that cannot be read does not stop the export: its title is collected here and named
  // after the outcome.
  const unread: string[] = [];
  tell('Gathering your work…');
  const content = await gather((title) => unread.push(title));
  tell('');
  const result = await saveFile({
    name: `quillmeridian-${kind}-${new Date().toISOString().slice(0, 10)}.json`,
    content,
    type: 'application/json',
    title: kind === 'backup' ? 'Back up your data' : 'Export notes & highlights',
  });
  // An empty report means that the user canceled. It stays empty, without the unread titles, since
  // no copy was made.
  const told = report(result);
  return (
    told &&
    sentences(told, unread.length > 0 && `These notes could not be read: ${quoted(unread)}.`)
  );
}

function report(result: SaveResult): Report {
  if (result.status === 'canceled') return '';
  if (result.status === 'failed') return `The copy could not be saved: ${result.error}`;
  return result.path ? `Saved to ${result.path}.` : 'Saved.';
}

/**
 * `part` runs from 0 to 1 and is rounded down: 0.257 shows as 25 %, and 100 % only when all is
 * read.
 */
export async function restore(file: Blob, tell: Tell): Promise<Report> {
  const restored = await restoreBackup(file, (part) =>
    tell(`Reading the backup: ${Math.floor(100 * part)} %`),
  );
  if (restored) return describe(restored);
  // Looks at the first 100 bytes only after the restore has declined the file. A list of objects,
  // or an object with `type` first and `name` later on the same line, gets the hint about My
  // Study.
  const isOfMyStudy = /^\s*(\[\s*\{|\{\s*"type":.*\s*"name":)/.test(
    await file.slice(0, 100).text(),
  );
  return isOfMyStudy
    ? 'This looks like documents of My Study alone. Bring them back there, with “Import documents”.'
    : 'This file is no backup of Quillmeridian. Nothing was changed.';
}

function describe({ counts, failedNotes, isDamaged }: Restored): Report {
  // Kinds with a count of zero are left out. If none remains, the text says that everything was
  // here already, but the warnings below can still follow it.
  const added = Object.entries(counts).filter(([, count]) => count > 0);
  const list = added.map(([what, count]) => `${what} ${count.toLocaleString('en')}`).join(', ');
  return sentences(
    list
      ? `Added: ${list}. ${BOTH_KEPT}`
      : 'Everything in this file is here already. Nothing was changed.',
    Boolean(counts[SET_ASIDE]) &&
      'The texts set aside are listed in the preferences, under “Sync”.',
    failedNotes.length > 0 && `These notes could not be written: ${quoted(failedNotes)}.`,
    isDamaged && 'The file is damaged: what comes after that was not read.',
  );
}

/**
 * Lets callers write `condition && text`: a part that is false or empty drops out and leaves no
 * double space.
 */
function sentences(...all: (string | false)[]): string {
  return all.filter(Boolean).join(' ');
}

function quoted(titles: string[]): string {
  return titles.map((title) => `“${title}”`).join(', ');
}

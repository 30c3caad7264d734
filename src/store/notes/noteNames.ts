import type { ListedNote } from '@contract/notes';
import { isPortableName } from '@core/text/fileName';
import { textHash } from '@/utils/textHash';

/** The root of the notes where there are no files. */
export const MOBILE_ROOT = 'idb://';

/** File systems take 255 bytes, with the number, the extension and the marks of a draft. */
const NAME_BYTES = 200;
/** Disks that encrypt their names take 143. */
const SHORT_NAME_BYTES = 100;

export interface NoteFile {
  /** With its ".md". */
  name: string;
  title: string;
  /** Below the listed folder, its parts joined by "/"; empty at the top. */
  folder: string;
  relativePath: string;
  fullPath: string;
  /** ISO time. */
  modified: string;
  size: number;
}

export function toNoteFile(root: string, { relativePath, modified, size }: ListedNote): NoteFile {
  const { folder, name } = splitPath(relativePath);
  return {
    name,
    title: noteTitleFromPath(name),
    folder: folder.slice(0, -1),
    relativePath,
    fullPath: fromSyncPath(relativePath, root),
    modified: new Date(modified).toISOString(),
    size,
  };
}

export function sanitizeNoteTitle(title: string): string {
  // A colon is no part of a file name everywhere, but "John 3:16" should still read as it does.
  const plain = withoutControls(title.trim().replaceAll(':', '∶')).replace(/[/\\*?"<>|]/g, '');
  // Blanks and dots go together: ". .a" must not end as a hidden file.
  return fitting(plain.replace(/^[.\s]+/, '').trimEnd());
}

/** A sub-folder with "/" between its parts, or null when a part of it cannot be a folder's name. */
export function sanitizeFolderPath(path: string): string | null {
  const parts = withoutControls(path)
    .split(/[/\\]/)
    .map((part) => part.trim())
    .filter(Boolean)
    .map((part) => part.replace(/[:*?"<>|]/g, '').replace(/^\.+/, ''))
    .map((part) => fitting(part));
  return parts.includes('') ? null : parts.join('/');
}

/** A Greek letter takes two bytes. */
export function fitting(name: string, bytes = NAME_BYTES): string {
  const { read } = new TextEncoder().encodeInto(name, new Uint8Array(bytes));
  return name.slice(0, read);
}

export function noteTitleFromPath(path: string): string {
  return splitPath(path).name.replace(/\.md$/i, '');
}

/** The folder keeps its last separator. */
export function splitPath(path: string): { folder: string; name: string } {
  const start = Math.max(path.lastIndexOf('/'), path.lastIndexOf('\\')) + 1;
  return { folder: path.slice(0, start), name: path.slice(start) };
}

/** "Psalms", "Psalms 2", "Psalms 3" and so on. */
export function numberedTitle(title: string, number: number): string {
  return number === 1 ? title : `${title} ${number}`;
}

/** The path by which the account knows a note; one outside the root stays a full path. */
export function toSyncPath(fullPath: string, notesRoot: string): string {
  const path = fullPath.replaceAll('\\', '/');
  const root = fromSyncPath('', notesRoot).replaceAll('\\', '/');
  return root && path.startsWith(root) ? path.slice(root.length).replace(/^\/+/, '') : path;
}

export function fromSyncPath(syncPath: string, notesRoot: string): string {
  const path = syncPath.replace(/^[/\\]+/, '');
  if (notesRoot.startsWith(MOBILE_ROOT)) return MOBILE_ROOT + path;
  return notesRoot ? `${notesRoot.replace(/[/\\]+$/, '')}/${path}` : path;
}

/** Whether some system would take the path, as it is on this disk, for another one. */
export function isOddPath(path: string): boolean {
  return path !== withoutControls(path) || /\\|^[a-z]:/i.test(path);
}

/** Whether the path names a note inside the notes folder, on every system. */
export function isSyncPath(path: string): boolean {
  if (isOddPath(path)) return false;
  return /\.md$/i.test(path) && path.split('/').every((part) => /^[^.]/.test(part));
}

function withoutControls(text: string): string {
  return text.replace(/[^ -\uffff]/g, '');
}

/**
 * What to call a note instead, the likest name first. Always the same for one path: a device that has
 * lost its list finds its notes again.
 */
export function shorterPaths(path: string): string[] {
  const parts = path.replace(/\.md$/i, '').split('/');
  const atTop = shortened(noteTitleFromPath(path), path);
  return [`${parts.map((part) => shortened(part)).join('/')}.md`, `${atTop}.md`];
}

/** A part that any disk would take stays as it is. */
function shortened(name: string, unique = ''): string {
  const plain = name.replace(/[<>:"|?*]/g, '').trim();
  const isFit = plain === name && fitting(name, SHORT_NAME_BYTES) === name;
  if (isFit && isPortableName(name) && !unique) return name;
  return `${fitting(plain, SHORT_NAME_BYTES).trim()}… ${textHash(unique || name)}`;
}

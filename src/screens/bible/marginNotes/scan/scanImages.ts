/**
 * The pictures of scanned notes. The path in a note may come from another device, or from anywhere:
 * only its file name counts, and only pictures in the folder of scans are read or deleted.
 */

import { splitPath } from '@/store/notes/noteNames';
import { scansFolder } from '@/store/notes/notesStore';
import { failedTo, logFailure, messageOf } from '@/utils/errorReports';

const host = () => globalThis.quillmeridianHost;

/** Null when this device has no such picture. */
export async function readScanImage(path: string): Promise<Blob | null> {
  try {
    const found = await findScan(path);
    const file = found && (await host()?.invoke('file-read', { path: found }));
    return file ? new Blob([file.bytes as Uint8Array<ArrayBuffer>], { type: 'image/png' }) : null;
  } catch (error) {
    logFailure('read the scanned picture', error);
    return null;
  }
}

export async function deleteScanImage(path: string): Promise<void> {
  const found = await findScan(path).catch(failedTo('find the scanned picture', null));
  if (!found) return;
  await host()
    ?.invoke('file-delete', { path: found })
    .catch(({ message }) => console.warn('[marginScan] could not delete', found, message));
}

/** Gives the picture's full path, or null when it could not be written. */
export async function saveMarginScanImage(
  image: Blob,
  book: string,
  chapter: number,
  verse: number,
): Promise<string | null> {
  const folder = scansFolder();
  if (!folder) return null;
  const name = [book.replace(/[^a-z\d]/gi, '') || 'unknown', chapter, verse, Date.now()].join('-');
  const path = `${folder}/${name}.png`;
  try {
    await host()?.invoke('file-write', { path, bytes: new Uint8Array(await image.arrayBuffer()) });
    return path;
  } catch (error) {
    console.error('[marginScan] could not save crop:', messageOf(error));
    return null;
  }
}

async function findScan(path: string): Promise<string | null> {
  const folder = scansFolder();
  const { name } = splitPath(path);
  if (!folder || !/\.png$/i.test(name)) return null;
  const files = (await host()?.invoke('folder-list', { path: folder })) ?? [];
  return files.some((file) => file.isFile && file.name === name) ? `${folder}/${name}` : null;
}

/** The pictures of handwritten notes, by their file names and as data addresses. */
import { scansFolder } from '../notes/notesStore';

const NAME = /^[\w-]+\.png$/i;
/** Base64 of a picture's first bytes. */
const PNG = 'data:image/png;base64,iVBORw0KGgo';

export async function readScans(): Promise<Record<string, string>> {
  const scans: Record<string, string> = {};
  const host = globalThis.quillmeridianHost;
  for (const name of await scanNames()) {
    const file = await host?.invoke('file-read', { path: `${scansFolder()}/${name}` });
    if (file) scans[name] = await toDataAddress(file.bytes as Uint8Array<ArrayBuffer>, 'image/png');
  }
  return scans;
}

/** Tells whether there was no such picture yet, and is now. */
export async function addScan(name: string, data: unknown): Promise<boolean> {
  const host = globalThis.quillmeridianHost;
  const isPicture = NAME.test(name) && typeof data === 'string' && data.startsWith(PNG);
  if (!host || !isPicture || (await scanNames()).includes(name)) return false;
  const letters = atob(data.slice(data.indexOf(',') + 1));
  const bytes = Uint8Array.from(letters, (letter) => letter.charCodeAt(0));
  await host.invoke('file-write', { path: `${scansFolder()}/${name}`, bytes });
  return true;
}

async function scanNames(): Promise<string[]> {
  const folder = scansFolder();
  // Ignored: without any scan there is no folder either.
  const files = folder
    ? await globalThis.quillmeridianHost?.invoke('folder-list', { path: folder }).catch(() => [])
    : [];
  return (files ?? []).flatMap(({ isFile, name }) => (isFile && NAME.test(name) ? name : []));
}

export function toDataAddress(bytes: Uint8Array<ArrayBuffer>, type: string): Promise<string> {
  const reader = new FileReader();
  return new Promise((resolve, reject) => {
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(new Blob([bytes], { type }));
  });
}

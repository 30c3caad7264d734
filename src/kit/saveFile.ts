import type { HostBridge } from '@contract/channels';
import { emit } from '@contract/events';
import { isPhoneApp } from '@/store/platform';
import { copyToClipboard } from '@/utils/clipboard';
import { messageOf, reportRendererError } from '@/utils/errorReports';

const RELEASE_DOWNLOAD_MS = 2000;
/** A test's browser reports each part as text, in which a zero takes six letters. */
const PART_BYTES = 2 ** 23;
const PATH_SHOWN_MS = 12_000;

export interface FileToSave {
  name: string;
  content: string | Uint8Array<ArrayBuffer> | Blob;
  /** The media type, for a browser's download. */
  type?: string;
  /** Of the host's dialog. */
  title?: string;
}

export type SaveResult =
  /** There is no path after a browser's download. */
  { status: 'saved'; path?: string } | { status: 'canceled' } | { status: 'failed'; error: string };

/** Asks in the host's dialog where the file is to go; without a host it is downloaded. */
export async function saveFile(file: FileToSave): Promise<SaveResult> {
  const { name, content, title = 'Save' } = file;
  const host = globalThis.quillmeridianHost;
  try {
    if (!host) return download(file);
    const extension = /\.(\w+)$/.exec(name)?.[1];
    const filters = extension ? [{ name: extension.toUpperCase(), extensions: [extension] }] : [];
    const path = await host.invoke('choose-save-path', { title, suggestedName: name, filters });
    if (!path) return { status: 'canceled' };
    await write(host, path, new Blob([content]));
    return { status: 'saved', path };
  } catch (error) {
    reportRendererError('save-file', error);
    return { status: 'failed', error: messageOf(error) };
  }
}

async function write(host: HostBridge, path: string, file: Blob): Promise<void> {
  for (let from = 0; from === 0 || from < file.size; from += PART_BYTES) {
    const end = from + PART_BYTES;
    const bytes = new Uint8Array(await file.slice(from, end).arrayBuffer());
    const part = file.size > PART_BYTES ? { from, isLast: end >= file.size } : undefined;
    await host.invoke('file-write', { path, bytes, ...(part && { part }) });
  }
}

export type DownloadResult = 'downloaded' | 'copied' | 'canceled' | 'not-saved' | 'not-copied';

/** Hands a text to the user as a file; the phone cannot save files, and copies it. */
export async function downloadOrCopy(
  name: string,
  text: string,
  type = 'text/plain',
): Promise<DownloadResult> {
  if (isPhoneApp()) return (await copyToClipboard(text)) ? 'copied' : 'not-copied';
  const result = await saveFile({ name, content: text, type: `${type};charset=utf-8` });
  if (result.status === 'saved') showSavedPath(result.path);
  const names = { saved: 'downloaded', canceled: 'canceled', failed: 'not-saved' } as const;
  return names[result.status];
}

/** In place of what was said of the last file; without a path nothing is said. */
export function showSavedPath(path = ''): void {
  emit('qm-link-toast', { message: path && `Saved as ${path}`, ms: PATH_SHOWN_MS });
}

function download({ name, content, type }: FileToSave): SaveResult {
  const href = URL.createObjectURL(new Blob([content], { type }));
  const link = Object.assign(document.createElement('a'), { href, download: name });
  document.body.append(link);
  link.click();
  link.remove();
  setTimeout(() => URL.revokeObjectURL(href), RELEASE_DOWNLOAD_MS);
  return { status: 'saved' };
}

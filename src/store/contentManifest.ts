import { CONTENT_MANIFEST_PATH } from '@contract/contentStatus';
import { isPackagedApp } from './platform';

/** The folders that installed applications read from the content store. */
const STORE_FOLDERS = [
  '/xml-v3/',
  '/library-data/',
  '/library-enhanced/',
  '/interlinear/',
  '/data/',
  '/lexicon/',
  '/maps/',
];

type Hashes = Map<string, string>;

/** The version of each file in the content store; empty until the manifest has loaded. */
let hashes: Hashes = new Map();
let manifestLoad: Promise<Hashes> | undefined;

export function loadContentManifest(): Promise<Hashes> {
  manifestLoad ??= readManifest();
  return manifestLoad;
}

export function reloadContentManifest(): Promise<Hashes> {
  manifestLoad = readManifest();
  return manifestLoad;
}

async function readManifest(): Promise<Hashes> {
  try {
    const response = await fetch(contentUrl(CONTENT_MANIFEST_PATH), { cache: 'no-cache' });
    if (response.ok) hashes = new Map(Object.entries((await response.json()).hashes));
  } catch (error) {
    console.warn('[content] going on without a new manifest', error);
  }
  return hashes;
}

export function manifestHash(path: string): string | null {
  return hashes.get(path) ?? null;
}

/** A path with a closing slash is a folder, which is there when any file in it is. */
export function isInManifest(path: string): boolean {
  if (!path.endsWith('/')) return hashes.has(path);
  for (const file of hashes.keys()) if (file.startsWith(path)) return true;
  return false;
}

/** False only for a file or folder that the content store is known to lack. */
export function isContentAvailable(path: string): boolean {
  return !isPackagedApp() || hashes.size === 0 || isInManifest(path);
}

export function contentUrl(path: string): string {
  const isInStore = STORE_FOLDERS.some((folder) => path.startsWith(folder));
  if (!isPackagedApp() || !isInStore) return path;
  const hash = manifestHash(path);
  return contentBase() + path + (hash ? `?v=${hash}` : '');
}

function contentBase(): string {
  const host = globalThis.quillmeridianHost;
  return host ? host.settings.contentBase : (import.meta.env.VITE_CONTENT_BASE ?? '');
}

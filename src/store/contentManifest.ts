import { CONTENT_MANIFEST_PATH } from '@contract/contentStatus';
import {
  createTextList,
  createWordTable,
  type TextList,
  type WordNumbers,
} from '@core/text/wordTable';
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

/** The files of the content store. A Map of so many paths would be a good part of the page's heap. */
interface Manifest {
  paths: WordNumbers;
  /** The version of each. */
  hashes: TextList;
  folders: ReadonlySet<string>;
}

/** Empty until it has loaded. */
let manifest = toManifest({});
let manifestLoad: Promise<void> | undefined;

export function loadContentManifest(): Promise<void> {
  manifestLoad ??= readManifest();
  return manifestLoad;
}

export function reloadContentManifest(): Promise<void> {
  manifestLoad = readManifest();
  return manifestLoad;
}

async function readManifest(): Promise<void> {
  try {
    const response = await fetch(contentUrl(CONTENT_MANIFEST_PATH), { cache: 'no-cache' });
    if (response.ok) manifest = toManifest((await response.json()).hashes);
  } catch (error) {
    console.warn('[content] going on without a new manifest', error);
  }
}

function toManifest(hashOf: Record<string, string>): Manifest {
  const paths = Object.keys(hashOf);
  const folders = new Set<string>();
  let last = '';
  for (const path of paths) {
    let folder = path.slice(0, path.lastIndexOf('/') + 1);
    // Files of one folder follow each other.
    if (folder === last) continue;
    last = folder;
    while (folder && !folders.has(folder)) {
      folders.add(folder);
      folder = folder.slice(0, folder.lastIndexOf('/', folder.length - 2) + 1);
    }
  }
  const hashes = createTextList(Object.values(hashOf));
  return { paths: createWordTable(paths), hashes, folders };
}

export function manifestHash(path: string): string | null {
  const file = manifest.paths.get(path);
  return file === undefined ? null : manifest.hashes.textAt(file);
}

/** A path with a closing slash is a folder, which is there when any file in it is. */
export function isInManifest(path: string): boolean {
  return manifest.folders.has(path) || manifest.paths.get(path) !== undefined;
}

/** False only for a file or folder that the content store is known to lack. */
export function isContentAvailable(path: string): boolean {
  return !isPackagedApp() || manifest.paths.size === 0 || isInManifest(path);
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

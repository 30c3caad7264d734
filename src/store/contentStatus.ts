import type { ContentStatus } from '@contract/contentStatus';
import { emit } from '@contract/events';
import { oneAtATime } from '@core/oneAtATime';
import {
  isContentAvailable,
  isInManifest,
  loadContentManifest,
  reloadContentManifest,
} from './contentManifest';

/** Something that the content build makes, as a screen needs it. */
export interface Content {
  /** A file, or a folder with its closing slash. */
  path: string;
  /** Begins a sentence, in the singular: "The Greek text". */
  name: string;
  /** For content that is read from this machine, whatever a content store's manifest lists. */
  isInstalled?: () => boolean;
}

let status: ContentStatus = { building: [], unavailable: [] };
let revision = 0;

/** Loads the manifest and the build's status, and again whenever the host says that they changed. */
export function followContentBuild(): void {
  const host = globalThis.quillmeridianHost;
  const enqueue = oneAtATime();
  const manifest = loadContentManifest();
  enqueue(async () => {
    const [first] = await Promise.all([host?.invoke('content-status'), manifest]);
    setStatus(first ?? status);
  });
  // The manifest first: what the status no longer names must be found in it.
  host?.on('content-changed', (next) =>
    enqueue(() => reloadContentManifest().then(() => setStatus(next))),
  );
}

function setStatus(next: ContentStatus): void {
  status = next;
  revision += 1;
  emit('qm-content-changed');
}

/** Counts the times that 'qm-content-changed' was emitted. */
export function contentRevision(): number {
  return revision;
}

/** The names of the sources that the steps in this folder of content/ were built without. */
export function missingSources(folder: string): string[] {
  const missing = status.missingSources?.filter(({ step }) => step.startsWith(folder)) ?? [];
  return [...new Set(missing.map(({ name }) => name))].sort();
}

/** An older version may be there. */
export function isBeingBuilt(path: string): boolean {
  return status.building.some((other) => overlap(other, path));
}

/** One of the two is the other, or a folder with it. */
function overlap(path: string, other: string): boolean {
  return path.startsWith(other) || other.startsWith(path);
}

/** One sentence for the user; undefined when the content is there, or not known to be missing. */
export function whyMissing({ path, name, isInstalled }: Content): string | undefined {
  if (isInManifest(path)) return undefined;
  if (isBeingBuilt(path)) {
    const { ready, all } = status.progress ?? {};
    return `${name} is still being built${all ? `: ${ready} of ${all} parts are ready` : ''}.`;
  }
  const reason = status.unavailable.find((entry) => overlap(entry.path, path))?.reason;
  if (reason) return `${name} is not installed: ${reason}.`;
  const isThere = isContentAvailable(path) || isInstalled?.();
  return isThere ? undefined : `${name} is not installed.`;
}

/** The same, but only for what is still being built, and so will come. */
export function whyAwaited(content: Content): string | undefined {
  return isBeingBuilt(content.path) ? whyMissing(content) : undefined;
}

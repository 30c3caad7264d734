import { on } from '@contract/events';
import {
  type BacklinkChange,
  type BibleBacklinkIndex,
  isFailure,
  type NoteStamp,
} from '@contract/notes';
import { oneAtATime } from '@core/oneAtATime';
import { idleTime, runGeneratorSliced } from '@/utils/slices';
import { getDataOwner } from '../account/owner';
import { fromSyncPath } from '../notes/noteNames';
import { noteStorage, notesFolderPath } from '../notes/notesStore';
import { bibleBacklinksBuilder, onlyNotes } from './backlinkIndex';
import { readBibleBacklinks, readStamps, type Stamps, saveBibleBacklinks } from './bibleBacklinks';

const DEBOUNCE_MS = 250;
const NOTES_PER_READ = 100;

const enqueue = oneAtATime();
let isInstalled = false;

/** Brings the index up to date and keeps it so: for the main window, whose index the others read. */
export function installBacklinkListeners(): void {
  if (isInstalled) return;
  isInstalled = true;
  const waiting = new Map<string, 'gone' | 'written'>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isRebuilding = false;

  on('qm-note-mutated', ({ path, oldPath, deleted }) => {
    if (oldPath) waiting.set(oldPath, 'gone');
    waiting.set(path, deleted ? 'gone' : 'written');
    clearTimeout(timer);
    timer = setTimeout(() => {
      const paths = (wanted: string) =>
        [...waiting.keys()].filter((it) => waiting.get(it) === wanted);
      update(paths('gone'), paths('written'));
      waiting.clear();
    }, DEBOUNCE_MS);
  });
  on('qm-account-data-switched', () => {
    clearTimeout(timer);
    waiting.clear();
    rebuildBibleBacklinks();
  });
  on('qm-bible-backlinks-outdated', async () => {
    if (isRebuilding) return;
    isRebuilding = true;
    await rebuildBibleBacklinks();
    isRebuilding = false;
  });
  rebuildBibleBacklinks();
}

/** Compares the index with the whole notes folder, but reads only the notes that have changed. */
export function rebuildBibleBacklinks(): Promise<BibleBacklinkIndex | null> {
  return updateIndex({ full: true }, async (known) => {
    const folder = notesFolderPath();
    const stamps: Stamps = {};
    const changed: string[] = [];
    for (const note of await noteStorage.list(folder)) {
      const path = fromSyncPath(note.relativePath, folder);
      if (known[path] === stampOf(note)) stamps[path] = known[path];
      else changed.push(path);
    }
    await idleTime();
    const isAnyKept = Object.keys(stamps).length > 0;
    const index = isAnyKept ? onlyNotes(readBibleBacklinks(), (path) => path in stamps) : {};
    return { index, stamps: Object.assign(stamps, await readInto(index, changed)) };
  });
}

function update(gone: string[], written: string[]): void {
  const paths = new Set([...gone, ...written]);
  updateIndex({ paths: [...paths] }, async (stamps) => {
    const before = readBibleBacklinks();
    const index = onlyNotes(before, (path) => !paths.has(path));
    await readInto(index, written);
    // Most changes to a note touch no reference, and the index of thousands of notes is long.
    if (linksFrom(paths, index) === linksFrom(paths, before)) return null;
    // Were their new stamps kept, every save of a note would write the stamps of all.
    for (const path of paths) delete stamps[path];
    return { index, stamps };
  });
}

function linksFrom(paths: Set<string>, index: BibleBacklinkIndex): string {
  const links = onlyNotes(index, (path) => paths.has(path));
  return JSON.stringify(Object.entries(links).sort());
}

/**
 * Null when there is nothing to change, when the work failed, or when the device has passed to
 * another account meanwhile.
 */
function updateIndex(
  change: BacklinkChange,
  work: (stamps: Stamps) => Promise<{ index: BibleBacklinkIndex; stamps: Stamps } | null>,
): Promise<BibleBacklinkIndex | null> {
  return enqueue(async () => {
    const owner = getDataOwner();
    const updated = await work(readStamps());
    await idleTime();
    if (!updated || owner !== getDataOwner()) return null;
    const { index, stamps } = updated;
    await saveBibleBacklinks(index, change, stamps);
    return index;
  }).catch((error) => {
    console.warn('[notes] the Bible backlinks stay as they were', error);
    return null;
  });
}

/** Gives the stamps of the notes that could be read. */
async function readInto(index: BibleBacklinkIndex, paths: string[]): Promise<Stamps> {
  const stamps: Stamps = {};
  for (let start = 0; start < paths.length; start += NOTES_PER_READ) {
    const some = paths.slice(start, start + NOTES_PER_READ);
    const reads = await noteStorage.read(some);
    const texts = new Map<string, string>();
    for (const [at, path] of some.entries()) {
      const read = reads[at];
      if (!read || isFailure(read)) continue;
      texts.set(path, read.text);
      stamps[path] = stampOf(read);
    }
    const notes = some.map((fullPath) => ({ fullPath }));
    await runGeneratorSliced(bibleBacklinksBuilder(notes, (path) => texts.get(path) ?? '', index));
  }
  return stamps;
}

function stampOf({ modified, size }: NoteStamp): string {
  return `${modified} ${size}`;
}
